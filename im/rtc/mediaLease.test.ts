/*
 * Checks who may hold the media lease, and how taking it silences the player and spoils playback
 * that was still waiting. The lease and the playback claim live in module state, so each test
 * leaves both free for the next.
 */
import {
  claimNativeImPlayback,
  getNativeImMediaLeaseKind,
  releaseNativeImPlayback,
  stopNativeImMediaPlayback,
  subscribeNativeImMediaLease,
  tryAcquireNativeImMediaLease,
} from './mediaLease';
import { captureNativeImPlaybackScope } from './playbackGuard';

test('one holder at a time; a handle that is no longer the current one frees nothing', () => {
  const call = tryAcquireNativeImMediaLease('call');
  expect(tryAcquireNativeImMediaLease('call')).toBeNull();
  call?.release();
  const recording = tryAcquireNativeImMediaLease('recording');
  // The lease is compared by object, so this late release doesn't touch the recording.
  call?.release();
  expect(getNativeImMediaLeaseKind()).toBe('recording');
  recording?.release();
  expect(getNativeImMediaLeaseKind()).toBeNull();
});

test('whoever takes the lease has silenced the player before anybody hears of it', () => {
  const events: string[] = [];
  const unsubscribe = subscribeNativeImMediaLease(() => events.push('lease'));
  claimNativeImPlayback({}, () => {
    events.push('pause');
    throw new Error('The player is gone');
  });
  tryAcquireNativeImMediaLease('live')?.release();
  unsubscribe();
  // The failing pause is caught before listeners are told; the two "lease" entries are the taking
  // and the giving back.
  expect(events).toEqual(['pause', 'lease', 'lease']);
});

test('a second player pauses the first, once, and only its owner gives the claim back', () => {
  const [first, second] = [{}, {}];
  const pauses: string[] = [];
  claimNativeImPlayback(first, () => pauses.push('first'));
  // The same owner only swaps its `pause`, and nothing is called. The second player then calls the
  // newer one.
  claimNativeImPlayback(first, () => pauses.push('first again'));
  claimNativeImPlayback(second, () => pauses.push('second'));
  releaseNativeImPlayback(first);
  stopNativeImMediaPlayback();
  stopNativeImMediaPlayback();
  expect(pauses).toEqual(['first again', 'second']);
});

test('a lease that came and went while a player was waiting keeps it silent', () => {
  const mayStart = captureNativeImPlaybackScope();
  expect(mayStart()).toBe(true);
  tryAcquireNativeImMediaLease('recording')?.release();
  // Taking and giving back raise the revision by two, so the old scope fails although the lease is
  // free again.
  expect([mayStart(), captureNativeImPlaybackScope()()]).toEqual([false, true]);
});
