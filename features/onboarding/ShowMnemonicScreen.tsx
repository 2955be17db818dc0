import '@/ui/i18n/messages/walletBackup';
import '@/ui/i18n/messages/walletManagement';
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { PhraseBackup } from './backup/PhraseBackup';

/** Shows the recovery phrase of the given or the selected wallet, to be written down. */
export function ShowMnemonicScreen() {
  const requestedWalletId = useRouteText('walletId');
  const isRecovery = useRouteText('recovery') === '1';
  const { selectedWalletId } = useWalletSession();
  // The selection may change while the screen is open; whose phrase it shows may not.
  const [walletId] = useState(requestedWalletId || selectedWalletId);
  if (!walletId) return <Redirect href="/create-or-import" />;
  return <PhraseBackup walletId={walletId} isRecovery={isRecovery} />;
}
