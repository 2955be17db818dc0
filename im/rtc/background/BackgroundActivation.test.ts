/*
 * Drives a BackgroundActivation against a fake phone that records each session it is given, can
 * refuse an update and can hold a window that was closed. The helper start builds the activation,
 * waits for its first update and returns the list that the callbacks push words into. That list
 * keeps growing during the test, so its order shows who was told what first. A session and a
 * request identity must exist before start, because the heartbeat's headers are made from them.
 */
import { clearSession, ensureSession } from '@/api/wallet-core/session';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { startBackend } from '@/api/wallet-core/testing/backend';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { setAppStatus } from '@/platform/app-state/appState.node';
import {
  setRtcBackground,
  tellRtcBackgroundEvent,
} from '@/platform/rtc-background/rtcBackground.node';
import type { RtcBackgroundSession } from '@/platform/rtc-background/types';
import { BackgroundActivation, type BackgroundSessionOptions } from './BackgroundActivation';

const sessionId = 'call:1:me:call-1';
/**
 * 401 is among the codes that lead to a new token instead of a plain failure.
 */
const refused = { sessionId, type: 'error', code: 401 } as const;
startBackend();

/**
 * A real timer fires only after the promise callbacks that are already waiting, so a few
 * milliseconds let a whole update run through.
 */
const settle = () => new Promise<void>((resolve) => setTimeout(resolve, 5));

interface Phone {
  /** What the phone was told, newest last. */
  updates: RtcBackgroundSession[];
  ended: number;
  dismissed: string | null;
  /**
   * Thrown after the session was recorded, so a refused update still counts in updates.
   */
  failure: Error | null;
}

let phone: Phone;
let activation: BackgroundActivation;

async function start(changes: Partial<BackgroundSessionOptions> = {}) {
  const told: string[] = [];
  const options: BackgroundSessionOptions = {
    sessionId,
    kind: 'call',
    enabled: true,
    videoEnabled: false,
    microphoneEnabled: true,
    pictureInPictureEnabled: false,
    title: 'Ann',
    isCurrent: () => true,
    heartbeat: {
      kind: 'call',
      body: { reservationId: 'call-1', callId: 'call-1', status: 'ringing' },
    },
    onInvalid: () => told.push('invalid'),
    onDismissed: () => told.push('dismissed'),
    onFailure: () => told.push('failure'),
    ...changes,
  };
  // The options are handed over as a function, because the activation reads them anew at each
  // step.
  activation = new BackgroundActivation(
    sessionId,
    () => options,
    (isServing) => told.push(isServing ? 'serving' : 'idle'),
  );
  await settle();
  return told;
}

const tokens = () => phone.updates.map(({ heartbeat }) => heartbeat?.headers.Authorization);

beforeEach(async () => {
  phone = { updates: [], ended: 0, dismissed: null, failure: null };
  setRtcBackground({
    updateSession: async (session) => {
      phone.updates.push(session);
      if (phone.failure) throw phone.failure;
      return { foregroundService: true };
    },
    endSession: async () => {
      phone.ended += 1;
    },
    takePendingDismissed: async () => phone.dismissed,
  });
  await ensureSession();
  setImRequestIdentity('s1', getWalletCoreSessionScope());
});

afterEach(() => {
  // Ends the activation while the fake phone is still there to be told.
  activation.end();
  setRtcBackground(null);
});

test('the phone keeps the call alive in its user’s name, and is told of each change', async () => {
  const told = await start();
  expect(told).toEqual(['serving']);
  expect(phone.updates).toEqual([
    expect.objectContaining({
      sessionId,
      title: 'Ann',
      heartbeat: expect.objectContaining({
        url: expect.stringMatching(
          /^https:\/\/[^/]+\/wallet-app\/v1\/im\/private-calls\/heartbeat$/,
        ),
        headers: expect.objectContaining({ 'X-Zant-Social-Uid': 's1' }),
        intervalMs: 45_000,
      }),
    }),
  ]);
  // Of two changes at the same time the first gives way before it reaches the phone: one update
  // from the start and one from here make two.
  await Promise.all([activation.apply(), activation.apply()]);
  expect(phone.updates).toHaveLength(2);
  activation.end();
  expect(phone.ended).toBe(1);
});

test('a refused token is replaced once; the next refusal ends the call', async () => {
  const told = await start();
  tellRtcBackgroundEvent(refused);
  await settle();
  const [first, second] = tokens();
  expect(second).toMatch(/^Bearer access-/);
  expect(second).not.toBe(first);
  // A healthy heartbeat allows another renewal; without it the next refusal would already end the
  // call.
  tellRtcBackgroundEvent({ sessionId, type: 'heartbeatHealthy' });
  tellRtcBackgroundEvent(refused);
  await settle();
  expect(phone.updates).toHaveLength(3);
  // The first of these two ends the call, and the second finds it closed, hence one "invalid" and
  // one end.
  tellRtcBackgroundEvent(refused);
  tellRtcBackgroundEvent(refused);
  expect(told.filter((word) => word === 'invalid')).toHaveLength(1);
  expect(phone.ended).toBe(1);
});

test.each([
  ['the service has lost the call', 40001, ['idle', 'idle', 'invalid']],
  ['anything else', undefined, ['idle', 'failure']],
])('when an update fails: %s', async (_, code, expected) => {
  // Set before the start, so the very first update fails. With 40001 one "idle" comes from the
  // failure and one from closing, and only then is the owner told.
  phone.failure = Object.assign(new Error('Refused'), { code });
  expect(await start()).toEqual(expected);
});

test('a small window that was closed while the app slept ends the call on the return', async () => {
  const told = await start();
  phone.dismissed = sessionId;
  setAppStatus('background');
  setAppStatus('active');
  await settle();
  expect(told).toEqual(['serving', 'idle', 'dismissed']);
});

test('another sign-in ends the session without a word', async () => {
  const told = await start();
  await clearSession();
  // The activation closed when the session was cleared, so this event is dropped and no "invalid"
  // follows.
  tellRtcBackgroundEvent({ sessionId, type: 'heartbeatInvalid' });
  await settle();
  expect([told, phone.ended]).toEqual([['serving', 'idle'], 1]);
});
