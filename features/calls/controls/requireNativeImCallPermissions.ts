/*
 * Requests the microphone and camera for a step of a call and turns a refusal into one message.
 * That message serves both the alert, which offers a way to the settings, and the error thrown to
 * the caller. A request that fails counts as a refusal with a text of its own.
 */
import { captureError } from '@/api/log/captureError';
import { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import '@/ui/i18n/messages/callControls';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';

/**
 * A permission left out counts the same as false: its answer is never held against the step.
 */
export interface CallPermissions {
  readonly microphone?: boolean;
  readonly camera?: boolean;
}

/** Its message is what the user was shown. */
export class NativeImCallPermissionError extends Error {}

/**
 * Asks for what a step of a call needs. What is refused is told, with the way to the settings, and thrown.
 * A call that is over by then asks nothing further.
 */
export async function requireNativeImCallPermissions(
  permissions: CallPermissions,
  isCurrent: () => boolean,
): Promise<void> {
  const missing = await findMissing(permissions, isCurrent);
  // Also returns normally when the call has ended with something still missing, so a caller has to
  // check the call again before it goes on.
  if (!missing || !isCurrent()) return;
  const message = t(missing);
  showSystemAlert(t('social.callPermissionTitle'), message, [
    { text: t('common.cancel'), style: 'cancel' },
    { text: t('social.callPermissionSettings'), onPress: () => void showSettings() },
  ]);
  throw new NativeImCallPermissionError(message);
}

async function findMissing(
  permissions: CallPermissions,
  isCurrent: () => boolean,
): Promise<MessageKey | undefined> {
  try {
    const answer = await requestMediaCapturePermissions(permissions);
    // With only the microphone asked for, a denied camera doesn't matter: microphone 'granted' and
    // camera 'denied' leave nothing missing.
    const lacksMicrophone = permissions.microphone === true && answer.microphone !== 'granted';
    const lacksCamera = permissions.camera === true && answer.camera !== 'granted';
    if (lacksMicrophone && lacksCamera) return 'social.callMediaPermissionsRequired';
    if (lacksMicrophone) return 'social.callMicrophonePermissionRequired';
    return lacksCamera ? 'social.callCameraPermissionRequired' : undefined;
  } catch (error) {
    // An error after the call's end isn't logged. The key is still returned, but the caller drops
    // it.
    if (isCurrent()) captureError(error, { operation: 'native_im_call_permissions' });
    return 'social.callPermissionRequestFailed';
  }
}

/**
 * Catches its own errors, because the alert button doesn't wait for the promise.
 */
async function showSettings(): Promise<void> {
  try {
    await openAppSettings();
  } catch (error) {
    captureError(error, { operation: 'native_im_call_permission_settings' });
    showSystemAlert(t('social.callPermissionTitle'), t('social.callPermissionSettingsFailed'));
  }
}
