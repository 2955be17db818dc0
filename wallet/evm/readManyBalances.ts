import {
  type Address,
  encodeFunctionData,
  erc20Abi,
  getAddress,
  hexToBigInt,
  multicall3Abi,
  size,
} from 'viem';
import type { Network } from '@/config/network';
import { MULTICALL_ADDRESS } from './chain';
import { createEvmClient, type EvmClient } from './client';
import { isNodeUnreachable } from './nodeFailures';

export interface EvmBalances {
  /** In wei. */
  coin: PromiseSettledResult<bigint>;
  /** In base units, in the order of the contracts asked for. */
  tokens: PromiseSettledResult<bigint>[];
}

/**
 * One address's coin and tokens with one call of the multicall contract. What that leaves open (a
 * chain without the contract, a token that fails) is asked directly, in one batch of requests.
 * Rejects when the node can't be reached.
 */
export async function readManyBalances(query: {
  network: Network;
  address: string;
  contractAddresses: readonly string[];
}): Promise<EvmBalances> {
  const owner = getAddress(query.address);
  const contracts = query.contractAddresses.map((address) => getAddress(address));
  const [client, batchClient] = await Promise.all([
    createEvmClient(query.network),
    createEvmClient(query.network, { batch: true }),
  ]);
  const [knownCoin, ...knownTokens] = await readByMulticall(client, owner, contracts);
  const [coin, ...tokens] = await Promise.allSettled([
    knownCoin ?? batchClient.getBalance({ address: owner }),
    ...contracts.map(
      (contract, i) => knownTokens[i] ?? readTokenBalance(batchClient, owner, contract),
    ),
  ]);
  return { coin, tokens };
}

function readTokenBalance(client: EvmClient, owner: Address, contract: Address): Promise<bigint> {
  return client.readContract({
    address: contract,
    abi: erc20Abi,
    functionName: 'balanceOf',
    args: [owner],
  });
}

/** The coin first, then the tokens; nothing in place of what could not be read. */
async function readByMulticall(
  client: EvmClient,
  owner: Address,
  contracts: readonly Address[],
): Promise<(bigint | undefined)[]> {
  const coinCall = encodeFunctionData({
    abi: multicall3Abi,
    functionName: 'getEthBalance',
    args: [owner],
  });
  const tokenCall = encodeFunctionData({
    abi: erc20Abi,
    functionName: 'balanceOf',
    args: [owner],
  });
  const calls = [
    { target: MULTICALL_ADDRESS, allowFailure: true, callData: coinCall },
    ...contracts.map((target) => ({ target, allowFailure: true, callData: tokenCall })),
  ] as const;
  try {
    const answers = await client.readContract({
      address: MULTICALL_ADDRESS,
      abi: multicall3Abi,
      functionName: 'aggregate3',
      args: [calls],
    });
    return answers.map(({ success, returnData }) =>
      success && size(returnData) === 32 ? hexToBigInt(returnData) : undefined,
    );
  } catch (error) {
    if (isNodeUnreachable(error)) throw error;
    return [];
  }
}
