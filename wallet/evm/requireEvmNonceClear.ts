import type { EvmClient } from './client';
import { readEvmNonces } from './readEvmNonces';

/**
 * The next nonce of an address that has no transaction waiting. Signing behind one that is stuck
 * would leave the new transaction stuck as well.
 */
export async function requireEvmNonceClear(
  client: EvmClient,
  address: string,
  expected?: number,
): Promise<number> {
  const { mined, next } = await readEvmNonces(client, address);
  if (next > mined) throw new Error('RECOVERY_NONCE_BLOCKED');
  if (expected !== undefined && next !== expected) throw new Error('RECOVERY_NONCE_CHANGED');
  return next;
}
