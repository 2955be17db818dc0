import { useEffect } from 'react';
import { devWarn } from '@/api/log/developmentLog';
import { loadWalletCache } from './loadWalletCache';

/** Loads the wallets once when the screen opens, and gives the function that loads them again. */
export function useLoadWallet() {
  useEffect(() => {
    loadWalletCache().catch((error) => devWarn('Failed to load wallet cache', error));
  }, []);
  return loadWalletCache;
}
