import type { Address, Hex, TransactionReceipt } from 'viem';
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
  const [block, balances] = await Promise.all([
    orUndefined(client.getBlock({ blockNumber })),
    orUndefined(readBalances(client, intent.from, blockNumber)),
  ]);
  scope.requireCurrent();
  return {
    blockNumber: blockNumber.toString(),
    gasUsed: gasUsed?.toString(),
    effectiveGasPrice: effectiveGasPrice?.toString(),
    txValue: intent.value,
    blockTimestamp: block && Number(block.timestamp),
    nativeBalanceBefore: balances?.before.toString(),
    nativeBalanceAfter: balances?.after.toString(),
    logs: (logs ?? []).map(({ address, topics, data }) => ({ address, topics, data })),
  };
}

/** Around the swap's block; undefined if that holds other payments, which the difference would count. */
async function readBalances(client: EvmClient, address: Address, blockNumber: bigint) {
  if (blockNumber === 0n) return undefined;
  const [earlier, latest] = [
    { address, blockNumber: blockNumber - 1n },
    { address, blockNumber },
  ];
  const [before, after, countBefore, countAfter] = await Promise.all([
    client.getBalance(earlier),
    client.getBalance(latest),
    client.getTransactionCount(earlier),
    client.getTransactionCount(latest),
  ]);
  return countAfter - countBefore > 1 ? undefined : { before, after };
}

function orUndefined<Value>(reading: Promise<Value>): Promise<Value | undefined> {
  return reading.catch(() => undefined);
}
