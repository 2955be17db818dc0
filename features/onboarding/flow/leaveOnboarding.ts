import { router } from 'expo-router';
import { goHome } from '@/ui/navigation/goHome';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { takeMarudoWalletReturn } from './marudoReturn';

/** Into the app, or back to the page that asked for the wallet; nothing of the flow stays behind. */
export function leaveOnboarding(): void {
  useWalletOnboardingCreationStore.getState().reset();
  if (router.canDismiss()) router.dismissAll();
  const page = takeMarudoWalletReturn();
  if (page) router.replace(page);
  else goHome();
}
