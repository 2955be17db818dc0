/*
 * Chooses what to show by the security status of the selected wallet: the wizard for `v1`, the
 * cleanup for `v2_cleanup_pending`, and a plain notice for the rest. The outer component owns the
 * header and the way out, the inner one the choice of view. With `forced=1` in the route the
 * header loses its back button and gesture, and leaving goes home instead of back.
 */
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/passcode';
import '@/ui/i18n/messages/securityUpgrade';
import '@/ui/i18n/messages/walletManagement';
import '@/ui/i18n/messages/walletSession';
import { Stack, useIsFocused } from 'expo-router';
import { useState } from 'react';
import { useWalletSecurityStatus } from '@/features/settings/useWalletSecurityStatus';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { goHome } from '@/ui/navigation/goHome';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { LoadingPage } from '@/ui/placeholder/LoadingPage';
import { useDismissRequests } from '@/ui/toolkit/layers/useDismissRequests';
import { useLoadWallet } from '@/wallet/session/useLoadWallet';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { LegacyCleanup } from './cleanup/LegacyCleanup';
import { NothingToUpgrade } from './page/NothingToUpgrade';
import { UpgradeWizard } from './wizard/UpgradeWizard';

/** Moves wallets of the older security version to the new one, or ends a move that was interrupted. */
export function UpgradeSecurityScreen() {
  const t = useT();
  const isForced = useRouteText('forced') === '1';
  useLoadWallet();
  const isFocused = useIsFocused();
  // The empty handler makes a request to dismiss do nothing here. It is tied to focus because
  // another page, such as the one for recovery, can lie on top of this one.
  useDismissRequests(isForced && isFocused, () => undefined);
  const leave = isForced ? goHome : goBackOrHome;
  return (
    <>
      <Stack.Screen
        options={{
          title: t('wallet.upgradeSecurityTitle'),
          ...(isForced && {
            headerLeft: () => null,
            headerBackVisible: false,
            gestureEnabled: false,
          }),
        }}
      />
      <UpgradeView isForced={isForced} onLeave={leave} />
    </>
  );
}

function UpgradeView({ isForced, onLeave }: { isForced: boolean; onLeave: () => void }) {
  const { selectedWalletId = '' } = useWalletSession();
  const { status, isLoading, hasBiometrics, hasPin } = useWalletSecurityStatus(selectedWalletId);
  const [hasWizardStarted, setHasWizardStarted] = useState(false);
  // Set during render, so React renders again before anything is shown; the second condition keeps
  // this from looping. It is never set back, as the status turns to `v2` while other wallets still
  // wait.
  if (status === 'v1' && !hasWizardStarted) setHasWizardStarted(true);

  // The selected wallet may be done long before the others, and its status is read at each return.
  if (hasWizardStarted) return <UpgradeWizard onFinish={onLeave} />;
  // Comes after the wizard, so that reading the status again doesn't replace a wizard in progress
  // with the loading page.
  if (isLoading) return <LoadingPage />;
  if (status === 'v2_cleanup_pending') {
    const wallet = { walletId: selectedWalletId, hasBiometrics, hasPin };
    return <LegacyCleanup wallet={wallet} onFinish={onLeave} />;
  }
  // Without force the header still has its back button, so the notice gets none of its own.
  return <NothingToUpgrade isUpgraded={status === 'v2'} onLeave={isForced ? onLeave : undefined} />;
}
