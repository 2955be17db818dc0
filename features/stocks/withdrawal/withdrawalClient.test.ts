/*
 * Runs the withdrawal client against a simulated service to show that no money is paid twice and
 * that no payment is forgotten. The service signs for a plan, records each payment in `paid` and
 * answers queries from that list, while `trouble` chooses where a creation goes wrong. The tests
 * open a new client for each step, so that what one attempt leaves in the secure store is what the
 * next one finds. They then compare the pending marker with `paid`, which is the truth about the
 * money.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { type Call, refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { productionEnvConfig } from '@/config/environmentRecords';
import { secureStore } from '@/platform/secure-store/secureStore';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import { openPelvastraWithdrawalClient } from './openPelvastraWithdrawalClient';
import type { WithdrawalTerms } from './withdrawalRecords';

const ROOT = '/wallet-app/v1/pelvastra/withdrawals';
const WALLET = { id: '9', address: `0x${'ab'.repeat(20)}`, externalUid: '77' };
const LIFETIME = 120_000;
const backend = startBackend();

/** A stock service that pays each request it gets, and what may befall it. */
let paid: string[];
/**
 * With "answer lost" the payment is made and the caller still sees a failure; "never arrives"
 * looks the same to the caller, but nothing is paid.
 */
let trouble: 'none' | 'answer lost' | 'never arrives' | 'refused';

const readBody = ({ body }: Call) => JSON.parse(body) as Record<string, string>;
/**
 * A submitted order with withdraw status 5 counts as complete. The status is text here because
 * `readWithdrawalOrder` refuses a number.
 */
const orderOf = (partnerRequestNo = '') => ({
  partnerRequestNo,
  status: 'SUBMITTED',
  operationNo: 'OP1',
  withdrawStatus: '5',
});

beforeEach(() => {
  resetSecureStore();
  paid = [];
  trouble = 'none';
  backend.on(`${ROOT}/challenge`, async (call) => {
    const { partnerRequestNo = '', userCode, source, assetId, blockchain, amount } = readBody(call);
    const { accountId, deviceId, sessionId } = await ensureWalletCoreSessionScope();
    const { address, externalUid, id: addressId } = WALLET;
    const terms = { userCode, partnerRequestNo, source, assetId, blockchain, amount };
    // The keys must stand in the same order as in the client's own plan: the target holds the
    // digest of their JSON text, and another order would give another message.
    const plan = { externalUid, ...terms, toAddress: address };
    const expiresAt = new Date(Date.now() + LIFETIME).toISOString();
    const challengeId = 'c'.repeat(64);
    const message = ownershipMessage(
      OWNERSHIP_TITLES.stocks,
      { accountId, deviceId, sessionId, addressId, address } as never,
      {
        operation: 'pelvastra-withdrawal-create',
        target: `pelvastra:${sha256Hex(partnerRequestNo)}:${sha256Hex(JSON.stringify(plan))}`,
        expiresAt,
        challengeId,
      },
    );
    return success({ challengeId, expiresAt, message, plan });
  });
  backend.on(`${ROOT}/create`, (call) => {
    const { partnerRequestNo = '' } = readBody(call);
    // The order of these lines decides what was paid: the first two troubles strike before the
    // payment is recorded, the lost answer after it.
    if (trouble === 'refused') return refusal(40001);
    if (trouble === 'never arrives') throw new TypeError('Network request failed');
    paid.push(partnerRequestNo);
    if (trouble === 'answer lost') throw new TypeError('Network request failed');
    return success(orderOf(partnerRequestNo));
  });
  backend.on(`${ROOT}/query`, (call) => {
    const { partnerRequestNo = '' } = readBody(call);
    // Only paid requests are known, so a query for one that was refused or never arrived is itself
    // refused.
    const isKnown = paid.includes(partnerRequestNo);
    return isKnown
      ? success(orderOf(partnerRequestNo))
      : refusal(WalletCoreErrorCode.DataUndefined);
  });
});

afterEach(() => jest.restoreAllMocks());

