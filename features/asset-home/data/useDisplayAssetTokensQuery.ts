import { replaceEqualDeep } from '@tanstack/react-query';
import { useState } from 'react';
import { indexTokensById, indexWalletTokensByAccount } from '@/wallet/cache/tokenIndex';
import {
  useWalletSessionAssetTokens,
  useWalletSessionTokens,
  useWalletSessionWalletTokens,
} from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import {
  type DisplayAssetToken,
  describeDisplayedToken,
  selectDisplayedTokens,
} from './displayedTokens';

/** The selected account's tokens on the selected network, or on all; "" finds them all. */
export function useDisplayAssetTokensQuery(search: string): readonly DisplayAssetToken[] {
  const { selectedAccountIds, selectedNetwork: network } = useSelectedAccount();
  const assetTokens = useWalletSessionAssetTokens();
  const tokensById = indexTokensById(useWalletSessionTokens());
  const holdings = indexWalletTokensByAccount(useWalletSessionWalletTokens());

  const displayed = selectDisplayedTokens({ assetTokens, tokensById, network, search });
  return useUnchangedItems(
    displayed.map((token) => {
      const accountId = selectedAccountIds.find((id) => holdings.get(id)?.has(token.id));
      const holding = accountId ? holdings.get(accountId)?.get(token.id) : undefined;
      return describeDisplayedToken(token, holding, tokensById);
    }),
  );
}

/** Gives the same objects for items that still say the same: only changed rows are drawn again. */
function useUnchangedItems(items: readonly DisplayAssetToken[]): readonly DisplayAssetToken[] {
  const [shown, setShown] = useState(items);
  const next = replaceEqualDeep(shown, items);
  if (next !== shown) setShown(next);
  return next;
}
