import { useNavigation } from 'expo-router';
import { useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { devError } from '@/api/log/developmentLog';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { useT } from '@/ui/i18n/t';
import { useAppStore } from '@/wallet/store/appStore';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { resolveWalletErrorMessage } from '../resolveWalletErrorMessage';
import { finishCreation } from './finishCreation';
import { forgetUnfinishedWallet, storeWallet } from './storeWallet';
import { type CreationChoices, describeCreation } from './walletRequest';

const MANY_ACCOUNTS = 3;

/** Makes the wallet that the user has chosen, behind the passcode that they have just set. */
export function useWalletCreationSubmit() {
  const t = useT();
  const navigation = useNavigation<{ reset: (state: object) => void }>();
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [errorMessage, setErrorMessage] = useState('');
  const isBusy = useRef(false);

  const submitWithPin = async (pin: string) => {
    if (isBusy.current) return;
    isBusy.current = true;
    setIsSubmitting(true);
    const choices = readChoices();
    const { action, method, walletType, accountCount } = describeCreation(choices);
    const track = (stage: string, reason_code?: string) =>
      trackClientEvent('wallet_onboarding', { action, method, stage, reason_code }, true);

    track('started');
    let isStored = false;
    try {
      // The hard work stops the screen, so the notice that explains the wait has to stand first.
      await pause(accountCount > MANY_ACCOUNTS ? 130 : 50);
      const { biometricsApproved } = useWalletOnboardingCreationStore.getState();
      const walletId = await storeWallet(choices, pin, biometricsApproved);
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

function readChoices(): CreationChoices {
  const state = useWalletOnboardingCreationStore.getState();
  return {
    onboardingSource: state.onboardingSource,
    walletType: state.walletType,
    ecosystem: state.ecosystem,
    importMnemonic: state.importMnemonic,
    importPrivateKey: state.importPrivateKey,
    importPrivateKeyNetwork: state.importPrivateKeyNetwork,
    importHdAccountCount: state.importHdAccountCount,
  };
}

function pause(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}
