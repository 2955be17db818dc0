/*
 * Passes the selection, the enabled networks and the cached wallets and accounts to a backfill
 * object whenever one of them changes while the app is unlocked. The caller gets the object's
 * prompt state and the functions that answer the prompt, while its notices come back through
 * `showNotice` as toasts. The object is kept for the life of the component and stopped when it
 * unmounts.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import {
  createNetworkAccountBackfill,
  type NetworkAccountNotice,
} from '@/wallet/session/networkAccountBackfill';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { useAppStore } from '@/wallet/store/appStore';
import { useAppLockStore } from '@/wallet/vault/appLockStore';

/**
 * The `Record` type makes a new kind of notice a type error until it has a message here.
 */
const NOTICES: Record<NetworkAccountNotice, { message: MessageKey; duration: number }> = {
  compatibleWalletNeeded: { message: 'wallet.networkNeedsCompatibleWallet', duration: 4000 },
  passcodeNeeded: { message: 'wallet.backfillNetworkAccountPinRequired', duration: 3000 },
  wrongCredential: { message: 'common.invalidPassword', duration: 3000 },
  failed: { message: 'wallet.backfillNetworkAccountFailed', duration: 3000 },
};

/** Watches the selection for a network that the selected wallet has no account for. */
export function useEnsureNetworkAccountEffect() {
  // The initializer keeps one backfill across renders. A new object on each render would drop an
  // open prompt and run both effects again.
  const [backfill] = useState(() => createNetworkAccountBackfill(showNotice));
  const { prompt, isSubmitting } = useStore(backfill.state);
  const { selectedWalletId, selectedNetwork } = useWalletSession();
  const enabledMainNetworks = useAppStore((state) => state.enabledMainNetworks);
  const wallets = useWalletSessionWallets();
  const accounts = useWalletSessionWalletAccounts();
  // The lock screen has a prompt of its own.
  const isLocked = useAppLockStore((state) => state.isLocked);

  useEffect(() => {
    // `isLocked` is among the dependencies, so unlocking runs the check that was skipped here.
    if (isLocked) return;
    void backfill.check({
      selectedWalletId,
      selectedNetwork,
      enabledMainNetworks,
      wallets,
      accounts,
    });
  }, [
    backfill,
    isLocked,
    selectedWalletId,
    selectedNetwork,
    enabledMainNetworks,
    wallets,
    accounts,
  ]);
  // `stop` itself is the cleanup, so it runs at unmount and not after each change of the
  // selection. React calls it without its object, so it must not depend on `this`; the same goes
  // for the functions taken out of `backfill` below.
  useEffect(() => backfill.stop, [backfill]);

  const { confirmWithCredential, dismissPrompt } = backfill;
  return { prompt, isSubmitting, confirmWithCredential, dismissPrompt };
}

function showNotice(notice: NetworkAccountNotice): void {
  const { message, duration } = NOTICES[notice];
  showToast({ message: t(message), duration, action: 'error' });
}
