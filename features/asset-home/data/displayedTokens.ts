import BigNumber from 'bignumber.js';
import type { Network } from '@/config/network';
import { isAssetTokenVisibleOnNetwork } from '@/features/swap/isAssetTokenVisibleOnNetwork';
import { matchesTokenSearch } from '@/features/tokens/matchesTokenSearch';
import { bitgetTokenIcon } from '@/ui/icons/bitgetTokenIcon';
import type { TokensById } from '@/wallet/cache/tokenIndex';
import { calcWalletTokenInUSD, resolveTokenUsdQuote } from '@/wallet/cache/tokenValuation';
import type { AssetTokenRow, TokenRow, WalletTokenRow } from '@/wallet/db/schema';

/** One token of the asset home, as the selected account holds it. Prices and values are in USD. */
export interface DisplayAssetToken {
  itemKey: string;
  tokenId: string;
  symbol: string;
  name: string;
  network: Network;
  address: string;
  /** An icon that the token itself doesn't choose. */
  iconUri?: string;
  /** 0 without a price. */
  priceUsd: number;
  hasPrice: boolean;
  /** The market showed the price and nothing verified it. */
  isReferencePrice: boolean;
  /** In percent. */
  priceChange24h: number | null;
  isStable: boolean;
  /** Null until the account's balance was read. */
  uiBalance: string | null;
  valueUsd: number;
  risky: boolean;
}

interface DisplayedTokenQuery {
  assetTokens: readonly AssetTokenRow[];
  tokensById: TokensById;
  /** All networks where left out. */
  network?: Network;
  search: string;
}

/** What the asset home lists, in its order. Tokens without a balance or a price are listed, too. */
export function selectDisplayedTokens(query: DisplayedTokenQuery): TokenRow[] {
  const { assetTokens, tokensById, network, search } = query;
  return assetTokens.flatMap((asset) => {
    const isShown = isAssetTokenVisibleOnNetwork(asset, network);
    const token = isShown ? tokensById.get(asset.token_id) : undefined;
    return token?.network === asset.network && matchesTokenSearch(token, search) ? [token] : [];
  });
}

export function describeDisplayedToken(
  token: TokenRow,
  holding: WalletTokenRow | undefined,
  tokensById: TokensById,
): DisplayAssetToken {
  const { id: tokenId, symbol, name, network, address, ext } = token;
  const quote = resolveTokenUsdQuote(token);
  return {
    itemKey: `${network}-${tokenId}`,
    tokenId,
    symbol,
    name,
    network,
    address,
    iconUri: bitgetTokenIcon(ext.bitgetIcon),
    priceUsd: quote ? Number(quote.priceUsd) : 0,
    hasPrice: quote !== null,
    isReferencePrice: quote?.reference ?? false,
    priceChange24h: readChange(token.price_change_24h),
    isStable: Boolean(token.is_stable_coin),
    uiBalance: holding?.ui_balance ?? null,
    valueUsd: holding ? calcWalletTokenInUSD(holding, tokensById) : 0,
    risky: Boolean(ext.risky),
  };
}

function readChange(text: string | null): number | null {
  const change = new BigNumber(text ?? '');
  return change.isFinite() ? change.toNumber() : null;
}
