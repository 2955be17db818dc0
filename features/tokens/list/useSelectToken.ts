/*
 * Supplies the picker of a token to send with its list, its search text and its action on a
 * choice. The list is computed on each render from the session's tokens and holdings, so a cache
 * reload or a typed letter shows up without extra state. Choosing a token writes the transfer
 * draft and then navigates.
 */
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { loadNetworkFee } from '@/features/send/loadNetworkFee';
import {
  setTokenSendAmount,
  setTokenSendFromAccount,
  setTokenSendNetwork,
  setTokenSendTransferToken,
} from '@/features/send/transferDraft';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { readAppPath } from '@/ui/navigation/readAppPath';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { indexTokensById } from '@/wallet/cache/tokenIndex';
import type { TokenRow } from '@/wallet/db/schema';
import { useWalletSessionTokens, useWalletSessionWalletTokens } from '@/wallet/session/cacheReads';
import { useReloadTokenCache } from '@/wallet/session/useReloadTokenCache';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { filterSelectableTokens } from './selectableTokens';

export function useSelectToken() {
  const router = useRouter();
  const next = readAppPath(useRouteText('next'));
  const { selectedAccount, selectedAccountIds, selectedNetwork } = useSelectedAccount();
  const { reloadTokenAndWalletToken } = useReloadTokenCache();
  const walletTokens = useWalletSessionWalletTokens();
  const tokensById = indexTokensById(useWalletSessionTokens());
  const [searchText, setSearchText] = useState('');

  const accountId = selectedAccount?.id;
  // Runs again when the selected account changes, and does nothing while there is none. A failed
  // reload is only reported, so the page goes on with the rows the session gives it.
  useEffect(() => {
    if (!accountId) return;
    reloadTokenAndWalletToken().catch((error) =>
      captureError(error, { context: 'load_selectable_tokens' }),
    );
  }, [accountId, reloadTokenAndWalletToken]);

  // The send flow then finds a fresh quote.
  useEffect(() => void loadNetworkFee({ network: selectedNetwork }), [selectedNetwork]);

  return {
    searchText,
    setSearchText,
    tokens: filterSelectableTokens({
      walletTokens,
      tokensById,
      selectedNetwork,
      selectedAccountIds,
      searchText,
    }),
    // The draft is complete before navigation starts, so the next page does not open on the
    // previous token. The amount is emptied because a figure typed for one token means nothing for
    // another. Without a `next` path the choice ends by going back or home.
    select: (token: TokenRow) => {
      setTokenSendTransferToken(token);
      setTokenSendNetwork(token.network);
      setTokenSendFromAccount(selectedAccount ?? null);
      setTokenSendAmount('');
      if (next) router.push(next);
      else goBackOrHome();
    },
  };
}
