import { loadWalletCache } from './loadWalletCache';

/** The function to call after any change to wallets or accounts. */
export function useReloadWalletCache() {
  return loadWalletCache;
}
