/*
 * Checks how lists from the order services are validated, how a stuck transaction is matched to a
 * box order or a deposit, and where a signed replacement is registered. A fake HTTP handler
 * answers for both services. The stuck transaction has a hash of 64 times "c" and nonce 9, which
 * the lists in the tables match or miss on purpose. Failures are turned into their codes, so that
 * a row can expect either a boolean or an error.
 */
import { type Hex, keccak256 } from 'viem';
import { success } from '@/api/wallet-core/testing/backend';
import { Network } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { fetchPendingFundingHashes, fetchPendingGiftHashes } from './paidOrders';
import {
  registerRecoveryPayment,
  resolveFundingRecoveryTracking,
  resolveGiftRecoveryTracking,
} from './paidOrderTracking';
import { type PendingEvmTransaction, parsePending } from './pendingTransaction';
import type { EvmRecoveryRecord } from './recoveryRecord';
import type { EvmRecoveryScope } from './recoveryScope';
import { FUNDING, paymentOf } from './testing/stuckPayments';

const hashOf = (digit: string): Hex => `0x${digit.repeat(64)}`;
const requireCurrent = () => {};
const paidOrderScope = { ...FUNDING, address: SENDER.address, requireCurrent };
const signedOut: EvmRecoveryScope = {
  walletId: 'wallet',
  accountId: 'account',
  address: SENDER.address,
  network: Network.BSC,
  requireCurrent,
};
const signedIn = { ...signedOut, funding: FUNDING };

/**
 * Carries both orderNo and transferNo, so the same entry serves the box list and the deposit list.
 * The chain is a string and the hash is in upper case, which the parsed result must turn into 56
 * and lower case.
 */
const item = {
  orderNo: 'order',
  transferNo: 'transfer',
  txHash: hashOf('A'),
  chainId: '56',
  walletAddress: SENDER.address.toLowerCase(),
};
const replacement = {
  ...item,
  txHash: hashOf('b'),
  originalTxHash: hashOf('a'),
  action: 'cancel',
  nonce: '3',
  status: 'waiting',
};

/**
 * The change is spread last and so overrides any field; 0x9 parses to nonce 9.
 */
const stuckWith = (change: object): PendingEvmTransaction =>
  parsePending(
    {
      hash: hashOf('c'),
      nonce: '0x9',
      gas: '0x5208',
      gasPrice: '0x1',
      value: '0x1',
      input: '0x',
      to: RECIPIENT,
      from: SENDER.address,
      ...change,
    },
    56,
    SENDER.address,
  );
/**
 * Nothing paid to oneself, with the default input 0x: the shape that a cancel has, whatever it
 * cancelled.
 */
const SELF_CANCEL = { to: SENDER.address, value: '0x0' };

/**
 * An undefined in the list overrides its default, which is how a row takes hasMore away.
 */
const answerWith = (list: object) =>
  setHttpHandler(() => success({ items: [], replacements: [], hasMore: false, ...list }));

beforeEach(resetHttp);

// The second item belongs to another address and is left out without failing the list.
test("a service's list holds the payments of this address", async () => {
  answerWith({ items: [item, { ...item, walletAddress: RECIPIENT }], replacements: [replacement] });
  const known = { txHash: hashOf('a'), chainId: 56, walletAddress: SENDER.address };
  expect(await fetchPendingGiftHashes(paidOrderScope)).toEqual({
    items: [{ ...known, orderNo: 'order' }],
    replacements: [
      {
        ...known,
        orderNo: 'order',
        txHash: hashOf('b'),
        originalTxHash: hashOf('a'),
        action: 'cancel',
        nonce: 3,
        status: 'waiting',
      },
    ],
    hasMore: false,
  });
  expect((await fetchPendingFundingHashes(paidOrderScope)).items).toEqual([
    { ...known, transferNo: 'transfer' },
  ]);
});

// One bad entry fails the whole list instead of being skipped, since a lost entry could make a
// tracked payment look untracked.
test.each<[string, object]>([
  ['an order without a number', { items: [{ ...item, orderNo: '' }] }],
  ['chain 0', { items: [{ ...item, chainId: 0 }] }],
  ['a short hash', { items: [{ ...item, txHash: '0xab' }] }],
  ['51 payments', { items: Array(51).fill(item) }],
  ['an unknown action', { replacements: [{ ...replacement, action: 'delay' }] }],
  ['half a nonce', { replacements: [{ ...replacement, nonce: '1.5' }] }],
  ['no end', { hasMore: undefined }],
])('a list with %s is refused whole', async (_name, list) => {
  answerWith(list);
  await expect(fetchPendingGiftHashes(paidOrderScope)).rejects.toThrow(
    'RECOVERY_GIFT_RESPONSE_INVALID',
  );
});

// An empty token and user 0 both count as no login, and no request may go out.
test('no list is asked for without a login', async () => {
  for (const change of [{ accessToken: '' }, { userId: 0 }]) {
    await expect(fetchPendingGiftHashes({ ...paidOrderScope, ...change })).rejects.toThrow(
      'RECOVERY_FUNDING_LOGIN_REQUIRED',
    );
  }
  expect(httpRequests).toEqual([]);
});

