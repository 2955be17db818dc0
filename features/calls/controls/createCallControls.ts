/*
 * Runs the media switches of a call one after another. Each switch is bound to the call that was
 * current when it was requested, asks for its permissions first if it needs some, and then either
 * clears the call's error or shows a failure. Once that call is over, its waiting switches do
 * nothing and its failures stay silent.
 */
import { captureError } from '@/api/log/captureError';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import { notifyRecoverableError } from '@/ui/errors/recoverableActions';
import '@/ui/i18n/messages/callControls';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import {
  type CallPermissions,
  NativeImCallPermissionError,
  requireNativeImCallPermissions,
} from './requireNativeImCallPermissions';

interface CallControlPorts {
  /** The call whose switches work now: past its ringing here, and of the login that still holds. */
  readonly getCallId: () => string | null;
  /**
   * Gets null after a switch that worked, which clears the message of an earlier failure.
   */
  readonly setError: (message: string | null) => void;
}

export type RunCallControl = (
  operation: string,
  action: () => Promise<unknown>,
  permissions?: CallPermissions,
) => Promise<void>;

const FAILURE_TEXTS: Readonly<Record<string, MessageKey>> = {
  native_im_call_microphone: 'social.callMicrophoneFailed',
  native_im_call_camera: 'social.callCameraFailed',
  native_im_call_switch_camera: 'social.callCameraFailed',
};

/** One queue for all switches of a call's media; a failed one never blocks the next. */
export function createCallControls(ports: CallControlPorts): RunCallControl {
  let tail = Promise.resolve();
  return (operation, action, permissions) => {
    // Taken at the request and not at the turn in the queue, so a switch meant for one call can't
    // act on the next.
    const callId = ports.getCallId();
    if (callId === null) return Promise.resolve();
    const isCurrent = () => ports.getCallId() === callId;
    const step = async () => {
      if (!isCurrent()) return;
      try {
        if (permissions) await requireNativeImCallPermissions(permissions, isCurrent);
        // Asked again because the user may take long to answer the permission request, and the
        // call may end meanwhile.
        if (isCurrent()) await action();
        if (isCurrent()) ports.setError(null);
      } catch (error) {
        if (isCurrent()) showFailure(operation, error, ports.setError);
      }
    };
    // Failures of the action are handled within the step. This catch is for errors thrown while
    // showing them, so that the tail never rejects and later switches still run.
    tail = tail.then(step).catch((error) => captureError(error, { operation }));
    return tail;
  };
}

function showFailure(operation: string, error: unknown, setError: (message: string) => void): void {
  // The permission check has already shown its alert, so only the message is kept here.
  if (error instanceof NativeImCallPermissionError) {
    setError(error.message);
    return;
  }
  const key = FAILURE_TEXTS[operation];
  if (!key) {
    notifyRecoverableError(error, 'APP-CALL-001');
    return;
  }
  captureError(error, { operation });
  setError(t(key));
  showSystemAlert(t('social.callPermissionTitle'), t(key));
}
