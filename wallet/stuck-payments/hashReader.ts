import type { EIP1193RequestFn, Hex } from 'viem';
import { getSecondRpcUrl } from '@/config/chainAddresses';
import type { Network } from '@/config/network';
import { createEvmTransport } from '@/wallet/evm/client';

/** Reads a node's own records of a hash; null for what it doesn't know. */
export interface RecoveryHashReader {
  getChainId: () => Promise<unknown>;
  transaction: (hash: Hex) => Promise<unknown>;
  receipt: (hash: Hex) => Promise<unknown>;
}

export function createHashReader(request: EIP1193RequestFn): RecoveryHashReader {
  return {
    getChainId: () => request({ method: 'eth_chainId' }),
    transaction: (hash) => request({ method: 'eth_getTransactionByHash', params: [hash] }),
    receipt: (hash) => request({ method: 'eth_getTransactionReceipt', params: [hash] }),
  };
}

/** A second node for what the first one has forgotten; undefined where none is set. */
export function createRecoveryHashReader(network: Network): RecoveryHashReader | undefined {
  const url = getSecondRpcUrl(network);
  return url
    ? createHashReader(createEvmTransport(network, { url, batch: true })({}).request)
    : undefined;
}
