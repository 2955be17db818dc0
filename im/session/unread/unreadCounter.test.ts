/*
 * Runs the unread counter on a real store and writer, with the request mocked and the clock faked.
 * Each test opens a fresh counter, signs a user in and moves the time to either side of the 250 ms
 * delay, to see when the service is asked and which answers reach the summary.
 */
import { getImUnreadSummary } from '@/im/requests/unreadSummary';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { messagingPayload } from '../testing/signIn';
import { createNativeImUnreadCounter } from './unreadCounter';

jest.mock('@/im/requests/unreadSummary');

const request = jest.mocked(getImUnreadSummary);
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

function open() {
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  const counter = createNativeImUnreadCounter(store, writer);
  // Payload and generation change together, as at a real change of user, upon which the counter
  // starts with nothing told.
  const signIn = (userId: string) =>
    writer.batch(() => {
      writer.raiseGeneration();
      writer.write({ payload: messagingPayload(userId) });
    });
  const end = counter.start();
  const followers = () => store.getSnapshot().unreadSummary.followers;
  return { ...counter, store, writer, signIn, followers, end };
}

beforeEach(() => {
  jest.useFakeTimers();
  request.mockReset().mockResolvedValue({ followers: 2 });
});

test('all that asks within a moment makes one request, and waits for it', async () => {
  const { signIn, refreshUnreadSummary, followers, writer } = open();
  // With nobody signed in this resolves at once, without any timer having to run.
  await refreshUnreadSummary();
  expect(request).not.toHaveBeenCalled();
  signIn('me');
  const asked = Promise.all([refreshUnreadSummary(), refreshUnreadSummary()]);
  setAppStatus('background');
  setAppStatus('active');
  // A new notice asks as well, so sign-in, two calls, the return to the foreground and this make
  // five askers for one request.
  writer.write({ businessNotification: { revision: 1, kind: 'follow' } });
  await pass(249);
  expect(request).not.toHaveBeenCalled();
  await pass(1);
  await asked;
  expect(request).toHaveBeenCalledTimes(1);
  expect(followers()).toBe(2);
});

test('what the service no longer tells stays, also after a failure', async () => {
  const { signIn, refreshUnreadSummary, store } = open();
  signIn('me');
  await pass(250);
  // The first answer lacks followers and the second fails; both times 2 followers and 3 live
  // remain, 5 in total.
  request.mockResolvedValueOnce({ live: 3 }).mockRejectedValueOnce(new Error('HTTP 500'));
  for (const _answer of ['told', 'failed']) {
    const asked = refreshUnreadSummary();
    await pass(250);
    await asked;
    expect(store.getSnapshot().unreadSummary).toMatchObject({ followers: 2, live: 3, total: 5 });
  }
});

test('an answer for the last user is dropped, with all that was known of them', async () => {
  const { signIn, followers } = open();
  signIn('me');
  await pass(250);
  expect(followers()).toBe(2);
  let answer = (_counts: { followers: number }) => {};
  request.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  signIn('you');
  expect(followers()).toBe(0);
  await pass(250);
  signIn('me');
  // This answers the request made for "you" after "me" is back, so the 9 must not show; the 2
  // comes from the new request at 250 ms.
  answer({ followers: 9 });
  await pass(249);
  expect(followers()).toBe(0);
  await pass(1);
  expect(followers()).toBe(2);
});
