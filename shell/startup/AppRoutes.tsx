import { Stack } from 'expo-router';
import { NativeImCallProvider } from '@/im/NativeImCallProvider';
import { NativeImProvider } from '@/im/NativeImProvider';
import { useBootstrapHasHydrated, useBootstrapIsInitWallet } from '@/wallet/store/bootstrap';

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
    </NativeImProvider>
  );
}
