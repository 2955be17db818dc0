/*
 * Ties one upgrade run to a screen: the run is made on mount, loaded in an effect, and its state
 * and actions are returned in one object with counts and translated messages worked out on each
 * render. allResolved needs at least one wallet, so an empty or failed load does not read as
 * finished.
 */
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { WalletType } from '@/config/network';
import { type Translate, useT } from '@/ui/i18n/t';
import type { PendingMigrationWallet } from '@/wallet/vault/securityUpgrade';
import { createUpgradeRun, type WalletUpgradeStatus } from './upgradeRun';

/** One upgrade run, from the new passcode to the last wallet. It ends with the screen. */
export function useSecurityUpgradeWizard() {
  const t = useT();
  const router = useRouter();
  // The function itself is handed over as the initializer, so later renders keep the same run and
  // its passcode.
  const [run] = useState(createUpgradeRun);
  const state = useStore(run.state);
  useEffect(() => void run.load(), [run]);

  const { pendingWallets, statuses, errorCode, reusedCount } = state;
  // Wallets without a status are counted in neither group: of three wallets with one done and one
  // skipped, 1 + 1 is not 3, so allResolved is false.
  const count = (status: WalletUpgradeStatus) =>
    pendingWallets.filter(({ walletId }) => statuses[walletId] === status).length;
  const doneCount = count('done');
  const skippedCount = count('skipped');
  const totalCount = pendingWallets.length;
  return {
    ...state,
    ...run.actions,
    isBusy: state.running !== null,
    doneCount,
    skippedCount,
    totalCount,
    allResolved: totalCount > 0 && doneCount + skippedCount === totalCount,
    errorMessage: errorCode ? describeError(errorCode, t) : '',
    reuseResultMessage: reusedCount === null ? '' : describeReuse(reusedCount, t),
    /** For those who no longer know the password: shows the wallet's secret. */
    recoverWallet: ({ walletId, walletType }: PendingMigrationWallet) => {
      // Leaving for the recovery page has to wait until the current write is over.
      if (state.running) return;
      const pathname =
        walletType === WalletType.PRIVATE_KEY ? '/config/wallet-private-key' : '/backup-wallet';
      router.push({ pathname, params: { walletId, recovery: '1' } });
    },
  };
}

export type SecurityUpgradeWizard = ReturnType<typeof useSecurityUpgradeWizard>;

/**
 * Only the wrong password has a text of its own; other codes are shown as they are after the
 * general text.
 */
function describeError(code: string, t: Translate): string {
  if (code === 'WRONG_LEGACY_PASSWORD') return t('wallet.upgradeSecurityWrongPassword');
  return `${t('wallet.upgradeSecurityFailed')}: ${code}`;
}

/**
 * Zero is a result too and gets its own message; the caller gives an empty text when there is no
 * result, which is null.
 */
function describeReuse(count: number, t: Translate): string {
  return count > 0
    ? t('wallet.upgradeWizardReuseResult', { count })
    : t('wallet.upgradeWizardReuseNone');
}
