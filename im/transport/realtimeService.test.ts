import '@/tools/standin/startStandinForApp';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { advanceClock } from '@/platform/clock/clock.node';
import type { Standin } from '@/tools/standin/startStandin';
import { startStandinForApp } from '@/tools/standin/startStandinForApp';
import { getImBootstrap } from '../requests/bootstrap';
import { setImRequestIdentity } from '../requests/requestIdentity';
import type { ImTransportGrant } from '../requests/transportGrant';
import { getTransportSession } from '../requests/transportRequests';
import { RealtimeSession } from './realtimeSession';

const MINUTE = 60_000;

let standin: Standin;
let grant: ImTransportGrant;
let texts: unknown[];
let statuses: string[];
const session = new RealtimeSession();

/**
 * `setImmediate` stays real, so one turn lets pending input and output of the event loop go ahead.
 */
const turn = () => new Promise((resolve) => setImmediate(resolve));
const isOnline = () => standin.messaging.realtime.isConnected(grant.userId);

/** Lets the network work on between the ticks of the faked clock. */
async function pass(milliseconds: number): Promise<void> {
  // 1200 ms pass as 500, 500 and 200. One big jump would fire timeouts before the server's answers
  // had a chance to arrive.
  for (let left = milliseconds; left > 0; left -= 500) {
    jest.advanceTimersByTime(Math.min(left, 500));
    for (let turns = 0; turns < 20; turns++) await turn();
  }
}

async function connect(): Promise<void> {
  texts = [];
  statuses = [];
  const connected = session.connect(
    grant,
    ({ content }) => texts.push(content.content),
    (status) => statuses.push(status),
  );
  // Both at once: awaiting `connected` alone could hang, as the faked timers move only inside
  // `pass`.
  await Promise.all([connected, pass(1000)]);
}

beforeAll(async () => {
  // These three stay real because promises and sockets depend on them; faked, `turn` would never
  // resolve.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  standin = await startStandinForApp();
  const scope = await ensureWalletCoreSessionScope();
  const { socialUid = null } = await getImBootstrap();
  // The identity has to be set before `beforeEach` asks for the first grant.
  setImRequestIdentity(socialUid, scope);
});
beforeEach(async () => {
  grant = await getTransportSession();
  await connect();
});
afterEach(() => session.disconnect());
afterAll(() => standin.close());

test.each<[string, () => unknown]>([
  ['has lost its network', () => standin.messaging.realtime.close()],
  [
    'meets a server in trouble',
    async () => {
      // Refusal comes before the close, so that the first attempt to return already meets it.
      standin.messaging.realtime.refuse();
      standin.messaging.realtime.close();
    },
  ],
  [
    'hears nothing any more',
    async () => {
      standin.messaging.realtime.fallSilent();
      await pass(MINUTE);
      standin.messaging.realtime.speak();
    },
  ],
  ['has lost its lease', () => standin.messaging.realtime.endLeases()],
  ['stays on for longer than a lease', () => pass(11 * MINUTE)],
  ['has a clock ten minutes fast', () => shiftClock(10 * MINUTE)],
  ['has a clock ten minutes slow', () => shiftClock(-10 * MINUTE)],
])('a phone that %s is soon connected again', async (_case, trouble) => {
  await trouble();
  await pass(MINUTE);
  expect(isOnline()).toBe(true);
  // An open socket isn't proof enough: the text has to arrive, and exactly once.
  standin.messaging.friend.write('Still there?');
  await pass(500);
  expect(texts).toEqual(['Still there?']);
});

/** Through a renewal of the lease, and back again. */
async function shiftClock(milliseconds: number): Promise<void> {
  advanceClock(milliseconds);
  // Six minutes outlast the longest lease that a grant may have, 330 s, so a renewal falls within
  // the shift.
  await pass(6 * MINUTE);
  advanceClock(-milliseconds);
  await pass(6 * MINUTE);
}

test('a message may come damaged or twice, and is confirmed', async () => {
  const { friend, realtime } = standin.messaging;
  realtime.garble();
  for (const text of ['damaged', 'whole']) friend.write(text);
  realtime.repeat();
  friend.write('twice');
  await pass(500);
  expect(texts).toEqual(['whole', 'twice', 'twice']);
  // The damaged message is confirmed too, though its text never reached the listener.
  expect(realtime.unconfirmed(grant.userId)).toBe(0);
});

test('who has signed in elsewhere stays away until asked to connect', async () => {
  standin.messaging.realtime.kick();
  await pass(5 * MINUTE);
  // Five minutes are far more than the retry budget's 60 s, so a session that still tried would be
  // back by now.
  expect([isOnline(), statuses.at(-1)]).toEqual([false, 'KICKED']);
  grant = await getTransportSession();
  await connect();
  expect(isOnline()).toBe(true);
});
