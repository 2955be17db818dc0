/*
 * Plays calls through updateCallTone under fake timers and looks at what the phone did: the steps
 * of each ringback loop, the tone modes in their order, the ringtone and the system's screen.
 * ring() takes the media lease for a call and then passes on the call's state. Several tests give
 * that lease up later, because the sound's mode depends on it as well as on the call. The modules
 * keep their state between tests, so the clean-up has to end the call and the lease while the
 * timers are still fake.
 */
import { isNativeImCallAudioActive } from '@/im/session/alerts/callAudio';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { resetCallAudio, testCallAudio } from '@/platform/call-audio/callAudio.node';
import { callTones, testLoops, toneModes } from '@/platform/call-audio/callTones.node';
import { setIncomingCall } from '@/platform/incoming-call/incomingCall.node';
import type { IncomingCallPresentation } from '@/platform/incoming-call/types';
import { type NativeImMediaLease, tryAcquireNativeImMediaLease } from '../mediaLease';
import type { CallToneState } from './callAudioMode';
import { updateCallTone } from './callTone';

const SECOND = 1000;
/**
 * The whole life of a loop that ends well. It is compared as a whole, so a missing or repeated
 * step fails.
 */
const PLAYED = ['play', 'pause', 'remove', 'release'];
/**
 * Not reset between tests: the deadline is remembered by call id, and a repeated id would inherit
 * that of an earlier call.
 */
let calls = 0;
let lease: NativeImMediaLease | null = null;

/**
 * Runs promise callbacks too, so pass() without a time lets the queued work finish.
 */
const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);

/** Each call has an id of its own, as the service gives it. */
function ring(changes: Partial<CallToneState> = {}): CallToneState {
  calls += 1;
  const call: CallToneState = {
    stage: 'calling',
    callId: `call-${calls}`,
    isRingingEnabled: true,
    presentation: null,
    ringExpiresAt: null,
    ...changes,
  };
  lease = tryAcquireNativeImMediaLease('call');
  updateCallTone(call);
  return call;
}

function startScreen() {
  const shown: (IncomingCallPresentation | string)[] = [];
  setIncomingCall({
    configureIdentity: async () => {},
    // push gives the new length, so this notes the call and answers true, as a screen that rings
    // would.
    present: async (presentation) => shown.push(presentation) > 0,
    dismiss: async (callId) => {
      shown.push(`dismissed ${callId}`);
    },
  });
  return shown;
}

beforeEach(() => {
  jest.useFakeTimers();
  resetCallAudio();
  setAppStatus('active');
  // Emptied in place, since the test platform goes on writing to these same arrays.
  testLoops.length = 0;
  toneModes.length = 0;
});

afterEach(async () => {
  // Without a call, the release of the lease lets the mode go back to idle; pass() then drains
  // that work before the real timers return.
  updateCallTone(null);
  lease?.release();
  setIncomingCall(null);
  await pass();
  jest.useRealTimers();
});

// The earlier of the service's end and one minute counts: 20 stays 20, 300 is cut to 60, and null
// leaves 60.
test.each([
  ['when the service says', 20, 20],
  ['after a minute', 300, 60],
  ['after a minute', null, 60],
])('the ringback ends %s', async (_, told, end) => {
  const now = Date.now();
  const call = ring({ ringExpiresAt: told && now + told * SECOND });
  // For an end at 20 seconds this stops at 19, where the loop still plays.
  await pass((end - 1) * SECOND);
  expect(testLoops).toEqual([['play']]);
  // A later word of the service prolongs nothing.
  updateCallTone({ ...call, ringExpiresAt: told && now + 400 * SECOND });
  // Now at 21 seconds. The update named 400, but the limit of 20 was fixed when the call was first
  // seen.
  await pass(2 * SECOND);
  expect(testLoops.map((loop) => loop.at(-1))).not.toContain('play');
});

