/*
 * Runs the gathering of candidate hashes against a simulated chain, real local rows and scripted
 * service answers. Each test plants hashes in several sources and checks which survive, in what
 * order, and which reasons mark the result as incomplete. Small numbers stand for hashes, so the
 * expected lists can be read at a glance.
 */
import type { Hex } from 'viem';
import { success } from '@/api/wallet-core/testing/backend';
import { insertTx } from '@/payments/sent/txRecords';
import { httpRequests, setHttpHandler } from '@/platform/http/http.node';
import { noteSentTransaction } from '@/wallet/evm/sentTransactions';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { keepPaymentNonce } from '@/wallet/order-payments/paymentNonces';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import {
  FUNDING,
  type StuckPayments,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { loadPendingCandidateHashes } from './loadPendingCandidateHashes';

/**
 * Pads with zeros to 64 digits, so 5 ends in 5 after 63 zeros. Decimal digits have no upper case,
 * so the results can be compared directly.
 */
const hashOf = (number: number): Hex => `0x${String(number).padStart(64, '0')}`;

let world: StuckPayments;
let scope: EvmRecoveryScope;

beforeEach(async () => {
  world = await startStuckPayments();
  scope = { ...world.scope, funding: FUNDING };
});

/**
 * Row 1 is the newest, since `created_at` falls as the number grows. Without a nonce the row gets
 * an empty `ext`, and only another source can then tell that it is closed.
 */
const addRow = (number: number, nonce?: number) =>
  insertTx({
    wallet_id: scope.walletId,
    wallet_account_id: scope.accountId,
    tx_hash: hashOf(number),
    network: scope.network,
    from_address: SENDER.address,
    to_address: RECIPIENT,
    value: '1',
    fee: '0',
    block_timestamp: 0,
    created_at: 1000 - number,
    ext: nonce === undefined ? {} : { nonce },
  });

/**
 * `change` is spread last, so it can override the chain or add the fields of a replacement.
 */
const order = (number: number, change: object = {}) => ({
  orderNo: 'o',
  transferNo: 't',
  txHash: hashOf(number),
  chainId: 56,
  walletAddress: SENDER.address,
  ...change,
});

const replacement = (number: number, nonce: number, originalTxHash: Hex) =>
  order(number, { originalTxHash, action: 'cancel', nonce, status: '' });

/** The deposits' service answers so; the boxes' has nothing. */
const answerFunding = (answer: () => Response | Promise<Response>) =>
  setHttpHandler((url, init) =>
    url.includes('/usdt-funding/pending') ? answer() : world.handle(url, init),
  );

test('services come before local rows, other chains don’t count, and nothing is named twice', async () => {
  const sent = { hash: await world.pay(), nonce: 0 };
  // Makes the payment one that was sent from here, so that the node's part of the result can name
  // it.
  noteSentTransaction({ chainId: 56, address: SENDER.address }, sent);
  await addRow(1);
  await addRow(2);
  answerFunding(() =>
    success({
      items: [order(2), order(3, { chainId: 1 })],
      replacements: [replacement(4, 0, hashOf(2)), replacement(5, 0, hashOf(4))],
      hasMore: false,
    }),
  );
  // Replacements come first, the last listed leading: 5, then 4. Order 2 follows, while 3 is
  // dropped for its chain. Then comes the sent payment, and of the local rows only 1 is new,
  // because 2 was already named.
  expect(await loadPendingCandidateHashes(scope)).toMatchObject({
    hashes: [hashOf(5), hashOf(4), hashOf(2), sent.hash, hashOf(1)],
    incompleteReasons: [],
  });
});

test('what belongs to a used nonce is left out, whoever names it', async () => {
  await world.pay();
  await world.mine();
  // All 101 rows lie below the account's count of 1. They would break the limit of 100 if closed
  // rows were counted.
  for (let number = 1; number <= 101; number += 1) await addRow(number, 0);
  // Equal to the count, so this nonce is still free and the row stays open.
  await addRow(102, 1);
  // Has no nonce of its own; the service's replacement 104 names it as the original at nonce 0,
  // which closes it.
  await addRow(103);
  // Signed here and never sent: no node knows it.
  keepPaymentNonce(hashOf(105), 0);
  answerFunding(() =>
    success({
      items: [order(103), order(105)],
      replacements: [replacement(104, 0, hashOf(103))],
      hasMore: false,
    }),
  );
  expect(await loadPendingCandidateHashes(scope)).toMatchObject({
    hashes: [hashOf(102)],
    incomplete: false,
  });
});

test('more than 100 open payments are too many to be sure of', async () => {
  // One row above the limit, none with a nonce, so nothing can be ruled out.
  for (let number = 1; number <= 101; number += 1) await addRow(number);
  const { hashes, incompleteReasons } = await loadPendingCandidateHashes(scope);
  expect(hashes).toHaveLength(100);
  expect(incompleteReasons).toEqual(['candidate-limit', 'local-limit']);
});

const refuse = (status: number) => () => new Response('', { status });

// Each case gives the expected failure kind, the number of requests and the answer. Failures that
// may pass are asked twice, the others once.
test.each<[string, number, () => Response | Promise<Response>]>([
  ['network', 2, () => Promise.reject(new Error('offline'))],
  ['service-unavailable', 2, refuse(503)],
  ['auth', 1, refuse(401)],
  ['auth', 1, refuse(403)],
  ['service', 1, refuse(400)],
  ['invalid-response', 1, () => success({ items: [] })],
])('a service that fails (%s) is asked %i times and reported', async (kind, times, answer) => {
  // This row has to come through although the service fails.
  await addRow(1);
  answerFunding(answer);
  expect(await loadPendingCandidateHashes(scope)).toMatchObject({
    hashes: [hashOf(1)],
    incompleteReasons: ['funding-read'],
    remoteFailures: { funding: kind },
  });
  expect(httpRequests.filter(({ url }) => url.includes('/usdt-funding/'))).toHaveLength(times);
});
