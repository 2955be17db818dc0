import { router } from 'expo-router';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { takeMarudoWalletReturn } from './marudoReturn';

/** Into the app, or back to the page that asked for the wallet; nothing of the flow stays behind. */
export function leaveOnboarding(): void {
  useWalletOnboardingCreationStore.getState().reset();
  if (router.canDismiss()) router.dismissAll();
  router.replace(takeMarudoWalletReturn() ?? '/home');
}
