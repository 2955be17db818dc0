/*
 * Plays whole calls on a phone whose service and rooms are scripted, and checks what the user sees
 * and what the service is told. The function in phone.atWait gets the name of a step and can hold
 * it back, fail it or change something in the middle of it, while pass moves the fake clock on.
 * With ring and talk a test gets to a ringing or a running call. App status, media lease and
 * learnt service time live outside the played phone, so they are put back afterwards.
 */
import { getNativeImMediaLeaseKind, tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { announceImCallSignal } from '@/im/transport/callSignals';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { learnBackendTime } from '@/platform/clock/backendTime';
import { openRecoveryDialog } from '@/ui/errors/recoveryDialog';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { handleIncomingCallAction } from './handleIncomingCallAction';
import { type PlayedCalls, pass, playCalls } from './testing/playCalls';
import { refusal } from './testing/ScriptedCallService';

// With both rights granted, areCallsEnabled doesn't depend on a running call, only on mayCall.
jest.mock('@/im/requests/capabilities', () => ({
  getImCapabilitiesSnapshot: () => ({ governanceVersion: 1, rtc: true, privateCalls: true }),
  watchImCapabilities: () => () => {},
}));

jest.mock('@/ui/errors/recoveryDialog', () => ({ openRecoveryDialog: jest.fn() }));

let phone: PlayedCalls;

beforeAll(initI18n);
// The fake timers come before playCalls, so that timers it starts are fake as well. The dialog's
// mock is cleared because a test counts its calls.
beforeEach(() => {
  jest.mocked(openRecoveryDialog).mockClear();
  jest.useFakeTimers();
  phone = playCalls();
});
// Steps must no longer be held back or fail when the phone stops, hence the new atWait before
// stop. What is left then runs out under the fake clock, before the real one returns.
afterEach(async () => {
  setAppStatus('active');
  phone.atWait = () => undefined;
  phone.stop();
  await pass(0);
  jest.useRealTimers();
});

/**
 * Requests are kept as text such as "end reject", in order and with repeats, so a test can tell
 * one attempt from two.
 */
const ended = () => phone.service.requests.filter((name) => name.startsWith('end '));

/**
 * Five seconds are needed: a signal isn't followed by a request at once, as the test of the idle
 * phone shows.
 */
async function ring(mediaType: 'audio' | 'video' = 'audio'): Promise<void> {
  phone.service.ring(mediaType);
  announceImCallSignal();
  await pass(5000);
}

/**
 * The room exists only after the acceptance has been noticed and the join has run, so meet, which
 * makes the call "connected", has to come last.
 */
async function talk(mediaType: 'audio' | 'video' = 'video'): Promise<void> {
  await phone.controller.start('you', mediaType);
  phone.service.change({ status: 'accepted' });
  await pass(15_000);
  phone.room().meet();
}

test('a declined call never rings twice, however late the service hears of it', async () => {
  await ring();
  let arrive = () => {};
  // While the first "end reject" is held back it isn't settled, and 30 seconds of waiting must not
  // send a second one.
  phone.atWait = (name) =>
    name === 'end reject' ? new Promise<void>((resolve) => (arrive = resolve)) : undefined;
  phone.service.losesEnds = true;
  void phone.actions.onHangup();
  await pass(30_000);
  expect(ended()).toEqual(['end reject']);
  phone.atWait = () => undefined;
  arrive();
  phone.service.losesEnds = false;
  // Half a minute has gone by. The later expiry keeps the call alive on the service, so that the
  // phone finds it still ringing, tells the end again and shows nothing new.
  phone.service.change({ expiresAt: new Date(Date.now() + 60_000).toISOString() });
  await pass(25_000);
  expect(ended()).toEqual(['end reject', 'end reject']);
  expect(phone.service.status()).toBe('ended');
  expect(phone.shown).toEqual(['call-1']);
});

// Each row gives the service's status when the answer fails, the stage expected afterwards, the
// number of dialogs and the error. Only a refusal while the call still rings is shown to the user;
// the lost answer counts as given, because the service has it as accepted.
test.each([
  ['that was lost joins with the next poll', 'accepted', 'connecting', 0, new TypeError('Failed')],
  ['that came after another device’s is no failure', 'accepted', 'none', 0, refusal()],
  ['that came after the caller’s hang-up is none either', 'ended', 'none', 0, refusal()],
  ['that was refused is one', 'ringing', 'incoming', 1, refusal()],
] as const)('an answer %s', async (_name, status, stage, failures, error) => {
  await ring();
  phone.atWait = (name) => {
    // The status changes before the throw: the service has moved on, and the phone knows only the
    // error.
    if (name !== 'accept') return;
    phone.service.change({ status });
    throw error;
  };
  void phone.actions.onAccept();
  await pass(15_000);
  expect(phone.stage()).toBe(stage);
  expect(ended()).toEqual([]);
  expect(openRecoveryDialog).toHaveBeenCalledTimes(failures);
});

test.each([
  ['call', 'prepare', () => phone.controller.start('you', 'audio')],
  ['answer', 'accept', () => phone.controller.accept()],
])('a forbidden %s has the phone ask again what it may do', async (_case, step, act) => {
  // A call that is placed needs no ringing one; an answer does.
  if (step === 'accept') await ring();
  phone.atWait = (name) => {
    if (name !== step) return;
    phone.service.change({ status: 'ringing' });
    throw refusal(403);
  };
  await expect(act()).rejects.toThrow();
  expect(phone.waits).toContain('rights');
});

test('a hang-up without network reaches the service once there is one', async () => {
  await talk();
  phone.service.losesEnds = true;
  // Each step that waits fails now, and the service loses ends as well. The hang-up must still
  // settle, as the next line awaits it.
  phone.atWait = () => Promise.reject(new TypeError('Network request failed'));
  await phone.actions.onHangup();
  await pass(5000);
  phone.service.losesEnds = false;
  phone.atWait = () => undefined;
  // Once the network is back the service still has the call, and that makes the phone tell the
  // same reason a second time.
  await pass(30_000);
  expect(ended()).toEqual(['end hangup', 'end hangup']);
  expect(phone.service.status()).toBe('ended');
});

test('nobody answers, or the room can’t be reached: the call ends by itself', async () => {
  await phone.controller.start('you', 'audio');
  // The service would let it ring for 55 seconds, yet the phone gives up by itself: still
  // "calling" after 39 seconds, ended after 40.
  const postponed = new Date(Date.now() + 55_000).toISOString();
  phone.service.change({ ringExpiresAt: postponed, expiresAt: postponed });
  await pass(39_000);
  expect(phone.stage()).toBe('calling');
  await pass(1000);
  expect(ended()).toEqual(['end no_response']);

  // A connect that never settles stands for a room out of reach. The first call's end is still in
  // the list, so only the last entry counts.
  phone.atWait = (name) => (name === 'connect' ? new Promise(() => {}) : undefined);
  await phone.controller.start('you', 'audio');
  phone.service.change({ status: 'accepted' });
  await pass(76_000);
  expect(ended().at(-1)).toBe('end connect_timeout');
});

test.each([-10, 10])('the phone’s clock turns out to be %s minutes off', async (minutes) => {
  const now = Date.now();
  // A UTC string has whole seconds only, so the learnt time can be off by up to a second. That is
  // why the end is looked for between 38 and 41 seconds here, not between 39 and 40.
  learnBackendTime(new Date(now + minutes * 60_000).toUTCString(), now, now);
  await ring();
  expect(phone.stage()).toBe('incoming');
  await phone.actions.onHangup();
  await phone.controller.start('you', 'audio');
  await pass(38_000);
  expect(phone.stage()).toBe('calling');
  await pass(3000);
  expect(ended().at(-1)).toBe('end no_response');
  // Puts the learnt time back to the phone's own for the tests that follow.
  learnBackendTime(new Date().toUTCString(), Date.now(), Date.now());
});

test('a call that goes on while the service can’t be reached says so, until it can', async () => {
  await talk();
  // Only the state request fails. The room goes on, so the call stays "connected" and the text
  // disappears with the next answer that arrives.
  phone.atWait = (name) => (name === 'state' ? Promise.reject(new Error('HTTP 503')) : undefined);
  await pass(15_000);
  expect(phone.state().error).toBe(t('social.callUnavailable'));
  phone.atWait = () => undefined;
  await pass(15_000);
  expect(phone.state()).toMatchObject({ error: null, active: { stage: 'connected' } });
});

test('whoever is left alone is told so, until the other one is back', async () => {
  await talk();
  phone.room().part();
  // The first absence lasts 5 seconds and the check comes 10 seconds after it began. A timer that
  // outlived the return would have run out by then, since 6 seconds are enough further down.
  await pass(5000);
  phone.room().meet();
  await pass(5000);
  expect(phone.state().isOtherGone).toBe(false);
  phone.room().part();
  await pass(6000);
  expect(phone.state()).toMatchObject({ isOtherGone: true, active: { stage: 'connected' } });
  phone.room().meet();
  expect(phone.state().isOtherGone).toBe(false);
});

test('whoever records is busy, and a second call is not heard of', async () => {
  const lease = tryAcquireNativeImMediaLease('recording');
  await ring();
  expect(ended()).toEqual(['end busy']);
  expect(phone.shown).toEqual([]);
  // The device is found busy only after the service has made the call, so that call has to be
  // ended there too.
  await expect(phone.controller.start('you', 'audio')).rejects.toThrow('device is busy');
  expect(ended().at(-1)).toBe('end connect_failed');
  lease?.release();
});

test('a look at another app turns the camera off, and losing the room doesn’t turn it on', async () => {
  await talk();
  expect(phone.room()).toMatchObject({ microphone: true, camera: true });
  setAppStatus('background');
  expect(phone.state().cameraEnabled).toBe(false);
  // The second room is joined with what the state wants by then: microphone on, camera off. The
  // stage stays "connected" though nobody calls meet again, as the runtime remembers that the
  // other one was there.
  phone.room().tell('ended');
  await pass(15_000);
  expect(phone.rooms).toHaveLength(2);
  expect(phone.room()).toMatchObject({ microphone: true, camera: false });
  expect(phone.stage()).toBe('connected');
});

test('a camera that is switched off stays off, though its turn comes after a look at another app', async () => {
  await talk();
  let turn = () => {};
  phone.atWait = (name) =>
    name === 'switch' ? new Promise<void>((resolve) => (turn = resolve)) : undefined;
  phone.actions.onSwitchCamera();
  // The press fixes "off" while the camera is still on. Leaving the app then sets the state to
  // off, so a step that turned round the state at its own turn would switch the camera on. The app
  // is in front again by then, and toggleCamera's look at the app status wouldn't stop it.
  phone.actions.onToggleCamera();
  await pass(0);
  setAppStatus('background');
  setAppStatus('active');
  turn();
  await pass(0);
  expect([phone.room().camera, phone.state().cameraEnabled]).toEqual([false, false]);
});

test('a camera that can’t be turned round is off, and says so', async () => {
  await talk();
  // The failed turn makes #turnCamera switch the camera off in both state and room before it
  // throws the error on.
  phone.atWait = (name) => (name === 'switch' ? Promise.reject(new Error('No camera')) : undefined);
  phone.actions.onSwitchCamera();
  await pass(0);
  expect(phone.room().camera).toBe(false);
  expect(phone.state()).toMatchObject({
    cameraEnabled: false,
    error: t('social.callCameraFailed'),
  });
});

test('whoever leaves the app before the call exists is heard, and not filmed', async () => {
  // No call exists at this step, so leaveApp has no runtime to act on, and starting the call has
  // to look at the app status itself.
  phone.atWait = (name) => (name === 'prepare' ? setAppStatus('background') : undefined);
  await talk();
  expect(phone.room()).toMatchObject({ microphone: true, camera: false });
  expect(phone.state().cameraEnabled).toBe(false);
});

test('what is switched while the room is joined anew counts', async () => {
  await talk();
  phone.room().tell('ended');
  // The microphone is on again by then.
  phone.atWait = (name) => (name === 'camera' ? phone.actions.onToggleMicrophone() : undefined);
  // During the new join mediaReady is false, so the press changes only the state. The join has to
  // compare the microphone with it once more before it is done.
  await pass(15_000);
  expect(phone.state().microphoneEnabled).toBe(false);
  expect(phone.room()).toMatchObject({ microphone: false, camera: true });
});

test('microphone and camera are on again, though the network breaks while the room is joined anew', async () => {
  await talk();
  phone.room().lose();
  phone.atWait = (name) => {
    if (name !== 'microphone') return;
    // Only the first attempt fails; later ones go through. A failure that comes from the broken
    // connection must not be taken for a broken microphone, which would leave it off.
    phone.atWait = () => undefined;
    phone.room().tell('reconnecting');
    throw new Error('RTC_SIGNAL_CLOSED');
  };
  await pass(45_000);
  expect(phone.state()).toMatchObject({ microphoneEnabled: true, cameraEnabled: true });
  expect(phone.room()).toMatchObject({ microphone: true, camera: true });
});

test('a microphone that didn’t come back with the connection says so', async () => {
  await talk();
  phone.room().tell('reconnecting');
  phone.room().microphone = false;
  // After a reconnect the room's real microphone decides, not the earlier wish. The camera did
  // come back and stays on.
  phone.room().tell('connected');
  expect(phone.state()).toMatchObject({
    microphoneEnabled: false,
    cameraEnabled: true,
    error: t('social.callMicrophoneFailed'),
  });
});

test('the device stays taken until a room that was lost has let go of it', async () => {
  await talk();
  let letGo = () => {};
  phone.atWait = (name) =>
    name === 'disconnect' ? new Promise<void>((resolve) => (letGo = resolve)) : undefined;
  phone.room().tell('ended');
  // The hang-up comes while the lost room is still disconnecting. The lease has to wait for that,
  // or something else could take the microphone while the room still holds it.
  void phone.actions.onHangup();
  await pass(1000);
  expect(getNativeImMediaLeaseKind()).toBe('call');
  letGo();
  await pass(0);
  expect(getNativeImMediaLeaseKind()).toBeNull();
});

test('a weak network pauses the camera for a while', async () => {
  await talk();
  phone.room().sample('poor');
  // Poor at 0 and again at 10 seconds pauses the camera by second 15, and 30 seconds later it
  // sends again. Further down, "unknown" right after "poor" breaks the run, so even 20 seconds
  // bring no pause.
  await pass(10_000);
  phone.room().sample('poor');
  await pass(5000);
  expect(phone.room().isSuspended).toBe(true);
  await pass(30_000);
  expect(phone.room().isSuspended).toBe(false);
  phone.room().sample('poor');
  phone.room().sample('unknown');
  await pass(20_000);
  expect(phone.room().isSuspended).toBe(false);
});

test('video is loud until headphones come, unless the user has chosen', async () => {
  await talk();
  expect(phone.state()).toMatchObject({ audioOutput: 'speaker' });
  phone.tellRoute({ availableOutputs: ['speaker', 'headset'], selectedOutput: 'speaker' });
  await pass(0);
  // With headphones there the choice goes back to the phone. After the user has picked the
  // speaker, a new bluetooth device no longer changes it.
  expect(phone.waits.at(-2)).toBe('output default');
  await phone.actions.onSelectAudioOutput('speaker');
  phone.tellRoute({ availableOutputs: ['speaker', 'bluetooth'], selectedOutput: 'speaker' });
  await pass(0);
  expect(phone.state().audioOutput).toBe('speaker');
  await expect(phone.actions.onSelectAudioOutput('earpiece')).rejects.toThrow('UNAVAILABLE');
});

test('both add video: an older poll doesn’t take the wish back, and each camera is one’s own choice', async () => {
  await talk('audio');
  let answer = () => {};
  phone.atWait = (name) =>
    name === 'state' ? new Promise<void>((resolve) => (answer = resolve)) : undefined;
  // This poll starts before the wish and is answered after it. If it were applied, its missing
  // wish would replace one's own.
  await pass(15_000);
  phone.actions.onRequestVideoUpgrade();
  await pass(0);
  phone.atWait = () => undefined;
  answer();
  await pass(0);
  expect(phone.state().active?.reservation.videoUpgradeRequestedBy).toBe('me');
  // The other one's acceptance, as the service tells it. The camera goes on because asking for
  // video had already chosen it.
  phone.service.change({ mediaType: 'video', videoUpgradeRequestedBy: null });
  await pass(15_000);
  expect(phone.state()).toMatchObject({ active: { mediaType: 'video' }, cameraEnabled: true });
});

test('an idle phone asks every 20 seconds, in the background never, and once for many signals', async () => {
  const count = () => phone.service.requests.length;
  await pass(60_000);
  // One request at the start and one each at 20, 40 and 60 seconds. Five signals together then add
  // a single one after 5 seconds, and coming back to the app asks at once.
  expect(count()).toBe(4);
  for (let signal = 0; signal < 5; signal += 1) announceImCallSignal();
  await pass(4000);
  expect(count()).toBe(4);
  await pass(1000);
  expect(count()).toBe(5);
  setAppStatus('background');
  await pass(600_000);
  expect(count()).toBe(5);
  setAppStatus('active');
  await pass(0);
  expect(count()).toBe(6);
});

test('a call lives by one heartbeat in 30 seconds, which tells how it stands', async () => {
  await talk();
  await pass(60_000);
  const beats = phone.service.requests.filter((name) => name.startsWith('heartbeat'));
  // The list also covers the 15 seconds inside talk, so its first entry dates from before the two
  // had met. That one is due immediately, since lastHeartbeat starts at minus infinity.
  expect(beats).toEqual([
    'heartbeat ringing',
    'heartbeat connected',
    'heartbeat connected',
    'heartbeat connected',
  ]);
});

test.each([
  ['accept', {}, 'connecting', []],
  ['accept', { callerUserId: 'stranger' }, 'none', []],
  ['decline', {}, 'none', ['end reject']],
] as const)('on the system’s screen: %s %j', async (answer, changes, stage, ends) => {
  // No signal is announced and no time passes, so the action itself has to find the call. A caller
  // who doesn't match the reservation leads to neither a join nor an end.
  phone.service.ring();
  phone.atWait = (name) => (name === 'connect' ? new Promise(() => {}) : undefined);
  const session = { generation: 1, userId: 'me' };
  const action = {
    actionId: '1',
    reservationId: 'call-1',
    recipientUserId: 'me',
    callerUserId: 'you',
    action: answer,
    expiresAt: Date.now() + 1000,
    ...changes,
  };
  void handleIncomingCallAction(phone.controller, action, session, () => true);
  await pass(0);
  expect(phone.stage()).toBe(stage);
  expect(ended()).toEqual(ends);
});
