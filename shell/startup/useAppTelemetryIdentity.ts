/*
 * Follows the wallet core session scope and passes a changed identity on to analytics, as a user
 * to identify or as a reset.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { subscribeWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { identifyUser, resetAmplitudeUser } from '@/features/client-platform/analytics';
import { getTelemetryIdentity } from './telemetryIdentity';

/** Tells the analytics service whose events follow, once the preferences are known. */
export function useAppTelemetryIdentity({ hasHydrated }: { hasHydrated: boolean }): void {
  // The snapshot is a string or null, so an equal identity that is built anew causes no render.
  const identity = useSyncExternalStore(subscribeWalletCoreSessionScope, getTelemetryIdentity);
  useEffect(() => {
    if (!hasHydrated) return;
    if (identity) identifyUser(identity);
    else resetAmplitudeUser();
  }, [identity, hasHydrated]);
}
