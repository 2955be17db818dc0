import type { Hex, TransactionReceipt } from 'viem';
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
  const readBalance = (atBlock: bigint) =>
    orUndefined(client.getBalance({ address: intent.from, blockNumber: atBlock }));
  const [block, before, after] = await Promise.all([
    orUndefined(client.getBlock({ blockNumber })),
    blockNumber > 0n ? readBalance(blockNumber - 1n) : undefined,
    blockNumber > 0n ? readBalance(blockNumber) : undefined,
  ]);
  scope.requireCurrent();
  return {
    blockNumber: blockNumber.toString(),
    gasUsed: gasUsed?.toString(),
    effectiveGasPrice: effectiveGasPrice?.toString(),
    txValue: intent.value,
    blockTimestamp: block && Number(block.timestamp),
    nativeBalanceBefore: before?.toString(),
    nativeBalanceAfter: after?.toString(),
    logs: (logs ?? []).map(({ address, topics, data }) => ({ address, topics, data })),
  };
}

function orUndefined<Value>(reading: Promise<Value>): Promise<Value | undefined> {
  return reading.catch(() => undefined);
}
