import type { Hex } from 'viem';
import { isRecord } from '@/api/isRecord';
import type { EvmClient } from '@/wallet/evm/client';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { createHashReader, createRecoveryHashReader, type RecoveryHashReader } from './hashReader';
import { uint } from './nodeRecords';
import type { EvmRecoveryScope } from './recoveryScope';

export interface KnownTransaction {
  /** The node's record, to be parsed. */
  transaction: unknown;
  /** Present only once the transaction is mined. */
  receipt?: Record<string, unknown>;
}

/** Gives a look-up that asks the network's node and, for what that doesn't know, the second one. */
export function readKnownHashes(
  scope: EvmRecoveryScope,
  client: EvmClient,
  chainId: number,
): (hash: Hex) => Promise<KnownTransaction> {
  const node = createHashReader(client.request);
  let second: Promise<RecoveryHashReader | undefined> | undefined;

  async function read(reader: RecoveryHashReader, hash: Hex): Promise<KnownTransaction> {
    scope.requireCurrent();
    const [transaction, receipt] = await Promise.all([
      reader.transaction(hash),
      reader.receipt(hash),
    ]);
    scope.requireCurrent();
    return { transaction, receipt: confirmedReceipt(receipt, hash) ? receipt : undefined };
  }

  return async (hash) => {
    const known = await read(node, hash);
    if (known.receipt || known.transaction) return known;
    second ??= openSecondReader(scope, chainId);
    const reader = await second;
    return reader ? read(reader, hash) : known;
  };
}

async function openSecondReader(
  scope: EvmRecoveryScope,
  chainId: number,
): Promise<RecoveryHashReader | undefined> {
  const reader = createRecoveryHashReader(scope.network);
  if (reader && uint(await reader.getChainId()) !== BigInt(chainId)) {
    throw new Error('RECOVERY_CHAIN_MISMATCH');
  }
  return reader;
}

/** Whether the hash is mined, with success or without. A receipt of anything else is refused. */
export function confirmedReceipt(receipt: unknown, hash: Hex): receipt is Record<string, unknown> {
  if (receipt === null || receipt === undefined) return false;
  const { transactionHash, blockNumber } = isRecord(receipt) ? receipt : {};
  const isOfHash = typeof transactionHash === 'string' && isSameHex(transactionHash, hash);
  if (!isOfHash || typeof blockNumber !== 'string' || uint(blockNumber) < 1n) {
    throw new Error('RECOVERY_WINNER_MISMATCH');
  }
  return true;
}
