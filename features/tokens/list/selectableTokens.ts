import type { Network } from '@/config/network';
import { indexWalletTokensByAccount, type TokensById } from '@/wallet/cache/tokenIndex';
import type { TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { matchesTokenSearch } from '../matchesTokenSearch';

interface SelectableTokensQuery {
  walletTokens: readonly WalletTokenRow[];
  tokensById: TokensById;
  selectedNetwork?: Network;
  /** The first account that holds a token stands for the others. */
  selectedAccountIds: readonly string[];
  searchText: string;
}

export interface SelectableToken {
  token: TokenRow;
  /** Null until first read. */
  balance: string | null;
}

/** What the account holds on the network, the tokens added last at the top. */
export function filterSelectableTokens(query: SelectableTokensQuery): SelectableToken[] {
  const { walletTokens, tokensById, selectedNetwork, selectedAccountIds, searchText } = query;
  const holdings = indexWalletTokensByAccount(walletTokens);
  const selectable = new Map<string, SelectableToken>();
  for (const accountId of selectedAccountIds) {
    for (const [tokenId, { ui_balance: balance }] of holdings.get(accountId) ?? []) {
      const token = tokensById.get(tokenId);
      if (!token || token.network !== selectedNetwork || selectable.has(tokenId)) continue;
      if (matchesTokenSearch(token, searchText)) selectable.set(tokenId, { token, balance });
    }
  }
  return [...selectable.values()];
}