const LOGIN = 'RECOVERY_FUNDING_LOGIN_REQUIRED';
const listed = { items: [{ ...item, txHash: hashOf('c') }] };
const replaced = { replacements: [{ ...replacement, nonce: 9 }] };
const otherChain = { items: [{ ...item, txHash: hashOf('c'), chainId: 1 }] };

/** The promise's result, or the code that it fails with. */
const settle = (work: Promise<boolean>) => work.catch((error: Error) => error.message);

// The columns after the name are scope, service's list, change to the stuck transaction, local
// mark and result. A deposit gives false even though its hash is listed, since an input that names
// another product settles the matter before the list is fetched. An incomplete list without a
// match is an error, not false.
test.each<[string, EvmRecoveryScope, object, object, boolean, boolean | string]>([
  ['names itself one', signedIn, {}, { input: paymentOf(8) }, false, true],
  ['names itself one, without a login', signedOut, {}, { input: paymentOf(8) }, false, LOGIN],
  ['replaced one', signedOut, {}, {}, true, LOGIN],
  ['pays a deposit', signedIn, listed, { input: paymentOf(9) }, false, false],
  ['is listed', signedIn, listed, {}, false, true],
  ['has the nonce of a replacement', signedIn, replaced, {}, false, true],
  ['is listed for another chain', signedIn, otherChain, {}, false, false],
  [
    'may be further down',
    signedIn,
    { hasMore: true },
    {},
    false,
    'RECOVERY_GIFT_RESPONSE_INCOMPLETE',
  ],
])('a box payment: %s', async (_name, scope, list, change, isTrackedLocally, expected) => {
  answerWith(list);
  const stuck = stuckWith(change);
  expect(await settle(resolveGiftRecoveryTracking(scope, stuck, isTrackedLocally))).toBe(expected);
});

const NO_MARKS = { fundingTracked: false, locallyUntracked: false };

// A local mark settles the answer, so hasMore doesn't matter in that row. In the last row the hash
// is listed under nonce 3 while the stuck one has 9; that is refused despite the mark, because the
// check comes first.
test.each<[string, EvmRecoveryScope, object, object, object, boolean | string]>([
  ['marked, without a login', signedOut, {}, {}, { fundingTracked: true }, LOGIN],
  ['a cancel, without a login', signedOut, {}, SELF_CANCEL, {}, LOGIN],
  ['a cancel of no deposit', signedOut, {}, SELF_CANCEL, { locallyUntracked: true }, false],
  ['a plain payment, without a login', signedOut, {}, {}, {}, false],
  ['marked', signedIn, { hasMore: true }, {}, { fundingTracked: true }, true],
  ['listed', signedIn, listed, {}, {}, true],
  [
    'may be further down',
    signedIn,
    { hasMore: true },
    {},
    {},
    'RECOVERY_FUNDING_RESPONSE_INCOMPLETE',
  ],
  [
    'listed under another nonce',
    signedIn,
    { replacements: [{ ...replacement, txHash: hashOf('c') }] },
    {},
    { fundingTracked: true },
    'RECOVERY_FUNDING_RESPONSE_INVALID',
  ],
])('a deposit: %s', async (_name, scope, list, change, marks, expected) => {
  answerWith(list);
  const work = resolveFundingRecoveryTracking(scope, stuckWith(change), { ...NO_MARKS, ...marks });
  expect(await settle(work)).toBe(expected);
});

// The input paymentOf(8) is a box order's, 9 a deposit's and 10 a card's. A cancelled deposit no
// longer shows what it paid, so the fundingTracked mark decides. A null path means that no request
// may be sent; the row with the wrong hash still names a path, as the mismatch shows in the
// service's answer.
test.each<[string, object, object, string | null, boolean | string]>([
  ['a box order', { input: paymentOf(8) }, {}, '/box/orders/replacements', true],
  ['a deposit', { input: paymentOf(9) }, {}, '/usdt-funding/replacements', true],
  [
    'a cancelled deposit',
    SELF_CANCEL,
    { fundingTracked: true },
    '/usdt-funding/replacements',
    true,
  ],
  ['nothing', {}, {}, null, false],
  ['a card', { input: paymentOf(10) }, {}, null, false],
  [
    'a faster card payment',
    { input: paymentOf(10) },
    { action: 'accelerate' },
    null,
    'RECOVERY_PAYMENT_UNSUPPORTED',
  ],
  [
    'a box order, answered with another hash',
    { input: paymentOf(8) },
    { txHash: hashOf('d') },
    '/box/orders/replacements',
    'RECOVERY_GIFT_HASH_MISMATCH',
  ],
])(
  'the replacement that pays %s is registered where it belongs',
  async (_name, change, marks, path, expected) => {
    const original = stuckWith(change);
    // The marks come last so that a row can change the action, a tracked flag or the hash.
    const record: EvmRecoveryRecord = {
      version: 1,
      stage: 'signed',
      rawTransaction: '0x1234',
      fundingTracked: false,
      giftTracked: false,
      txHash: keccak256('0x1234'),
      original,
      originalTxHash: original.hash,
      nonce: original.nonce,
      action: 'cancel',
      ...marks,
    };
    setHttpHandler(() => success({ txHash: keccak256('0x1234'), orderNo: '1', transferNo: '1' }));
    expect(await settle(registerRecoveryPayment(signedIn, record))).toBe(expected);
    expect(httpRequests.map(({ url }) => url)).toEqual(path ? [expect.stringContaining(path)] : []);
  },
);
