/*
 * Opens the history with unfinished payments in the database and checks how they are settled
 * against simulated Tron, Pi and EVM chains. The remote page is empty throughout, so the rows that
 * come back are this device's own. On Tron and Pi the outcome is in the rows returned; a sped-up
 * payment is settled in the background and shows its new hash at the next opening, after the list
 * was invalidated.
 */
import { Network, NetworkId, TxStatus } from '@/config/network';
import { subscribeTxListInvalidation } from '@/payments/sent/txListInvalidation';
import { fetchByTxHash, insertTx } from '@/payments/sent/txRecords';
import { clock } from '@/platform/clock/clock';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { SENDER } from '@/wallet/evm/testing/testChain';
import { accountRow } from '@/wallet/session/testing/rows';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import {
  PIN,
  replaceAlone,
  startStuckPayments,
} from '@/wallet/stuck-payments/testing/stuckPayments';
import { createHorizonServer } from '../../../tools/standin/services/horizon/createHorizonServer';
import { answerFetch } from '../../../tools/standin/services/tron/answerFetch';
import { createTronNode } from '../../../tools/standin/services/tron/createTronNode';
import { mergeLocalTxsIntoFirstPage } from './localRecords';

const MINUTE = 60;
const DAY = 24 * 60 * MINUTE;

const account = accountRow('w', 'a', { address: SENDER.address });

async function record(
  network: Network,
  sent: { tx_hash: string; created_at: number; status?: TxStatus; nonce?: number },
): Promise<void> {
  // The nonce is kept in ext, the other fields are columns of the row.
  const { nonce, ...row } = sent;
  await insertTx({
    ...row,
    wallet_id: account.wallet_id,
    wallet_account_id: account.id,
    network,
    from_address: account.address,
    to_address: null,
    value: '1',
    fee: '0',
    block_timestamp: 0,
    ext: { source: 'local_transfer', type: 'token_transfer', nonce },
  });
}

/**
 * Records count in seconds, the clock in milliseconds.
 */
const secondsAgo = (seconds: number) => Math.floor(clock.now() / 1000) - seconds;

async function openHistory(network: Network) {
  // Has to be page 1, as the merge returns later pages untouched.
  const page = { items: [], page: 1, hasMore: false };
  return (await mergeLocalTxsIntoFirstPage(account, network, page)).items;
}

describe('a payment that was never made', () => {
  const { PENDING, TIMEOUT, FAILED } = TxStatus;

  beforeEach(async () => {
    resetHttp();
    await resetDatabase();
  });

  // Each network is tried with another open status, since a payment that timed out is as undecided
  // as a pending one.
  test.each([
    [Network.TRON, createTronNode({ chainId: NetworkId.TRON }).handle, PENDING],
    [Network.PI, createHorizonServer({ networkPassphrase: 'Pi Network' }).handle, TIMEOUT],
  ])('has failed once no block can take it any more: %s', async (network, handle, open) => {
    setHttpHandler(answerFetch(handle));
    // After one minute a block may still take the payment, after ten minutes none can, and after
    // more than a day its absence proves nothing; just the middle one fails.
    const ages = [MINUTE, 10 * MINUTE, DAY + MINUTE];
    for (const [index, age] of ages.entries()) {
      const sent = { tx_hash: `${index}`.repeat(64), created_at: secondsAgo(age) };
      await record(network, { ...sent, status: open });
    }
    // The last one may have been made: a node forgets.
    const statuses = [open, FAILED, open];
    expect((await openHistory(network)).map(({ status }) => status)).toEqual(statuses);
    // The hash of ones belongs to the payment of ten minutes ago, whose failure must be stored as
    // well as shown.
    expect((await fetchByTxHash('1'.repeat(64)))?.status).toBe(FAILED);
  });

  test('stays open while the chain stands still', async () => {
    const node = createTronNode({ chainId: NetworkId.TRON });
    // The node's chain is as far behind as the payment is old, so a coming block could still take
    // it; going by the device's clock alone would call it failed.
    node.faults.behindMs = 10 * MINUTE * 1000;
    setHttpHandler(answerFetch(node.handle));
    await record(Network.TRON, {
      tx_hash: '1'.repeat(64),
      created_at: secondsAgo(10 * MINUTE),
    });
    expect(await openHistory(Network.TRON)).toMatchObject([{ status: PENDING }]);
  });
});

test('a payment that was sped up ends under its new hash, though the app was closed meanwhile', async () => {
  const { scope, pay, mine } = await startStuckPayments();
  // The scenario brings its own wallet, and the helpers above read this shared account, so it is
  // changed in place.
  Object.assign(account, { wallet_id: scope.walletId, id: scope.accountId });
  const stuck = await pay();
  // The nonce is what a payment and its replacement have in common, so the record needs it to be
  // found under the new hash.
  await record(scope.network, { tx_hash: stuck, created_at: secondsAgo(MINUTE), nonce: 0 });
  const quote = await quoteEvmRecovery(scope, stuck, 'accelerate');
  const faster = await replaceAlone({ scope, quote, authentication: PIN });
  await mine();

  // Subscribed before the history opens, because settling runs unawaited and its signal could
  // otherwise come before anyone listens.
  const reloaded = new Promise<void>((resolve) => {
    subscribeTxListInvalidation(() => resolve());
  });
  // The first opening doesn't wait for the settling and still shows the old hash.
  expect(await openHistory(scope.network)).toMatchObject([{ tx_hash: stuck }]);
  await reloaded;
  expect(await openHistory(scope.network)).toMatchObject([
    { tx_hash: faster.txHash, status: TxStatus.SUCCESS },
  ]);
});
