/*
 * Finds out from the chain what a transaction would do, as input for the security verdict. The
 * kind of destination and a trial call are requested side by side from one client. A missing node
 * or a failed trial call becomes a value of the result, not an exception.
 */
import type { Address } from 'viem';
import type { Network } from '@/config/network';
import { createEvmClient, type EvmClient } from '@/wallet/evm/client';
import { inspectEvmAddress } from '@/wallet/evm/inspectAddress';
import {
  type DappRequest,
  type DappTransaction,
  isTransactionMethod,
  readCallData,
  readTransaction,
  toAddress,
  toHexData,
} from './dappRequest';
import type { DappTransactionInspection } from './dappSecurityAnalysis';
import { parseDappRpcQuantity } from './parseDappRpcQuantity';

/** Tries the transaction on the chain without sending it, and looks at whom it goes to. */
export async function inspectDappTransaction(
  request: DappRequest,
): Promise<DappTransactionInspection> {
  if (!isTransactionMethod(request.method)) {
    return { destination: 'unknown', simulation: 'not_applicable' };
  }
  const transaction = readTransaction(request);
  const to = toAddress(transaction?.to);
  // Without a readable destination, as when a contract is created, no client is made and the
  // simulation counts as unavailable.
  const client = to && (await createClient(request.network));
  if (!transaction || !to || !client) return { destination: 'unknown', simulation: 'unavailable' };
  const [destination, simulation] = await Promise.all([
    inspectEvmAddress(client, to),
    simulate(client, to, transaction),
  ]);
  return { destination, simulation };
}

/** Null for a network without a node. */
function createClient(network: Network): Promise<EvmClient | null> {
  return createEvmClient(network).catch(() => null);
}

async function simulate(client: EvmClient, to: Address, transaction: DappTransaction) {
  try {
    await client.call({
      account: toAddress(transaction.from),
      to,
      data: toHexData(readCallData(transaction)),
      value: parseDappRpcQuantity(transaction.value),
    });
    return 'success';
  } catch (error) {
    const reason = error instanceof Error ? error.message : '';
    // Only the error's text tells a failing transaction from a failing node: "execution reverted"
    // gives reverted, which blocks the request, while a timeout gives unavailable, which only
    // cautions.
    return /revert|invalid opcode|out of gas/i.test(reason) ? 'reverted' : 'unavailable';
  }
}
