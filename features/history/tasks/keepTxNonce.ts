import type { Hex } from 'viem';
import type { Network } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import { updateTxNonceByHash } from '../txRecords';

/**
 * Nodes forget old transactions. The nonce still tells of a stored one whether it is over, so it is
 * read while the node knows it.
 */
export async function keepTxNonce(network: Network, txHash: string): Promise<void> {
  if (!isEvm(network)) return;
  const { createEvmClient } = await import('@/wallet/evm/client');
  const client = await createEvmClient(network);
  const { nonce } = await client.getTransaction({ hash: txHash as Hex });
  await updateTxNonceByHash(txHash, nonce);
}
