import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import type { WalletTokenRow } from '@/wallet/db/schema';
import { useWalletSessionWalletTokens } from '@/wallet/session/cacheReads';
import { useReloadTokenCache } from '@/wallet/session/useReloadTokenCache';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';

/** What the selected account holds, at least. A page that was reloaded in a browser comes before the asset home's read. */
export function useHoldings(): readonly WalletTokenRow[] {
  const holdings = useWalletSessionWalletTokens();
  const { selectedAccount, selectedAccountIds } = useSelectedAccount();
  const { loadWalletTokenCache } = useReloadTokenCache();
  const isUnread =
    selectedAccount !== undefined &&
    !holdings.some((held) => selectedAccountIds.includes(held.wallet_account_id));
  useEffect(() => {
    if (!isUnread) return;
    loadWalletTokenCache().catch((error) => captureError(error, { context: 'load_holdings' }));
  }, [isUnread, loadWalletTokenCache]);
  return holdings;
}
