/*
 * Hands out a node client only after the node has reported the chain id that belongs to the
 * scope's network.
 */
import { networkToNetworkId } from '@/config/networkFamilies';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';

/** Opens the network's node and makes sure that it serves this chain. */
export async function swapClient(scope: EvmRecoveryScope, timeoutMs?: number): Promise<EvmClient> {
  const client = await createEvmClient(scope.network, { timeoutMs, batch: true });
  await requireChain(client, scope);
  // The scope may have gone stale during the two waits above, and a client for it must not be
  // handed out then.
  scope.requireCurrent();
  return client;
}

export async function requireChain(client: EvmClient, scope: EvmRecoveryScope): Promise<void> {
  const chainId = await client.getChainId();
  if (chainId !== networkToNetworkId(scope.network)) throw new Error('SWAP_CHAIN_CHANGED');
}
