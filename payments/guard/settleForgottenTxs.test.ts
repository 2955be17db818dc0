/*
 * Runs settleForgottenTxs over four rows of one account: one payment that was really mined and
 * three invented hashes. The rows are two days old, so a loser is judged by the nonces of known
 * payments in the history, not by asking a node.
 */
import { TxStatus } from '@/config/network';
import { fetchByTxHash, insertTx } from '@/payments/sent/txRecords';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import { SENDER } from '@/wallet/evm/testing/testChain';
import { startStuckPayments } from '@/wallet/stuck-payments/testing/stuckPayments';
import { settleForgottenTxs } from './settleForgottenTxs';

const { PENDING, SUCCESS, FAILED } = TxStatus;
/**
 * In seconds, like created_at: 172,800, well past the 86,400 for which a node's word counts.
 */
const TWO_DAYS = 2 * 24 * 60 * 60;

const hashOf = (digit: string) => `0x${digit.repeat(64)}`;

test('of what a node may have forgotten, only that has failed whose nonce a known payment took', async () => {
  const { scope, pay, mine } = await startStuckPayments();
  const record = (tx_hash: string, nonce: number, status: TxStatus) =>
    insertTx({
      wallet_id: scope.walletId,
      wallet_account_id: scope.accountId,
      network: scope.network,
      from_address: SENDER.address,
      to_address: null,
      value: '1',
      fee: '0',
      block_timestamp: 0,
      created_at: nowTimestamp() - TWO_DAYS,
      tx_hash,
      status,
      ext: { source: 'local_transfer', nonce },
    });
  const [forgotten, replaced] = [hashOf('a'), hashOf('b')];
  const mined = await pay();
  await mine();
  await record(mined, 0, PENDING);
  await record(forgotten, 1, PENDING);
  await record(replaced, 2, PENDING);
  // This row makes nonce 2 a taken one, which fails `replaced`. No such row exists for nonce 1, so
  // `forgotten` stays pending.
  await record(hashOf('c'), 2, SUCCESS);

  // With 3 as the latest nonce, nonces 0, 1 and 2 all count as used and get examined.
  await settleForgottenTxs(scope, 3);
  const rows = await Promise.all([mined, forgotten, replaced].map(fetchByTxHash));
  expect(rows.map((row) => row?.status)).toEqual([SUCCESS, PENDING, FAILED]);
});
