import type { Address, Hex, Transaction, TransactionReceipt } from 'viem';
import type { EvmClient } from '@/wallet/evm/client';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { SignedRecord } from './journalRecords';
import type { SwapExecutionReceipt } from './swapOutcome';
import type { SwapScope } from './swapScope';

/** The library fills what a node left out with null, whatever its types say. */
export function verifySwapReceipt(
  txHash: Hex,
  { transactionHash, status, blockNumber }: TransactionReceipt,
): TransactionReceipt['status'] {
  const isFinal = isSameHex(transactionHash, txHash) && status && typeof blockNumber === 'bigint';
  if (!isFinal) throw new Error('SWAP_RECEIPT_INVALID');
  return status;
}

/** What the swap really moved is read from this. A node that can't tell a part leaves it out. */
export async function buildSwapExecutionReceipt(
  client: EvmClient,
  scope: SwapScope,
  { intent }: SignedRecord,
  receipt: TransactionReceipt,
): Promise<SwapExecutionReceipt> {
  const { blockNumber, gasUsed, effectiveGasPrice, logs } = receipt;
  const [block, before, after] = await Promise.all([
    orUndefined(client.getBlock({ blockNumber, includeTransactions: true })),
    orUndefined(client.getBalance({ address: intent.from, blockNumber: blockNumber - 1n })),
    orUndefined(client.getBalance({ address: intent.from, blockNumber })),
  ]);
  scope.requireCurrent();
  // The difference would count any other payment of the block as the swap's.
  const isAlone = countPaymentsOf(intent.from, block?.transactions ?? []) === 1;
  return {
    blockNumber: blockNumber.toString(),
    gasUsed: gasUsed?.toString(),
    effectiveGasPrice: effectiveGasPrice?.toString(),
    txValue: intent.value,
    blockTimestamp: block && Number(block.timestamp),
    nativeBalanceBefore: isAlone ? before?.toString() : undefined,
    nativeBalanceAfter: isAlone ? after?.toString() : undefined,
    logs: (logs ?? []).map(({ address, topics, data }) => ({ address, topics, data })),
  };
}

/** The swap's own is one of them, unless the node lists only hashes. */
function countPaymentsOf(owner: Address, transactions: readonly (Transaction | Hex)[]): number {
  return transactions.filter(
    (each) =>
      typeof each === 'object' && [each.from, each.to].some((side) => isSameHex(side, owner)),
  ).length;
}

function orUndefined<Value>(reading: Promise<Value>): Promise<Value | undefined> {
  return reading.catch(() => undefined);
}