/** As the app does when the sheet opens, also after it had ended. */
async function openClient(requireCurrent = () => {}) {
  await ensureWalletCoreSessionScope();
  const baseUrl = productionEnvConfig.zantAppApiBaseUrl;
  return openPelvastraWithdrawalClient({ baseUrl, wallet: WALLET, requireCurrent });
}

const termsOf = (partnerRequestNo: string): WithdrawalTerms => ({
  source: 'FUNDING',
  destinationAddressId: WALLET.id,
  partnerRequestNo,
  userCode: 'u1',
  amount: '5',
  assetId: 'USDT',
  blockchain: 'BSC',
});

/**
 * The whole path of one withdrawal with a client of its own. `requireSigningScope` lets a test
 * break it off at a chosen check.
 */
async function withdraw(requestNo: string, requireSigningScope = () => {}) {
  const client = await openClient();
  const { create } = await client.prepare(termsOf(requestNo), requireSigningScope);
  return create('0x12');
}

// The second attempt must fail before it pays; only after the first has been queried and cleared
// may it go through. The final list proves that each was paid once.
test('a lost answer pays once: the next withdrawal waits until the first is known', async () => {
  trouble = 'answer lost';
  await expect(withdraw('first')).rejects.toThrow();
  trouble = 'none';
  await expect(withdraw('second')).rejects.toThrow('PELVASTRA_WITHDRAWAL_QUERY_REQUIRED');

  const client = await openClient();
  expect((await client.pending())?.terms.partnerRequestNo).toBe('first');
  await client.clearTerminal(await client.query('first'));
  await withdraw('second');
  expect(paid).toEqual(['first', 'second']);
});

test.each(['never arrives', 'refused'] as const)(
  'a request that %s holds others up only as long as the service could still take it',
  async (what) => {
    trouble = what;
    await expect(withdraw('first')).rejects.toThrow();
    trouble = 'none';
    const client = await openClient();
    await expect(client.query('first')).rejects.toThrow();
    expect(await client.pending()).not.toBeNull();

    // One millisecond beyond the challenge's lifetime the same failed query ends the wait: before
    // it the marker stays, after it the marker is gone. The real clock must be back before the
    // second withdrawal, whose challenge needs a fresh expiry.
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + LIFETIME + 1);
    await expect(client.query('first')).rejects.toThrow();
    expect(await client.pending()).toBeNull();
    jest.restoreAllMocks();
    await withdraw('second');
    expect(paid).toEqual(['second']);
  },
);

test('a withdrawal that was paid is told though the storage has filled up since', async () => {
  // The real `set` is kept for use until the payment. Writes before it succeed, writes after it
  // fail, and the order must still reach the caller.
  const { set } = secureStore;
  jest.spyOn(secureStore, 'set').mockImplementation(async (...item) => {
    if (paid.length > 0) throw new Error('Full');
    await set(...item);
  });
  expect(await withdraw('first')).toMatchObject({ partnerRequestNo: 'first' });
});

// Both start before either has finished, so which one wins is left open: the sorted statuses and
// the single payment are what counts.
test('two presses make one payment', async () => {
  const presses = await Promise.allSettled([withdraw('first'), withdraw('second')]);
  expect(presses.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  expect(paid).toHaveLength(1);
});

test('whenever the sheet goes, what was paid is marked, and nothing else is', async () => {
  let isDone = false;
  // Each round lets one more check pass before the sheet counts as gone, so the withdrawal is
  // broken off at each check in turn. The loop ends with the first round that gets through. Store
  // and payments are emptied each time, or a marker from the round before would blur the result.
  for (let allowed = 0; !isDone; allowed += 1) {
    resetSecureStore();
    paid = [];
    let checks = 0;
    const requireSheet = () => {
      checks += 1;
      if (checks > allowed) throw new Error('LEFT');
    };
    isDone = await withdraw('first', requireSheet).then(
      () => true,
      () => false,
    );
    const isMarked = (await (await openClient()).pending()) !== null;
    // `allowed` stands on both sides only so that a failure tells which round it was.
    expect({ allowed, isMarked }).toEqual({ allowed, isMarked: paid.length === 1 });
  }
  expect(paid).toEqual(['first']);
});
