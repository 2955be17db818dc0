import '@/tools/standin/startStandinForApp';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { advanceClock } from '@/platform/clock/clock.node';
import type { Fault } from '@/tools/standin/faults';
import { connectWallet } from '@/tools/standin/messaging/testing/connectWallet';
import { PIN, startIdentityWorld } from '@/tools/standin/messaging/testing/startIdentityWorld';
import type { IdentityAuthorization } from '../signing/identityAuthorization';
import { createDeviceAuthorization } from './deviceAuthorization';

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
beforeEach(async () => {
  world = await startIdentityWorld();
  await connectWallet(world.first);
  await refreshImCapabilities();
});
afterEach(() => world.standin.close());

/**
 * Takes the place of the dialog: it signs at once with the PIN of the first account.
 */
const authenticate: IdentityAuthorization['authenticate'] = (sign, expectedAddress = '') =>
  sign({
    accountId: world.first.account.id,
    walletId: world.first.wallet.id,
    expectedAddress,
    authentication: { kind: 'pin', credential: PIN },
    // Never throws, as the identity doesn't change during a test.
    requireCurrent: () => undefined,
  });

const VERIFY = '*/device/verify';
const STATUS = '*/security/device';

test.each<[string, Fault[]]>([
  ['nothing is lost', []],
  ['the answer is lost', [{ path: VERIFY, loseAnswer: true }]],
  ['the question for it is lost', [{ path: '*/device/challenge', status: 0 }]],
  ['the request is lost', [{ path: VERIFY, status: 0 }]],
  [
    'the connection breaks',
    [
      { path: VERIFY, status: 0 },
      { path: STATUS, status: 0 },
    ],
  ],
  [
    'it breaks after the service has acted',
    [
      { path: VERIFY, loseAnswer: true },
      { path: STATUS, status: 0 },
    ],
  ],
])('a phone is enrolled, at the latest with the second try, when %s', async (_, faults) => {
  const { load, verify, store } = createDeviceAuthorization(() => true);
  // The faults are added after this read, since verify needs a held and fresh status to start at
  // all.
  await load();
  // Each fault hits one request only, so the second try gets through.
  for (const fault of faults) world.standin.faults.add({ ...fault, times: 1 });
  await verify(authenticate);
  expect(store.getState().busy).toBe(false);
  // Exactly ARRIVAL_MS, the shortest wait after which a read that still says
  // 'verification_required' ends the doubt.
  advanceClock(15_000);
  await load();
  expect(store.getState()).toMatchObject({ doubtfulSince: null, error: null });
  // Where only the answer was lost, the phone is enrolled already and no second try is made.
  if (store.getState().held?.value.state !== 'trusted') await verify(authenticate);
  expect(store.getState().held?.value.state).toBe('trusted');
});

test('a cancelled question is no error', async () => {
  const { load, verify, store } = createDeviceAuthorization(() => true);
  await load();
  await verify(() => Promise.reject(new Error('NATIVE_IM_AUTH_CANCELLED')));
  expect(store.getState()).toMatchObject({ busy: false, error: null, doubtfulSince: null });
});
