/*
 * Waits until the preferences are loaded, the route has focus and the navigator has a key, then
 * picks the first screen and opens it. The choice depends on whether a wallet exists and whether
 * the security upgrade is due. A failed choice and a deadline that runs out both end as an error
 * thrown during render.
 */
import { router, useIsFocused, useRootNavigationState } from 'expo-router';
import { useEffect, useState } from 'react';
import { useBootstrapHasHydrated, useBootstrapIsInitWallet } from '@/wallet/store/bootstrap';
import { FORCED_UPGRADE_ROUTE, shouldStartSecurityUpgrade } from './securityUpgrade';
import { useStartupDeadline } from './useStartupDeadline';

const FIRST_SCREEN_DEADLINE_MS = 30_000;

/** Leaves the splash picture for the first screen. Throws to the route's error boundary. */
export function useStartupNavigation(): void {
  const hasHydrated = useBootstrapHasHydrated();
  const hasWallet = useBootstrapIsInitWallet();
  const isFocused = useIsFocused();
  const isNavigationReady = Boolean(useRootNavigationState()?.key);
  const canDecide = hasHydrated && isFocused && isNavigationReady;
  // `done` is constantly false, so only the unmounting of this screen stops the clock.
  const { timedOut } = useStartupDeadline(false, FIRST_SCREEN_DEADLINE_MS);
  const [error, setError] = useState<Error | null>(null);

  useEffect(() => {
    if (!canDecide) return;
    let isCurrent = true;
    const open = async () => {
      const screen = await chooseFirstScreen(hasWallet);
      // The choice is awaited, so focus may be lost or a wallet may appear meanwhile; a stale
      // answer must not navigate.
      if (isCurrent) showFirstScreen(screen);
    };
    open().catch((reason: unknown) => {
      const failure = reason instanceof Error ? reason : new Error('Startup navigation failed');
      if (isCurrent) setError(failure);
    });
    return () => {
      isCurrent = false;
    };
  }, [canDecide, hasWallet]);

  // An error boundary catches what a render throws, not what a promise rejects with, hence the way
  // through state.
  if (error) throw error;
  if (timedOut) {
    throw new Error(
      hasHydrated ? 'Startup navigation timed out' : 'App preferences hydration timed out',
    );
  }
}

async function chooseFirstScreen(hasWallet: boolean): Promise<string> {
  if (!hasWallet) return '/(app)/(welcome)/create-or-import';
  return (await shouldStartSecurityUpgrade()) ? FORCED_UPGRADE_ROUTE : '/home';
}

/** A link to the start may come while the app runs: its tabs must not be built a second time. */
function showFirstScreen(screen: string): void {
  if (router.canDismiss()) router.dismissAll();
  router.dismissTo(screen);
}
