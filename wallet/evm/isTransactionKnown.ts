import { type Hex, TransactionNotFoundError } from 'viem';
import type { EvmClient } from './client';

/** Whether the node has the transaction, in a block or waiting. Rejects when it can't be asked. */
export async function isTransactionKnown(client: EvmClient, hash: Hex): Promise<boolean> {
  try {
    await client.getTransaction({ hash });
    return true;
  } catch (error) {
    if (error instanceof TransactionNotFoundError) return false;
    throw error;
  }
}
