/*
 * Polls a node for one transaction until it turns up or the caller's time runs out. The pause
 * between lookups starts at the caller's interval, or 500, and is recomputed after each miss.
 */
import { base58 } from '@scure/base';
import { TxStatus } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { ChainTxConfirmation } from '@/wallet/chainRecords';
import { defaultMaxPollInterval, nextPollInterval } from '@/wallet/pollInterval';
import { createSolanaClient } from './client';

export async function confirmSolTxInfo(query: {
  txHash: string;
  timeout: number;
  interval?: number;
  isMainnet?: boolean;
}): Promise<ChainTxConfirmation> {
  const { txHash, timeout } = query;
  if (base58.decode(txHash).length !== 64) throw new Error('SOLANA_SIGNATURE_INVALID');
  const client = createSolanaClient(query.isMainnet);
  const start = clock.monotonicNow();
  let interval = query.interval ?? 500;
  const maxInterval = defaultMaxPollInterval(interval);
  for (;;) {
    // A request that fails rejects the whole wait; an answer without a transaction leads to
    // another round.
    const transaction = await client.getTransaction(txHash, { maxSupportedTransactionVersion: 0 });
    if (transaction?.meta) {
      return {
        status: transaction.meta.err === null ? TxStatus.SUCCESS : TxStatus.FAILED,
        blockNumber: BigInt(transaction.slot),
        gasUsed: BigInt(transaction.meta.fee),
      };
    }
    // Checked after the lookup, so a timeout of 0 still asks the node once, and the last pause may
    // overrun the deadline.
    if (clock.monotonicNow() - start >= timeout) return { status: TxStatus.TIMEOUT };
    await delay(interval);
    interval = nextPollInterval(interval, maxInterval);
  }
}
