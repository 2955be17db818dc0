import { Redirect } from 'expo-router';
import type { ReactNode } from 'react';
import { useBootstrapHasHydrated, useBootstrapIsInitWallet } from '@/wallet/store/bootstrap';

/** Around messaging's pages among the settings: a link can lead there before there is an account to show. */
export function WalletOwnersOnly({ children }: { children: ReactNode }) {
  const hasHydrated = useBootstrapHasHydrated();
  const hasWallet = useBootstrapIsInitWallet();
  if (!hasHydrated) return null;
  return hasWallet ? children : <Redirect href="/" />;
}
