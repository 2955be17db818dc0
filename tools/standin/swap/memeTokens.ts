/*
 * Presents tokens of two chains in one shape: a fixed list for Solana, and the swap catalogue for
 * BNB. A chain other than 'sol' is read as BNB. Figures are derived from the price alone when a
 * token is described, not kept with it.
 */
import { findPrice } from '../wallet-core/quotes';
import { findCatalogToken, listCatalog, SWAP_CHAIN_ID } from './catalog';

export type MemeToken = {
  chain: 'bnb' | 'sol';
  contract: string;
  symbol: string;
  name: string;
  decimals: number;
};

const STABLE = ['USDT', 'USDC'];

const ON_SOLANA: readonly MemeToken[] = [
  ['BEANIE', 'BeanieTestToken1111111111111111111111111111'],
  ['TOAST', 'ToastTestToken11111111111111111111111111111'],
].map(([symbol = '', contract = '']) => ({
  chain: 'sol',
  contract,
  symbol,
  name: `${symbol} token`,
  decimals: 6,
}));

export function listMemeTokens(chain: string): readonly MemeToken[] {
  if (chain === 'sol') return ON_SOLANA;
  return listCatalog(SWAP_CHAIN_ID)
    .filter(({ isNative, symbol }) => !isNative && !STABLE.includes(symbol))
    .map(toMemeToken);
}

export function findMemeToken(chain: string, contract: string): MemeToken | undefined {
  // Solana addresses are case-sensitive, so this match is exact, while findCatalogToken ignores
  // case.
  if (chain === 'sol') return ON_SOLANA.find((token) => token.contract === contract);
  // Searches the whole catalogue, so the coin, the stablecoins and unlisted tokens are found here
  // although listMemeTokens leaves them out.
  const token = findCatalogToken(SWAP_CHAIN_ID, contract);
  return token && toMemeToken(token);
}

/** A token without a price has no figures at all. */
export function describeMemeToken({ chain, contract, symbol, name }: MemeToken) {
  const found = findPrice(symbol);
  const price = found ? Number(found.usdPrice) : null;
  // Invents a market cap that grows as the price moves away from 1 either way: at 0.001 the
  // logarithm is -3, so the cap is 1000000 * 4 = 4000000 and the liquidity 200000.
  const value = price === null ? null : 1_000_000 * (1 + Math.abs(Math.log10(price)));
  return {
    chain,
    contract,
    symbol,
    name,
    price,
    change_24h: found ? Number(found.usdChange24h) / 100 : null,
    turnover_24h: value && value / 7,
    market_cap: value,
    liquidity: value && value / 20,
  };
}

function toMemeToken(token: { address: string; symbol: string; name: string; decimals: number }) {
  const { address, symbol, name, decimals } = token;
  return { chain: 'bnb', contract: address.toLowerCase(), symbol, name, decimals } as const;
}
