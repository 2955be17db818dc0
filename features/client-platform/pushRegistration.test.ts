/*
 * Plays the push switch against a fake server that takes the token on PUT and forgets it on other
 * methods. The tests compare three things that can drift apart: the outcome told to the caller,
 * isRegistered on the server and the identity stored on the phone. Most of them are about order,
 * with answers held back while another registration or a revocation overtakes them.
 */
import { holdAnswer, success } from '@/api/wallet-core/testing/backend';
import { startApp } from '@/api/wallet-core/testing/startApp';

const TOKEN = '/wallet-app/v1/push-token';
const IDENTITY = 'client-platform-push-identity-v1';
const GRANTED = { status: 'granted', canAskAgain: true } as const;

let app: ReturnType<typeof startApp>;
let push: typeof import('./pushRegistration');
let system: typeof import('@/platform/notifications/notifications.node');
let keyValue: typeof import('@/platform/key-value/keyValue').keyValue;
/** Whether the server would send pushes to this phone. */
let isRegistered: boolean;

beforeEach(() => {
  // Lets the tests pass the 12-second deadline of a registration without waiting for it.
  jest.useFakeTimers();
  app = startApp();
  push = require('./pushRegistration');
  system = require('@/platform/notifications/notifications.node');
  ({ keyValue } = require('@/platform/key-value/keyValue'));
  system.notificationPermission.set(GRANTED);
  isRegistered = false;
  app.backend.on(TOKEN, answer);
});

const answer = ({ method }: { method: string }) => {
  isRegistered = method === 'PUT';
  return success();
};

/** The next registration reaches the server at once, but takes effect only on `release`. */
function holdRegistration() {
  const held = holdAnswer(answer);
  // Just the PUT is held; a revocation is still answered at once, so it can overtake the
  // registration.
  app.backend.on(TOKEN, (call) => (call.method === 'PUT' ? held.answer(call) : answer(call)));
  return held;
}

test('push is on once the server has the token', async () => {
  // The spaces and the capital A are there to be normalised: the stored identity is '0xa1'.
  const outcome = await push.enablePushNotifications(' 0xA1 ');
  expect([outcome, isRegistered]).toEqual([{ permissionGranted: true, registered: true }, true]);
  expect(keyValue.get(IDENTITY)).toBe('0xa1');
});

test('a refused permission takes an earlier registration back', async () => {
  await push.enablePushNotifications('0xa1');
  system.notificationPermission.set({ status: 'denied', canAskAgain: false });
  const outcome = await push.enablePushNotifications('0xa1');
  // The revocation isn't awaited by enablePushNotifications, so it gets a turn to finish here.
  await jest.advanceTimersByTimeAsync(0);
  expect(outcome).toEqual({ permissionGranted: false, registered: false });
  expect([isRegistered, keyValue.get(IDENTITY)]).toEqual([false, null]);
});

test('push turned off while the server is slow stays off when the late answer comes', async () => {
  const { getClientRuntimeContext } = require('./clientRuntimeContext');
  const held = holdRegistration();
  const enabling = push.enablePushNotifications('0xa1');
  await held.arrived;
  // Reaches the deadline: the caller hears false while the request itself is still under way.
  await jest.advanceTimersByTimeAsync(12_000);
  expect(await enabling).toEqual({ permissionGranted: true, registered: false });

  // A sync that began before still believes that push is on.
  const context = await getClientRuntimeContext();
  await push.disablePushNotifications();
  // The context still says granted, but the local switch is read again and is off. Were this to
  // register, the push would be wanted again and the late answer below would not be undone.
  expect(await push.retryPushRegistration('0xa1', context)).toBe(false);
  await jest.advanceTimersByTimeAsync(0);
  // The token takes effect on the server only now, after the revocation. The overtaken
  // registration sees that push isn't wanted and disables the token once more.
  held.release();
  await jest.advanceTimersByTimeAsync(0);
  expect([isRegistered, keyValue.get(IDENTITY)]).toEqual([false, null]);
});

test('a late answer for the former account does not pass for the new one', async () => {
  const held = holdRegistration();
  const first = push.retryPushRegistration('0xa1');
  await held.arrived;
  // The second registration is to be answered at once; the first keeps its held answer.
  app.backend.on(TOKEN, answer);
  const second = push.retryPushRegistration('0xb2');
  // Registrations run one after another, so the second starts when the first one's deadline has
  // passed.
  await jest.advanceTimersByTimeAsync(12_000);
  held.release();
  // The first stays false, since an overtaken registration takes over the newer outcome only for
  // the same identity.
  expect(await Promise.all([first, second])).toEqual([false, true]);
  expect([isRegistered, keyValue.get(IDENTITY)]).toEqual([true, '0xb2']);
});

test('two registrations of one account at once have one outcome', async () => {
  // The one that registers first may be overtaken by the other. It then reports the newer outcome
  // instead of its own false.
  const both = [push.retryPushRegistration('0xa1'), push.enablePushNotifications('0xa1')];
  expect(await Promise.all(both)).toEqual([true, { permissionGranted: true, registered: true }]);
});

test('a device token that no push service gives is not sent', async () => {
  // 40 letters are long enough, but the slash isn't allowed in a device token. getPushRegistration
  // throws before anything is sent, and the caller gets false.
  system.setDevicePushToken({ type: 'android', data: `${'a'.repeat(40)}/` });
  expect(await push.retryPushRegistration('0xa1')).toBe(false);
  expect(isRegistered).toBe(false);
});
