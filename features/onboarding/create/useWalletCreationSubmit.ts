import { useNavigation } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { devError } from '@/api/log/developmentLog';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { delay } from '@/platform/clock/delay';
import { useT } from '@/ui/i18n/t';
import { useAppStore } from '@/wallet/store/appStore';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { resolveWalletErrorMessage } from '../resolveWalletErrorMessage';
import { finishCreation } from './finishCreation';
import { forgetUnfinishedWallet, storeWallet } from './storeWallet';
import { describeCreation } from './walletRequest';

const MANY_ACCOUNTS = 3;

/** Makes the wallet that the user has chosen, behind the passcode that they have just set. */
export function useWalletCreationSubmit() {
  const t = useT();
  const navigation = useNavigation<{ reset: (state: object) => void }>();
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [errorMessage, setErrorMessage] = useState('');
  const isBusy = useRef(false);
  useEffect(() => leaveCreation, []);

  const submitWithPin = async (pin: string) => {
    if (isBusy.current) return;
    isBusy.current = true;
    setIsSubmitting(true);
    // As they are now: the store may change while the wallet is made.
    const choices = useWalletOnboardingCreationStore.getState();
    const { action, method, walletType, accountCount } = describeCreation(choices);
    const track = (stage: string, reason_code?: string) =>
      trackClientEvent('wallet_onboarding', { action, method, stage, reason_code }, true);

    track('started');
    let isStored = false;
    try {
      // The hard work stops the screen, so the notice that explains the wait has to stand first.
      await delay(accountCount > MANY_ACCOUNTS ? 130 : 50);
      const walletId = await storeWallet(choices, pin);
      isStored = true;
      track('completed');
      useWalletOnboardingCreationStore.getState().setWalletType(walletType);
      await finishCreation(walletId, pin, choices);
      forgetUnfinishedWallet();
      const params = { walletId, from: action };
      // The first wallet builds all routes anew, and this navigator with them: no wait in between.
      useAppStore.getState().setIsInitWallet(true);
      navigation.reset({ index: 0, routes: [{ name: 'wallet-creation-success', params }] });
    } catch (error) {
      if (!isStored) track('failed', 'unknown');
      devError('Failed to create wallet with pin', error);
      captureError(error, buildWalletErrorMeta(error, { module: 'wallet', action, walletType }));
      setErrorMessage(resolveWalletErrorMessage(error, action, t));
      isBusy.current = false;
      setIsSubmitting(false);
    }
  };

  return {
    isSubmitting,
    errorMessage,
    closeError: () => setErrorMessage(''),
    submitWithPin,
  };
}

/** Who has a list of wallets finds the unfinished one there, and may use it: the next is another. */
function leaveCreation(): void {
  if (useAppStore.getState().isInitWallet) forgetUnfinishedWallet();
}
