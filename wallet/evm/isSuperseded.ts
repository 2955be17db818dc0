import { getAddress, type Hex } from 'viem';
import type { EvmClient } from './client';
import { readReceipt } from './confirmation';

/** What was counted that deep, no reorganisation takes back. */
const SETTLED_DEPTH = 10n;

interface SentTransaction {
  address: string;
  hash: Hex;
  nonce: number;
}

/**
 * Whether another transaction has used the nonce for good, so that this one can never be mined. The
 * client must batch: behind one address stand many nodes, and one that lags knows no receipt yet.
 */
export async function isSuperseded(
  client: EvmClient,
  { address, hash, nonce }: SentTransaction,
): Promise<boolean> {
  try {
    const latest = await client.getBlockNumber();
    const blockNumber = latest > SETTLED_DEPTH ? latest - SETTLED_DEPTH : 0n;
    const [count, receipt] = await Promise.all([
      client.getTransactionCount({ address: getAddress(address), blockNumber }),
      readReceipt(client, hash),
    ]);
    return count > nonce && receipt === undefined;
  } catch {
    // It may still be mined, for all that the node tells.
    return false;
  }
}
