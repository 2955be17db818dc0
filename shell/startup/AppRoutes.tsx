import { Stack } from 'expo-router';
import { NativeImCallProvider } from '@/features/calls/NativeImCallProvider';
import { NativeImProvider } from '@/im/NativeImProvider';
import {
  NativeImContext,
  NativeImNavigationContext,
  SocialIdentityAccessContext,
} from '@/im/session/nativeImStore';
import { NativeImSceneActivityContext } from '@/im/session/sceneFocus';
import { carryIntoLayers } from '@/ui/toolkit/layers/carryIntoLayers';
import { useBootstrapHasHydrated, useBootstrapIsInitWallet } from '@/wallet/store/bootstrap';
import { RootMessagingRuntime } from './RootMessagingRuntime';

// Sheets and dialogs are drawn above the provider, and messaging's own ask for the account, too.
carryIntoLayers(NativeImContext);
carryIntoLayers(NativeImNavigationContext);
carryIntoLayers(SocialIdentityAccessContext);
carryIntoLayers(NativeImSceneActivityContext);

/**
 * The routes, with messaging around them for whoever has a wallet. The first wallet builds them
 * anew; where the user is lies in the navigation container above and stays.
 */
export function AppRoutes() {
  const hasHydrated = useBootstrapHasHydrated();
  const hasWallet = useBootstrapIsInitWallet();
  const routes = <Stack screenOptions={{ headerShown: false, animation: 'none' }} />;
  if (!hasHydrated || !hasWallet) return routes;
  return (
    <NativeImProvider>
      <NativeImCallProvider>{routes}</NativeImCallProvider>
      <RootMessagingRuntime />
    </NativeImProvider>
  );
}
