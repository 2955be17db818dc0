/*
 * Reads the MARUDO balance of an EVM address on BSC, together with the token's name, symbol and
 * decimals. Address and chain are checked first, so a wrong one stops the call before the contract
 * is read.
 */
import { isAddress } from 'viem';
import { MARUDO_TOKEN_ADDRESS } from '@/config/deployment';
import { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import { getErc20Balance } from '@/wallet/evm/balances';
import { createEvmClient } from '@/wallet/evm/client';
import { isNodeUnreachable } from '@/wallet/evm/nodeFailures';
import { getErc20Info } from '@/wallet/evm/tokenInfo';

export interface MarudoTokenBalance {
  chainId: number;
  contractAddress: string;
  address: string;
  name: string;
  symbol: string;
  decimals: number;
  /** In whole tokens. */
  balance: string;
  /**
   * A decimal string, because a bigint can't be written as JSON.
   */
  rawBalance: string;
}

const CHAIN_ID = networkToNetworkId(Network.BSC) ?? 0;

/** Its messages are texts for the page's user. */
export async function getMarudoTokenBalance(address: string): Promise<MarudoTokenBalance> {
  if (!isAddress(address)) throw new Error('请先选择 EVM 钱包');
  const client = await createEvmClient(Network.BSC, { batch: true });
  if ((await client.getChainId()) !== CHAIN_ID) throw new Error('MARUDO 余额节点不是 BSC 主网');

  const contractAddress = MARUDO_TOKEN_ADDRESS;
  // Started together so that the batching client can send them in one request.
  const [token, held] = await Promise.all([
    getErc20Info({ client, address: contractAddress }),
    getErc20Balance({ client, address, contractAddress }).catch((error: unknown) => {
      // An unreachable node keeps its own error; other failures become undefined and end in the
      // general message below.
      if (isNodeUnreachable(error)) throw error;
      return undefined;
    }),
  ]);
  // An address without code answers neither.
  if (!token || !held || token.decimals !== held.decimals) {
    throw new Error('MARUDO 合约读取失败，请稍后重试');
  }
  // The decimals agree by now, so raw 1500000 with 6 decimals goes with a balance of 1.5.
  return {
    chainId: CHAIN_ID,
    contractAddress,
    address,
    name: token.name,
    symbol: token.symbol,
    decimals: token.decimals,
    balance: held.uiBalance,
    rawBalance: held.balance.toString(),
  };
}
