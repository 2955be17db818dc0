import { useMemo } from 'react';
import { createWalletTokenLoader, loadAssetTokenCache, loadTokenCache } from './loadTokenCache';
import { useWalletSession } from './useWalletSession';

/** The loaders change with the selection only, so effects that call them may depend on them. */
export function useReloadTokenCache() {
  const { selectedWalletId, selectedAccountId, selectedNetwork } = useWalletSession();
  return useMemo(() => {
    const selection = { selectedWalletId, selectedAccountId, selectedNetwork };
    const loadWalletTokenCache = createWalletTokenLoader(selection);
    const reloadTokenAndWalletToken = async () => {
      await loadTokenCache();
      await loadWalletTokenCache();
      await loadAssetTokenCache();
    };
    return { loadWalletTokenCache, reloadTokenAndWalletToken };
  }, [selectedWalletId, selectedAccountId, selectedNetwork]);
}
