/*
 * Supplies the token management page with its rows, its search and the steps of removing a token.
 * Removal takes two calls: `askToDelete` remembers the row, then `deleteToken` hides it or
 * `keepToken` forgets it. Rows join three sources by token id: the asset list, the token index and
 * the holdings of the selected accounts.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { devError } from '@/api/log/developmentLog';
import { isEvm, isSolana } from '@/config/networkFamilies';
import { indexTokensById } from '@/wallet/cache/tokenIndex';
import { selectAccountValuationHoldings } from '@/wallet/cache/tokenValuation';
import type { AssetTokenRow } from '@/wallet/db/schema';
import { hideAssetToken } from '@/wallet/db/walletTokens';
import { useWalletSessionAssetTokens, useWalletSessionTokens } from '@/wallet/session/cacheReads';
import { useReloadTokenCache } from '@/wallet/session/useReloadTokenCache';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useHoldings } from '../holdings/useHoldings';
import { filterManageableTokens } from './manageableTokens';

export function useTokenManagement() {
  const router = useRouter();
  const { selectedAccountIds, selectedNetwork } = useSelectedAccount();
  const { reloadTokenAndWalletToken } = useReloadTokenCache();
  const assetTokens = useWalletSessionAssetTokens();
  const tokensById = indexTokensById(useWalletSessionTokens());
  // Holdings are keyed by token id like the index, so a listed token that the accounts don't hold
  // gets an undefined balance and still has its row.
  const holdings = selectAccountValuationHoldings(selectedAccountIds, useHoldings(), tokensById);
  const [searchText, setSearchText] = useState('');
  // Null means that nothing is being asked. `pendingSymbol` follows it, but turns into '' when the
  // token is not in the index, so a caller must compare with null: a plain truth test would miss
  // that open question.
  const [pendingDelete, setPendingDelete] = useState<AssetTokenRow | null>(null);

  // The reload has to follow the hiding, because the rows come from the session and not from the
  // database. Errors end here, which is why `deleteToken` can start this without awaiting it.
  const hide = async ({ id, network, token_id }: AssetTokenRow) => {
    try {
      await hideAssetToken(network, token_id);
      await reloadTokenAndWalletToken();
    } catch (error) {
      devError('Failed to hide asset token:', error);
      captureError(error, { context: 'hide_asset_token', assetTokenId: id });
    }
  };

  return {
    searchText,
    setSearchText,
    rows: filterManageableTokens({ assetTokens, tokensById, selectedNetwork, searchText }).map(
      (asset) => ({
        asset,
        token: tokensById.get(asset.token_id),
        balance: holdings.get(asset.token_id)?.ui_balance,
      }),
    ),
    canAddToken:
      selectedNetwork !== undefined && (isEvm(selectedNetwork) || isSolana(selectedNetwork)),
    addToken: () => router.push('/token/add'),
    pendingSymbol: pendingDelete && (tokensById.get(pendingDelete.token_id)?.symbol ?? ''),
    askToDelete: (asset: AssetTokenRow) => {
      Keyboard.dismiss();
      setPendingDelete(asset);
    },
    keepToken: () => setPendingDelete(null),
    deleteToken: () => {
      if (pendingDelete) void hide(pendingDelete);
    },
  };
}
