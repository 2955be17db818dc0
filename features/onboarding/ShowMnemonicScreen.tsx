import { Redirect, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { PhraseBackup } from './backup/PhraseBackup';

/** Shows the recovery phrase of the given or the selected wallet, to be written down. */
export function ShowMnemonicScreen() {
  const params = useLocalSearchParams<{ walletId?: string; recovery?: string }>();
  const { selectedWalletId } = useWalletSession();
  // The selection may change while the screen is open; whose phrase it shows may not.
  const [walletId] = useState(params.walletId || selectedWalletId);
  if (!walletId) return <Redirect href="/create-or-import" />;
  return <PhraseBackup walletId={walletId} isRecovery={params.recovery === '1'} />;
}
