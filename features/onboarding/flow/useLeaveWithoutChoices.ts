import { useState } from 'react';
import { WalletType } from '@/config/network';
import { useLeaveWithout } from '@/ui/navigation/useLeaveWithout';
import { type CreationChoices, useWalletOnboardingCreationStore } from '../creationStore';

/** A page that was reloaded, or opened by a link, doesn't know what wallet to make: it leaves the flow. */
export function useLeaveWithoutChoices(): void {
  // As the page opens: what was chosen is forgotten at the end of the flow, before the last page goes.
  const [hasChoices] = useState(() => isWalletChosen(useWalletOnboardingCreationStore.getState()));
  useLeaveWithout(hasChoices);
}

function isWalletChosen(choices: CreationChoices): boolean {
  const { onboardingSource, walletType, importMnemonic, importPrivateKey } = choices;
  if (onboardingSource !== 'import') return onboardingSource === 'create';
  return (walletType === WalletType.HD ? importMnemonic : importPrivateKey) !== '';
}
