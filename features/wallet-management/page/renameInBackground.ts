import { devWarn } from '@/api/log/developmentLog';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';

/** The dialog is gone by now; after a failure the old name stays in sight. */
export function renameInBackground(storeName: () => Promise<void>): void {
  storeName()
    .then(loadWalletCache)
    .catch((error) => devWarn('Failed to rename', error));
}
