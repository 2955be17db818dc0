import { BaseError, isHex, RpcRequestError } from 'viem';
import type { Network } from '@/config/network';
import { createEvmClient } from '@/wallet/evm/client';
import { createBridgeError } from '../scripts/bridgeError';

const READ_METHODS: ReadonlySet<string> = new Set([
  'eth_blockNumber',
  'eth_call',
  'eth_estimateGas',
  'eth_feeHistory',
  'eth_gasPrice',
  'eth_getBalance',
  'eth_getBlockByHash',
  'eth_getBlockByNumber',
  'eth_getBlockReceipts',
  'eth_getBlockTransactionCountByHash',
  'eth_getBlockTransactionCountByNumber',
  'eth_getCode',
  'eth_getFilterChanges',
  'eth_getFilterLogs',
  'eth_getLogs',
  'eth_getProof',
  'eth_getStorageAt',
  'eth_getTransactionByBlockHashAndIndex',
  'eth_getTransactionByBlockNumberAndIndex',
  'eth_getTransactionByHash',
  'eth_getTransactionCount',
  'eth_getTransactionReceipt',
  'eth_maxPriorityFeePerGas',
  'eth_newBlockFilter',
  'eth_newFilter',
  'eth_syncing',
  'eth_uninstallFilter',
  'net_listening',
  'web3_clientVersion',
]);

/** A query over many blocks takes a node longer than anything else. */
const LOG_METHODS: ReadonlySet<string> = new Set(['eth_getLogs', 'eth_getFilterLogs']);
const LOG_TIMEOUT_MS = 60_000;

export function isReadMethod(method: string): boolean {
  return READ_METHODS.has(method);
}

/** The node's own answer, its refusals included: pages read why a contract reverted. */
export async function readFromNode(
  network: Network,
  method: string,
  params: readonly unknown[],
): Promise<unknown> {
  const client = await createEvmClient(
    network,
    LOG_METHODS.has(method) ? { timeoutMs: LOG_TIMEOUT_MS } : undefined,
  );
  try {
    return await client.request({ method, params } as never);
  } catch (error) {
    const refusal = error instanceof BaseError && error.walk((e) => e instanceof RpcRequestError);
    if (!(refusal instanceof RpcRequestError)) throw error;
    const { code, details, data } = refusal;
    // The page gets another message, and some libraries take the data only beside one of a revert.
    const reason = isHex(data) ? { code, message: 'execution reverted', data } : data;
    throw Object.assign(createBridgeError(details, code), { data: reason });
  }
}
