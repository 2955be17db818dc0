/*
 * Opens a client for an EVM network and hands it out once the node's chain id equals the one
 * configured for that network. The scope is checked again after both waits, so a client isn't
 * returned for a scope that has gone out of date.
 */
import { type Address, getAddress } from 'viem';
import { isEvm, networkToNetworkId } from '@/config/networkFamilies';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import type { EvmRecoveryScope } from './recoveryScope';

export interface RecoveryNode {
  client: EvmClient;
  chainId: number;
  /** The scope's address in checksum form. */
  address: Address;
}

/** Opens the network's node and makes sure that it serves this chain. */
export async function recoveryClient(scope: EvmRecoveryScope): Promise<RecoveryNode> {
  scope.requireCurrent();
  if (!isEvm(scope.network)) throw new Error('RECOVERY_CHAIN_UNSUPPORTED');
  // A malformed address throws here, before a node is contacted.
  const address = getAddress(scope.address);
  const client = await createEvmClient(scope.network, { batch: true });
  scope.requireCurrent();
  const chainId = await client.getChainId();
  scope.requireCurrent();
  // A node of another chain would give nonces and receipts that mean nothing for this network.
  if (chainId !== networkToNetworkId(scope.network)) throw new Error('RECOVERY_CHAIN_MISMATCH');
  return { client, chainId, address };
}
