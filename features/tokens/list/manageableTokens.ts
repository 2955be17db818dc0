import type { Network } from '@/config/network';
import type { TokensById } from '@/wallet/cache/tokenIndex';
import type { AssetTokenRow } from '@/wallet/db/schema';
import { matchesTokenSearch } from '../matchesTokenSearch';

interface ManageableTokensQuery {
  assetTokens: readonly AssetTokenRow[];
  tokensById: TokensById;
  selectedNetwork?: Network;
  searchText: string;
}

/** What the asset home lists for the network, in its order. */
export function filterManageableTokens(query: ManageableTokensQuery): AssetTokenRow[] {
  const { assetTokens, tokensById, selectedNetwork, searchText } = query;
  return assetTokens.filter(
    ({ visible, network, token_id }) =>
      visible &&
      network === selectedNetwork &&
      matchesTokenSearch(tokensById.get(token_id), searchText),
  );
}

/** Tokens that come with the app can't be removed. */
export function isUserAddedAssetToken({ source }: AssetTokenRow): boolean {
  return source === 'user_added';
}
