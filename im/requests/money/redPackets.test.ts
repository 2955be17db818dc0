import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { imRequest } from '../imRequest';
import { type RedPacketApi, redPacketApi } from './redPackets';

// Jest hoists this call above the imports, so the modules they load already see the replaced
// switch. The module's other exports stay real.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let api: RedPacketApi;
/**
 * Does nothing by default, so the identity counts as current until a test makes it throw.
 */
const requireCurrent = jest.fn();
beforeAll(async () => {
  world = await startEngineWorld();
  // The api must be made for the user who is signed in to this world; the last test shows that
  // another id is refused.
  api = redPacketApi({ userId: world.person.socialUid, requireCurrent });
});
afterAll(() => world.end());
// Keeps an altered reply from answering the next case.
afterEach(() => world.faults.clear());

type Answer = Record<string, unknown>;
/**
 * Lays the changes over a sound reply, so each case differs from it in the named fields alone. A
 * change to undefined hides the sound value.
 */
const changed = (changes: Answer) => (data: Answer) => ({ ...data, ...changes });
const first = (data: Answer, list: string) => (data[list] as Answer[])[0];

// Method, what is wrong, path, and how the sound reply is altered. The methods are called without
// arguments, so only those that need none fit in here.
test.each<[keyof RedPacketApi, string, string, (data: Answer) => Answer]>([
  ['getConfig', 'lives longer', 'red-packets/config', changed({ expiresInSeconds: 3600 })],
  ['getConfig', 'splits in another way', 'red-packets/config', changed({ randomMaxMultiplier: 3 })],
  ['getConfig', 'has no name', 'red-packets/config', changed({ environment: '' })],
  [
    'getConfig',
    'has one asset',
    'red-packets/config',
    (data) => ({ ...data, assets: [first(data, 'assets')] }),
  ],
  ['getWallet', 'pays out', 'wallet', changed({ withdrawalEnabled: true })],
  ['getWallet', 'pays out without a word', 'wallet', changed({ withdrawalEnabled: undefined })],
  [
    'getWallet',
    'has one balance',
    'wallet',
    (data) => ({ ...data, balances: [first(data, 'balances')] }),
  ],
  ['getDepositConfig', 'has no address', 'wallet/deposits/config', changed({ custodyAddress: '' })],
  ['getDepositConfig', 'lives elsewhere', 'wallet/deposits/config', changed({ network: 'ETH' })],
])('%s refuses a service that %s', async (name, _case, path, change) => {
  const call = api[name] as () => Promise<unknown>;
  // Has to be read before the fault is added, since the fault takes over the same path.
  const data = (await imRequest(`wallet-app/v1/im/${path}`)) as Answer;
  // The unaltered reply passes, so the refusal below is due to the change.
  expect(await call()).toMatchObject({ chainId: 56 });
  world.faults.add({
    path: `*/im/${path}`,
    status: 200,
    body: { success: true, data: change(data) },
  });
  // Matches part of the message, so the wallet's error and the packet's both fit.
  await expect(call()).rejects.toThrow('INVALID_RESPONSE');
});

const ACTIVITY = {
  id: 5,
  asset: 'USDT',
  kind: 'deposit',
  amount: '1',
  createdAt: '2026-03-02T10:00:00Z',
  availableChange: '-1',
  lockedChange: '0',
};

// The two long ids lie on either side of 2^63 - 1: the limit itself passes, one more fails.
test.each<[string, Answer, boolean]>([
  ['as it is', {}, true],
  ['with the greatest id', { id: '9223372036854775807' }, true],
  ['with a greater one', { id: '9223372036854775808' }, false],
  ['with a plus', { availableChange: '+1' }, false],
  ['of an unknown business', { businessType: 'loan' }, false],
  ['of a top-up without its order', { businessType: 'shop_topup' }, false],
])('an activity %s', async (_case, changes, isSound) => {
  const data = { activities: [{ ...ACTIVITY, ...changes }], hasMore: false };
  world.faults.add({ path: '*/wallet/activities', status: 200, body: { success: true, data } });
  const page = api.listActivities();
  // The id is sent as the number 5 and has to come back as the text "5".
  if (isSound) expect((await page).activities).toMatchObject([{ id: String(changes.id ?? 5) }]);
  else await expect(page).rejects.toThrow('SOCIAL_WALLET_INVALID_RESPONSE');
});

/** All that the service tells of a packet whose chat can't be read any more. */
const RECEIPT = {
  scopeRestricted: true,
  id: 'p1',
  asset: 'USDT',
  unit: '0.01',
  status: 'active',
  createdAt: '2026-03-02T10:00:00Z',
  expiresAt: '2026-03-03T10:00:00Z',
  isSender: true,
  canCancel: true,
  canClaim: false,
  claims: [],
  ...{ requestId: '', conversationType: '', targetId: '', mode: '', claimPolicy: '', blessing: '' },
  senderSocialAccountId: 0,
  remainingCount: 0,
  ...{ amount: '5', remainingAmount: '5', refundedAmount: '0', count: 2 },
};
const CLAIM = { socialAccountId: 1, amount: '1', createdAt: '2026-03-02T10:00:00Z' };
/**
 * What somebody other than the sender is told: no totals and no right to cancel. Without a claim
 * of their own even this is refused.
 */
const RECEIVED = {
  ...{ isSender: false, canCancel: false },
  ...{ amount: '', remainingAmount: '', refundedAmount: '', count: 0 },
};

// The expired case leaves `canCancel` true from the base receipt, and that contradiction makes it
// fail.
test.each<[string, Answer, boolean]>([
  ['its sender', {}, true],
  ['its sender, who can’t cancel it any more', { status: 'expired' }, false],
  ['who took a share', { ...RECEIVED, myClaim: CLAIM }, true],
  ['who took none', RECEIVED, false],
  ['who took a share, with its greeting', { ...RECEIVED, myClaim: CLAIM, blessing: 'Hi' }, false],
])('the receipt of a packet for %s', async (_case, changes, isSound) => {
  const data = { ...RECEIPT, ...changes };
  world.faults.add({ path: '*/red-packets/p1', status: 200, body: { success: true, data } });
  // The service sends `requestId` among the withheld fields; the parsed receipt must not have it
  // at all.
  if (isSound) expect(await api.getDetail('p1')).not.toHaveProperty('requestId');
  else await expect(api.getDetail('p1')).rejects.toThrow('RED_PACKET_INVALID_RESPONSE');
});

test('refusals keep their code and status, and an answer for somebody who has gone is dropped', async () => {
  await expect(api.getRequest('none')).rejects.toMatchObject({
    code: 'RED_PACKET_NOT_FOUND',
    status: 404,
  });
  const error = { code: 1, message: 'Out of order' };
  // Limited to one use, so the wallet call further down gets a normal answer again.
  world.faults.add({ path: '*/wallet', status: 500, body: { success: false, error }, times: 1 });
  await expect(api.getWallet()).rejects.toMatchObject({
    code: 'RED_PACKET_REQUEST_FAILED',
    status: 500,
  });
  // Starts while the guard still passes. The guard begins to throw only afterwards, so the answer
  // is dropped although the request was allowed to start.
  const wallet = api.getWallet();
  requireCurrent.mockImplementation(() => {
    throw new Error('GONE');
  });
  await expect(wallet).rejects.toThrow('GONE');
  // Without this reset the next call could fail with GONE instead of the stale identity it is
  // meant to show.
  requireCurrent.mockReset();
  const stranger = redPacketApi({ userId: 'other', requireCurrent });
  await expect(stranger.getWallet()).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
});
