/*
 * Builds the USDT deposit networks once, when the module loads, by looking up the token's contract
 * and decimals in the chain's token list. A chain without USDT throws there, so the import itself
 * fails.
 */
import { CHAIN_TOKENS } from '../chain/tokens';

function stockNetwork(chainId: 1 | 56, blockchain: string, minDepositAmount: string) {
  const token = CHAIN_TOKENS[chainId]?.find(({ symbol }) => symbol === 'USDT');
  if (!token) throw new Error(`No USDT on chain ${chainId}`);
  return {
    chainFamily: 'EVM',
    enabled: true,
    assetId: 'USDT',
    chainId: String(chainId),
    blockchain,
    tokenContract: token.address,
    decimals: token.decimals,
    minDepositAmount,
  };
}

export type StockNetwork = ReturnType<typeof stockNetwork>;

/** Where the funding account takes USDT; it pays out on the first only. */
export const STOCK_NETWORKS = [stockNetwork(56, 'BSC', '5'), stockNetwork(1, 'ETH', '20')] as const;
