import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import type { WalletTokenRow } from '@/wallet/db/schema';
import { useWalletSessionWalletTokens } from '@/wallet/session/cacheReads';
import { useReloadTokenCache } from '@/wallet/session/useReloadTokenCache';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';

/** What all accounts hold. A page that was reloaded in a browser comes before the asset home's read. */
export function useHoldings(): readonly WalletTokenRow[] {
  const holdings = useWalletSessionWalletTokens();
  const { selectedAccount } = useSelectedAccount();
  const { loadWalletTokenCache } = useReloadTokenCache();
  const isUnread = selectedAccount !== undefined && holdings.length === 0;
  useEffect(() => {
    if (!isUnread) return;
    loadWalletTokenCache().catch((error) => captureError(error, { context: 'load_holdings' }));
  }, [isUnread, loadWalletTokenCache]);
  return holdings;
}