test('leaving the app ends the ringback, and coming back doesn’t bring it back', async () => {
  ring();
  await pass();
  setAppStatus('background');
  expect(testLoops).toEqual([PLAYED]);
  setAppStatus('active');
  await pass(SECOND);
  // The ended ring is kept for the same call, stage and end, so no second loop is made.
  expect(testLoops).toHaveLength(1);
});

test('a loop that can’t be paused is freed all the same', async () => {
  const create = jest.spyOn(callTones, 'createLoop').mockImplementation(() => {
    const steps: string[] = [];
    testLoops.push(steps);
    const note = (step: string) => () => steps.push(step) > 0;
    const pause = () => {
      throw new Error('Gone');
    };
    return { play: note('play'), pause, remove: note('remove'), release: note('release') };
  });
  ring();
  await pass();
  updateCallTone(null);
  create.mockRestore();
  // The pause threw before it could be noted; the two steps after it still have to come.
  expect(testLoops).toEqual([['play', 'remove', 'release']]);
});

test('the sound is given back once the last words have been heard', async () => {
  const call = ring();
  await pass();
  expect([isNativeImCallAudioActive(), toneModes]).toEqual([true, ['ringing']]);
  updateCallTone({ ...call, stage: 'connected' });
  // The call is over, but its lease isn't released yet, so the mode must stay as it is.
  updateCallTone(null);
  await pass();
  expect([isNativeImCallAudioActive(), toneModes]).toEqual([false, ['ringing']]);
  // Releasing the lease is what sets the mode to idle, with no further word about the call.
  lease?.release();
  await pass();
  expect(toneModes).toEqual(['ringing', 'idle']);
});

test('an incoming call rings as the phone does, until it is answered', async () => {
  const call = ring({ stage: 'incoming', ringExpiresAt: Date.now() + 9.5 * SECOND });
  await pass();
  // The ringtone takes whole seconds, rounded up: 9.5 becomes 10.
  expect(testCallAudio.ringtone).toBe(10);
  updateCallTone({ ...call, stage: 'connecting' });
  // Checked without pass(), so the ringtone has to stop within the update itself. An incoming call
  // has used neither a loop nor a tone mode.
  expect([testCallAudio.ringtone, testLoops, toneModes]).toEqual([null, [], []]);
});

test('the system’s screen rings in place of the app, also behind other apps', async () => {
  const shown = startScreen();
  const presentation: IncomingCallPresentation = {
    reservationId: 'any',
    recipientUserId: 'me',
    callerUserId: 'ann',
    callerName: 'Ann',
    mediaType: 'video',
    expiresAt: 0,
  };
  setAppStatus('background');
  const { callId } = ring({ stage: 'incoming', presentation });
  await pass();
  setAppStatus('active');
  setAppStatus('background');
  await pass();
  // Shown once, in spite of the changes between the apps, and with the ring's own end in place of
  // the 0.
  expect(shown).toEqual([{ ...presentation, expiresAt: Date.now() + 60 * SECOND }]);
  expect(testCallAudio.ringtone).toBeNull();
  updateCallTone(null);
  await pass();
  // The screen is dismissed by the call's id, not by the presentation's reservationId.
  expect(shown.at(-1)).toBe(`dismissed ${callId}`);
});

test('muted playback rings nowhere', async () => {
  const shown = startScreen();
  ring({ stage: 'incoming', isRingingEnabled: false });
  await pass(SECOND);
  expect([shown, testCallAudio.ringtone]).toEqual([[], null]);
});

test('whoever gets the sound next waits until the phone is still', async () => {
  ring();
  await pass();
  lease?.release();
  const next = tryAcquireNativeImMediaLease('recording');
  const ready = next?.ready();
  // The loop has already ended before ready is awaited.
  expect(testLoops).toEqual([PLAYED]);
  await ready;
  updateCallTone(null);
  await pass();
  // No idle here: while a recording owns the sound, the mode is left alone.
  expect(toneModes).toEqual(['ringing']);
  next?.release();
});
