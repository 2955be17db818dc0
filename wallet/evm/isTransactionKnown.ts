import type { Hex } from 'viem';
import type { EvmClient } from './client';
import { findTransaction } from './findTransaction';

/** Whether the node has the transaction, in a block or waiting. Rejects when it can't be asked. */
export async function isTransactionKnown(client: EvmClient, hash: Hex): Promise<boolean> {
  return (await findTransaction(client, hash)) !== null;
}
