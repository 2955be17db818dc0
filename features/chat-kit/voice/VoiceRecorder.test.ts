import {
  getNativeImMediaLeaseKind,
  registerNativeImMediaPreparationDrain,
  tryAcquireNativeImMediaLease,
} from '@/im/rtc/mediaLease';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { audio, audioSession, TestRecorder, testRecorders } from '@/platform/audio/audio.node';
import { advanceClock } from '@/platform/clock/clock.node';
import { fileContents } from '@/platform/files/files.node';
import { microphonePermission } from '@/platform/microphone/microphonePermission.node';
import { t } from '@/ui/i18n/t';
import { VoiceRecorder } from './VoiceRecorder';

/**
 * An immediate runs after the promise callbacks already queued, so work that nobody awaits gets
 * through its resolved steps before the checks.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));
const onSend = jest.fn(async () => true);
const onError = jest.fn();
const chat = { scope: 'chat', enabled: true, onSend, onError };

let recorder: VoiceRecorder;
let close: () => void;
/**
 * The drain below is registered once for the whole file and looks this variable up on each call,
 * so a case can swap the wait without registering again.
 */
let tone = async () => {};
registerNativeImMediaPreparationDrain(() => tone());

beforeEach(() => {
  jest.restoreAllMocks();
  onSend.mockReset().mockResolvedValue(true);
  onError.mockReset();
  testRecorders.length = 0;
  fileContents.clear();
  setAppStatus('active');
  microphonePermission.set({ status: 'undetermined', canAskAgain: true });
  recorder = new VoiceRecorder();
  // Comes before the first tap: without an input the recorder takes no work as current and a tap
  // starts nothing.
  recorder.follow(chat);
  close = recorder.open();
});
afterEach(async () => {
  close();
  // Closing starts a cancel that nobody awaits, so the checks have to let it finish first.
  await settle();
  // Whatever happened, a call must get the microphone.
  expect([getNativeImMediaLeaseKind(), audioSession.isRecording]).toEqual([null, false]);
});

/** What the phone has written when the recording has lasted so long. */
async function speak(milliseconds: number): Promise<TestRecorder> {
  // Resolves once recording has begun, so the newest test recorder is the one in use.
  await recorder.toggle();
  const device = testRecorders.at(-1);
  if (device?.state !== 'recording') throw new Error('Nothing is recorded');
  // The size mustn't be zero, as `readRecording` rejects an empty file.
  fileContents.set(device.uri ?? '', new Uint8Array(5000));
  // Both counts move together: the recorder's own is used when the user stops, the clock when the
  // device ends by itself.
  device.elapsed = milliseconds;
  advanceClock(milliseconds);
  return device;
}

/**
 * Null means that the line was cleared; undefined would mean that nobody reported anything.
 */
const lastError = () => onError.mock.lastCall?.[0];

test('the very first tap records, though the question for the microphone puts the app aside', async () => {
  // Kept before the spy replaces it, or the mock would call itself.
  const ask = microphonePermission.request;
  jest.spyOn(microphonePermission, 'request').mockImplementation(async () => {
    setAppStatus('background');
    return ask();
  });
  // 6200 ms is 6.2 seconds, and a begun second counts, hence the 7 below.
  await speak(6200);
  setAppStatus('active');
  expect(recorder.getState().phase).toBe('recording');
  await recorder.toggle();
  expect(recorder.getState()).toMatchObject({
    phase: 'idle',
    preview: { kind: 'voice', duration: 7, size: 5000 },
  });
});

/** Makes the next call wait until the function that this gives is called. */
function hold<Name extends string>(
  target: Record<Name, (...args: never[]) => unknown>,
  name: Name,
) {
  // The real method, taken before the spy hides it.
  const work = target[name];
  let go = () => {};
  const gate = new Promise<void>((resolve) => {
    go = resolve;
  });
  // Holds back the first call alone; later ones run normally. It is a plain function because
  // `prepare` sits on the prototype and needs the `this` of the recorder that calls it.
  jest.spyOn(target as never, name as never).mockImplementationOnce(async function (
    this: unknown,
    ...args: never[]
  ) {
    await gate;
    return work.apply(this, args);
  } as never);
  return go;
}

