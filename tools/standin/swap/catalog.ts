/*
 * Holds the tokens that can be swapped, the native coin first and then the chain's own list, and
 * converts amounts between them by their dollar prices. The table is built once at load. Listing
 * leaves out the unlisted symbols, while a lookup by contract still finds them.
 */
import { parseUnits } from 'viem';
import { listChainTokens } from '../chain/tokens';
import { findPrice } from '../wallet-core/quotes';

/** The one chain that swaps run on. */
export const SWAP_CHAIN_ID = 56;
export const COIN_ADDRESS = '0xeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeee';

export type CatalogToken = {
  chainId: number;
  address: string;
  symbol: string;
  name: string;
  decimals: number;
  isNative: boolean;
  isFoT?: boolean;
};

/** Traded, but only found by its contract. */
const UNLISTED = ['NOODLE'];
/**
 * Tokens with these symbols carry isFoT; on the others the key is absent, not false.
 */
const WITH_TRANSFER_FEE = ['WOMBAT'];

const COIN: CatalogToken = {
  chainId: SWAP_CHAIN_ID,
  address: COIN_ADDRESS,
  symbol: 'BNB',
  name: 'BNB',
  decimals: 18,
  isNative: true,
};

const TOKENS: readonly CatalogToken[] = [
  COIN,
  ...listChainTokens(SWAP_CHAIN_ID).map(({ address, symbol, decimals }) => ({
    chainId: SWAP_CHAIN_ID,
    address,
    symbol,
    name: `${symbol} token`,
    decimals,
    isNative: false,
    ...(WITH_TRANSFER_FEE.includes(symbol) && { isFoT: true }),
  })),
];

export function listCatalog(chainId: number): CatalogToken[] {
  return TOKENS.filter((token) => token.chainId === chainId && !UNLISTED.includes(token.symbol));
}

export function findCatalogToken(chainId: number, address: string): CatalogToken | undefined {
  const wanted = address.toLowerCase();
  return TOKENS.find(
    (token) => token.chainId === chainId && token.address.toLowerCase() === wanted,
  );
}

type Priced = Pick<CatalogToken, 'symbol' | 'decimals'>;

/** What an amount of one token is worth in another; null for a token that nobody trades. */
export function convert(amount: bigint, from: Priced, to: Priced): bigint | null {
  const fromPrice = findPrice(from.symbol);
  const toPrice = findPrice(to.symbol);
  if (!fromPrice || !toPrice) return null;
  // Multiplying everything before the one division keeps the precision, and the result is rounded
  // down. Two coins of 18 decimals at $600, turned into a token of 6 decimals at $1, give 2e18 *
  // 600e18 * 1e6 / (1e18 * 1e18) = 1200000000, which is 1200 tokens.
  const value = amount * parseUnits(fromPrice.usdPrice, 18) * 10n ** BigInt(to.decimals);
  return value / (parseUnits(toPrice.usdPrice, 18) * 10n ** BigInt(from.decimals));
}
