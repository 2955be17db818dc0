/*
 * Checks the queue of call switches through its outcomes: which actions ran, which messages
 * reached the call and which alerts were shown. The permission request and the recovery dialog are
 * mocked, while the permission check between them is the real one. Each test starts its own call,
 * whose id it can set to null to end the call at a chosen moment.
 */
import { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import {
  pressAlertButton,
  resetSystemAlerts,
  shownAlerts,
} from '@/platform/system-alert/systemAlert.node';
import { openRecoveryDialog } from '@/ui/errors/recoveryDialog';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { createCallControls } from './createCallControls';

jest.mock('@/im/rtc/background/capturePermissions', () => ({
  requestMediaCapturePermissions: jest.fn(),
}));
jest.mock('@/ui/errors/recoveryDialog', () => ({ openRecoveryDialog: jest.fn() }));

beforeAll(initI18n);
const ask = jest.mocked(requestMediaCapturePermissions);

function startCall() {
  const call = { id: 'call-1' as string | null, errors: [] as (string | null)[] };
  const run = createCallControls({
    getCallId: () => call.id,
    setError: (message) => call.errors.push(message),
  });
  return { call, run };
}

beforeEach(() => {
  resetSystemAlerts();
  // Drops the scripted answer as well. The tests that pass no permissions never ask, so they need
  // none.
  ask.mockReset();
});

test('switches run one after another, and none for a call that has ended meanwhile', async () => {
  const { call, run } = startCall();
  const done: string[] = [];
  const first = run('native_im_call_camera', async () => {
    // Gives way once, so that without a queue 'second' would be done before 'first'.
    await Promise.resolve();
    done.push('first');
  });
  const second = run('native_im_call_microphone', async () => {
    done.push('second');
    call.id = null;
  });
  // Queued while the call still has its id. It is dropped only when its turn comes, after 'second'
  // has ended the call.
  const third = run('native_im_call_camera', async () => done.push('third'));
  await Promise.all([first, second, third]);
  expect(done).toEqual(['first', 'second']);
  // The one null comes from the first switch. The second ended its call before it could report,
  // and the third never ran.
  expect(call.errors).toEqual([null]);
});

test('a failed switch says so, and the next one still runs', async () => {
  const { call, run } = startCall();
  await run('native_im_call_switch_camera', () => Promise.reject(new Error('CAMERA_GONE')));
  expect(call.errors).toEqual([t('social.callCameraFailed')]);
  expect(shownAlerts.at(-1)?.message).toBe(t('social.callCameraFailed'));
  // An operation without a text of its own goes to the recovery dialog and leaves the call's error
  // as it was.
  await run('something_else', () => Promise.reject(new Error('ODD')));
  expect(openRecoveryDialog).toHaveBeenCalledTimes(1);
  await run('native_im_call_camera', async () => {});
  expect(call.errors.at(-1)).toBeNull();
});

test('a refused microphone is told with the way to the settings, and nothing is switched', async () => {
  const { call, run } = startCall();
  const switchOn = jest.fn();
  ask.mockResolvedValue({ microphone: 'denied', camera: 'granted' });
  await run('native_im_call_microphone', switchOn, { microphone: true, camera: false });
  expect(switchOn).not.toHaveBeenCalled();
  expect(call.errors).toEqual([t('social.callMicrophonePermissionRequired')]);
  pressAlertButton(t('social.callPermissionSettings'));
});

test('a call that ends while the phone asks says nothing', async () => {
  const { call, run } = startCall();
  // The call ends before the refusal arrives, so there is neither an alert nor an error, although
  // both permissions are denied.
  ask.mockImplementation(async () => {
    call.id = null;
    return { microphone: 'denied', camera: 'denied' };
  });
  await run('native_im_call_camera', async () => {}, { camera: true });
  expect(shownAlerts).toEqual([]);
  expect(call.errors).toEqual([]);
});
