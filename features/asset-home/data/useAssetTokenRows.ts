/*
 * Turns displayed tokens into rows of finished text, choosing the number of decimals by the size
 * of each amount. Rows are kept in a module-wide weak map under their token object, so a list
 * drawn again with the same tokens and options gets the same row objects back. This relies on the
 * token objects themselves staying the same between renders.
 */
import type { FiatCurrency, Network } from '@/config/network';
import { formatAssetListBalance } from '@/ui/format/formatAmount';
import { formatCurrency, formatPercentage } from '@/ui/format/numbers';
import type { DisplayAssetToken } from './displayedTokens';

/** One token of the list, in words. */
export interface AssetTokenListItem {
  itemKey: string;
  tokenId: string;
  symbol: string;
  name: string;
  network: Network;
  address: string;
  iconUri?: string;
  risky: boolean;
  isStable: boolean;
  priceText: string;
  balanceText: string;
  valueText: string;
  /**
   * Missing, together with the direction, when the change is null.
   */
  changeText?: string;
  changeDirection?: 'up' | 'down';
  /**
   * Passed on as it is: the texts above hold the real amounts even when this is true, so hiding
   * them is up to whoever draws the row.
   */
  hideBalance: boolean;
}

interface RowOptions {
  hideBalance: boolean;
  /** Chooses the sign in front of the amounts; nothing is converted. */
  fiatCurrency: FiatCurrency;
}

const NO_PRICE = '--';

/** The same object for as long as its token and the options stay the same. */
export function useAssetTokenRows(
  items: readonly DisplayAssetToken[],
  { hideBalance, fiatCurrency }: RowOptions,
): readonly AssetTokenListItem[] {
  return items.map((item) => {
    const known = rows.get(item);
    // Both options are compared because one row is kept per token; a call with other options
    // replaces it.
    if (known?.hideBalance === hideBalance && known.fiatCurrency === fiatCurrency) return known.row;
    const row = formatAssetTokenRow(item, { hideBalance, fiatCurrency });
    rows.set(item, { hideBalance, fiatCurrency, row });
    return row;
  });
}

/**
 * The key is the object, not its id: a token changed in place would keep its old text. Being weak,
 * the map doesn't keep tokens alive that the list has dropped.
 */
const rows = new WeakMap<DisplayAssetToken, RowOptions & { row: AssetTokenListItem }>();

export function formatAssetTokenRow(
  token: DisplayAssetToken,
  { hideBalance, fiatCurrency }: RowOptions,
): AssetTokenListItem {
  // A change of exactly 0 counts as up, and only null leaves it out.
  const { hasPrice, priceUsd, valueUsd, priceChange24h: change } = token;
  const price = formatCurrency(priceUsd, fiatCurrency, getPriceDigits(token));
  return {
    itemKey: token.itemKey,
    tokenId: token.tokenId,
    symbol: token.symbol,
    name: token.name,
    network: token.network,
    address: token.address,
    iconUri: token.iconUri,
    risky: token.risky,
    isStable: token.isStable,
    priceText: hasPrice ? `≈ ${price}` : NO_PRICE,
    balanceText: formatAssetListBalance(token.uiBalance) || '0',
    valueText: hasPrice
      ? formatCurrency(valueUsd, fiatCurrency, getFiatDigits(valueUsd))
      : NO_PRICE,
    ...(change !== null && {
      changeText: formatPercentage(change),
      changeDirection: change < 0 ? 'down' : 'up',
    }),
    hideBalance,
  };
}

/** Tiny prices keep three digits that say something. */
function getPriceDigits({ priceUsd, isReferencePrice }: DisplayAssetToken): number {
  if (priceUsd > 0 && priceUsd < 0.001) {
    // For 0.00001234 the negative logarithm is about 4.91, rounded up to 5, plus 2 gives 7
    // decimals: 0.0000123. The cap of 12 means that prices below about 0.0000000001 show fewer
    // than three such digits.
    return Math.min(12, Math.ceil(-Math.log10(priceUsd)) + 2);
  }
  // A reference price of 0.5 gets 5 decimals, another price of 0.5 gets 4, and from 1 upwards both
  // get 2. Zero is kept from the logarithm above and ends up here.
  return isReferencePrice && priceUsd < 1 ? 5 : getFiatDigits(priceUsd);
}

function getFiatDigits(amount: number): number {
  return amount < 1 ? 4 : 2;
}
