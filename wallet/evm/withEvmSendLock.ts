import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';

/** The senders that are at work, each by chain and address. */
const holders = new Set<string>();

/**
 * Keeps two sends from taking the same nonce: while the task runs, nothing else may send from the
 * address on that chain. A second sender is refused at once, so holders must not nest.
 */
export async function withEvmSendLock<Result>(
  scope: { address: string; network: Network },
  task: () => Promise<Result>,
): Promise<Result> {
  const holder = `${NetworkConfigs[scope.network].chainId}:${scope.address.toLowerCase()}`;
  if (holders.has(holder)) throw new Error('RECOVERY_SEND_BUSY');
  holders.add(holder);
  try {
    return await task();
  } finally {
    holders.delete(holder);
  }
}
