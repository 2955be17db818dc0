import { type Hex, TransactionNotFoundError } from 'viem';
import type { EvmClient } from './client';

/** As the node has it, in a block or waiting; null for an unknown one. Rejects when it can't be asked. */
export async function findTransaction(client: EvmClient, hash: Hex) {
  try {
    return await client.getTransaction({ hash });
  } catch (error) {
    if (error instanceof TransactionNotFoundError) return null;
    throw error;
  }
}
