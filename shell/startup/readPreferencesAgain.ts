import { useAppStore } from '@/wallet/store/appStore';
import { syncStoreWithWallets } from '@/wallet/store/syncStoreWithWallets';
import { useAppLockStore } from '@/wallet/vault/appLockStore';

/** For a retry: preferences that could not be read at start may be readable now. */
export async function readPreferencesAgain(): Promise<void> {
  // The lock first: without it there must be nothing to see.
  const isLockKnown = useAppLockStore.getState().hasHydrated || useAppLockStore.load();
  if (!isLockKnown || useAppStore.getState().hasHydrated || !useAppStore.load()) return;
  await syncStoreWithWallets().catch(() => undefined);
}
