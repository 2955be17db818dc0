import { useEffect, useState } from 'react';
import { devWarn } from '@/api/log/developmentLog';
import { useWalletSessionWallets } from '@/wallet/session/cacheReads';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { getWalletSessionActions } from '@/wallet/session/walletSession';

/**
 * Loads the wallets; when there are none, nothing stays selected. Only a load that worked can say
 * so: the cache is empty after every start.
 */
export function useInitialWalletLoad() {
  const [outcome, setOutcome] = useState<'loaded' | 'failed' | null>(null);
  useEffect(() => {
    loadWalletCache().then(
      () => setOutcome('loaded'),
      (error) => {
        devWarn('Failed to load wallet cache', error);
        setOutcome('failed');
      },
    );
  }, []);

  const isCacheEmpty = useWalletSessionWallets().length === 0;
  const hasNoWallet = isCacheEmpty && outcome === 'loaded';
  useEffect(() => {
    if (hasNoWallet) getWalletSessionActions().clearSelectedWallet();
  }, [hasNoWallet]);
  return { isLoading: isCacheEmpty && outcome === null, hasNoWallet };
}