describe.each([
  ['the permission is read', () => hold(microphonePermission, 'read')],
  ['the user is asked', () => hold(microphonePermission, 'request')],
  [
    'a tone fades',
    () => {
      let go = () => {};
      const fading = new Promise<void>((resolve) => {
        go = resolve;
      });
      // Stays in place after this case, but its promise is resolved by then, so later starts pass
      // straight through.
      tone = () => fading;
      return go;
    },
  ],
  ['the audio session changes', () => hold(audio, 'setRecordingMode')],
  ['the microphone opens', () => hold(TestRecorder.prototype, 'prepare')],
])('while %s', (_wait, holdBack) => {
  test.each([
    ['another chat opens', () => recorder.follow({ ...chat, scope: 'other' })],
    ['the right to speak ends', () => recorder.follow({ ...chat, enabled: false })],
    ['the user taps again', () => void recorder.toggle()],
    ['the chat closes', () => close()],
  ])('%s: nothing is recorded, and nobody hears of it', async (_end, end) => {
    const go = holdBack();
    const start = recorder.toggle();
    // Lets the start run up to the step held back, so that what follows really hits it midway.
    await settle();
    end();
    // A second start has to wait for the first to be over.
    void recorder.toggle();
    go();
    await start;
    await settle();
    expect(recorder.getState()).toMatchObject({ phase: 'idle', preview: null });
    // Also true for an empty list, as in the cases that are given up before a recorder is created.
    expect(
      testRecorders.every(({ state, isReleased }) => state !== 'recording' && isReleased),
    ).toBe(true);
    expect(lastError()).toBeNull();
  });
});

test.each([
  ['is too short', 999, () => recorder.toggle(), 'social.voiceTooShort'],
  ['is given up', 5000, () => recorder.cancel(), null],
  ['is left with the app', 5000, () => setAppStatus('background'), null],
  [
    'breaks off',
    5000,
    (device) => device.end({ kind: 'finished', uri: device.uri }),
    'social.voiceInterrupted',
  ],
  [
    'fails',
    5000,
    (device) => device.end({ kind: 'failed', message: null }),
    'social.voiceInterrupted',
  ],
] satisfies [string, number, (device: TestRecorder) => unknown, Parameters<typeof t>[0] | null][])(
  'a recording that %s leaves no file',
  async (_name, length, end, error) => {
    // 999 is one millisecond under the minimum. 5000 is long enough to keep, so those cases lose
    // the file for how they end, not for their length.
    end(await speak(length));
    await settle();
    expect(recorder.getState()).toMatchObject({ phase: 'idle', preview: null });
    expect([lastError(), fileContents.size]).toEqual([error && t(error), 0]);
  },
);

test('at its limit a recording ends by itself and can be sent', async () => {
  // Past the 59,000 ms from which an ending by itself counts as complete. Rounding up gives 61,
  // which the limit cuts to 60.
  const device = await speak(60_050);
  device.end({ kind: 'finished', uri: device.uri });
  await settle();
  expect(recorder.getState().preview).toMatchObject({ duration: 60 });
  await recorder.sendPreview();
  expect([onSend.mock.calls.length, recorder.getState().preview, fileContents.size]).toEqual([
    1,
    null,
    0,
  ]);
});

test('nobody records during a call, or without the microphone', async () => {
  // The lease is held by the call, so the recorder can't acquire its own and reports a failure
  // before any device is created.
  const call = tryAcquireNativeImMediaLease('call');
  await recorder.toggle();
  expect(lastError()).toBe(t('social.voiceFailed'));
  call?.release();
  microphonePermission.set({ status: 'denied', canAskAgain: false });
  await recorder.toggle();
  expect([lastError(), testRecorders]).toEqual([t('social.voicePermissionRequired'), []]);
});

test.each([
  ['was refused', async () => false],
  ['failed', () => Promise.reject(new Error('HTTP 500'))],
])(
  'a message that %s can be sent again from its row after the app was left',
  async (_name, send) => {
    await speak(3000);
    await recorder.toggle();
    onSend.mockImplementation(send);
    await recorder.sendPreview();
    expect(recorder.getState()).toMatchObject({ sendingPreview: false, preview: { duration: 3 } });
    // With nothing being recorded, going to the background discards the preview. The file has to
    // outlive it, because the message's row still needs it for another try.
    setAppStatus('background');
    await settle();
    expect([recorder.getState().preview, fileContents.size]).toEqual([null, 1]);
  },
);

test('a preview discarded while it is sent keeps its file until the message is out', async () => {
  await speak(3000);
  await recorder.toggle();
  // Replaced by the promise's own resolver, so the test decides when sending ends.
  let finish = (_isSent: boolean) => {};
  onSend.mockReturnValue(new Promise((resolve) => (finish = resolve)));
  const sending = recorder.sendPreview();
  await recorder.discardPreview();
  // The preview is gone from the recorder, but the pending send still reads the file.
  expect(fileContents.size).toBe(1);
  finish(true);
  await sending;
  expect(fileContents.size).toBe(0);
});
