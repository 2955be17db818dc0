import { getAddress } from 'viem';
import type { EvmClient } from './client';

/**
 * The next nonce of an address that has no transaction waiting. Signing behind one that is stuck
 * would leave the new transaction stuck as well.
 */
export async function requireEvmNonceClear(
  client: EvmClient,
  address: string,
  expected?: number,
): Promise<number> {
  const account = getAddress(address);
  const [latest, pending] = await Promise.all([
    client.getTransactionCount({ address: account, blockTag: 'latest' }),
    client.getTransactionCount({ address: account, blockTag: 'pending' }),
  ]);
  if (pending > latest) throw new Error('RECOVERY_NONCE_BLOCKED');
  if (expected !== undefined && latest !== expected) throw new Error('RECOVERY_NONCE_CHANGED');
  return latest;
}
