import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';

/** One hook for each table, so that a screen redraws only for the rows that it shows. */

export const useWalletSessionWallets = () => useWalletCacheStore((state) => state.wallets);
export const useWalletSessionWalletAccounts = () =>
  useWalletCacheStore((state) => state.walletAccounts);
export const useWalletSessionWalletTokens = () =>
  useWalletCacheStore((state) => state.walletTokens);
export const useWalletSessionTokens = () => useWalletCacheStore((state) => state.tokens);
export const useWalletSessionAssetTokens = () => useWalletCacheStore((state) => state.assetTokens);
