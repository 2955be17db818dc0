import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { useAppStore } from '@/wallet/store/appStore';
import { useBrowserStore } from './useBrowserStore';

/** The sign-in that a trusted page left for an address; "" when there is none. */
export function getActivityToken(address?: string): string {
  return useBrowserStore.getState().getActivityToken(address);
}

export function getSelectedActivityToken(): string {
  const { selectedAccountId } = useAppStore.getState();
  const { walletAccounts } = useWalletCacheStore.getState();
  return getActivityToken(walletAccounts.find(({ id }) => id === selectedAccountId)?.address);
}
