/*
 * Waits for a transaction's receipt by asking the node repeatedly until a deadline, then reports
 * success, failure or a time-out. readReceipt tells a receipt that isn't there yet from a node
 * that can't be asked, and the loop depends on that difference.
 */
import { type Hex, type TransactionReceipt, TransactionReceiptNotFoundError } from 'viem';
import { type Network, TxStatus } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { ChainTxConfirmation } from '@/wallet/chainRecords';
import { createEvmClient, type EvmClient } from './client';

/** Rejects when the node can't be asked even at the deadline: nothing is known then. */
export async function confirmEvmTxInfo(query: {
  txHash: string;
  network: Network;
  timeout: number;
  interval: number;
}): Promise<ChainTxConfirmation> {
  const client = await createEvmClient(query.network);
  // A monotonic clock keeps the deadline in place when the device's time is changed.
  const deadline = clock.monotonicNow() + query.timeout;
  for (;;) {
    const remaining = deadline - clock.monotonicNow();
    const isLastRead = remaining <= 0;
    // An earlier failure counts as no receipt yet and is tried again. Only on the last read does
    // it reach the caller.
    const receipt = await readReceipt(client, query.txHash).catch((error: unknown) => {
      if (isLastRead) throw error;
    });
    if (receipt) return describeReceipt(receipt);
    if (isLastRead) return { status: TxStatus.TIMEOUT };
    // The wait is cut to end at the deadline: with a timeout of 5000 and an interval of 3000,
    // reads start at about 0, 3000 and 5000. A timeout of 0 still gives one read.
    await delay(Math.min(query.interval, remaining));
  }
}

/** Undefined while no block holds the transaction. */
export async function readReceipt(
  client: EvmClient,
  txHash: string,
): Promise<TransactionReceipt | undefined> {
  try {
    return await client.getTransactionReceipt({ hash: txHash as Hex });
  } catch (error) {
    if (error instanceof TransactionReceiptNotFoundError) return undefined;
    throw error;
  }
}

/**
 * The returned gasUsed is an amount in wei, not units of gas: 21000 gas at 2 gwei gives
 * 42000000000000.
 */
function describeReceipt(receipt: TransactionReceipt): ChainTxConfirmation {
  return {
    status: receipt.status === 'success' ? TxStatus.SUCCESS : TxStatus.FAILED,
    blockNumber: receipt.blockNumber,
    gasUsed: receipt.gasUsed * receipt.effectiveGasPrice,
  };
}
