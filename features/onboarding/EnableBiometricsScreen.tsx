import '@/ui/i18n/messages/onboarding';
import { Stack, useRouter } from 'expo-router';
import { useT } from '@/ui/i18n/t';
import { BiometricsGuidePanel } from './BiometricsGuidePanel';
import { useWalletOnboardingCreationStore } from './creationStore';
import { useImportFlowPage } from './flow/useImportFlowPage';
import { useLeaveWithoutChoices } from './flow/useLeaveWithoutChoices';

/** Asks whether the new wallet shall open by face or fingerprint too. */
export function EnableBiometricsScreen() {
  const t = useT();
  const router = useRouter();
  useImportFlowPage();
  useLeaveWithoutChoices();
  const setBiometricsApproved = useWalletOnboardingCreationStore(
    (state) => state.setBiometricsApproved,
  );
  const goOn = (isApproved: boolean) => {
    setBiometricsApproved(isApproved);
    router.push('/config-password');
  };
  return (
    <>
      <Stack.Screen options={{ title: t('wallet.enableBiometricsHeader') }} />
      <BiometricsGuidePanel
        onApproved={() => goOn(true)}
        onSkip={() => goOn(false)}
        onUnavailable={() => {
          setBiometricsApproved(false);
          // Going back must not land on a step that has nothing to ask.
          router.replace('/config-password');
        }}
      />
    </>
  );
}
