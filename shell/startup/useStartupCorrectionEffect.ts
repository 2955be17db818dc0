import { useEffect } from 'react';
import { devWarn } from '@/api/log/developmentLog';
import {
  identifyUser,
  resetAmplitudeUser,
  trackAppOpened,
} from '@/features/client-platform/analytics';
import { runStartupCorrection } from './startupCorrection';

interface StartupState {
  hasHydrated: boolean;
  isInitWallet: boolean;
}

/** Mends the stored selection once the app knows that a wallet exists, and reports the start. */
export function useStartupCorrectionEffect({ hasHydrated, isInitWallet }: StartupState): void {
  const isWanted = hasHydrated && isInitWallet;
  useEffect(() => {
    if (!isWanted) return;
    runStartupCorrection()
      .then(reportStart)
      .catch((error: unknown) => devWarn('Startup correction failed', error));
  }, [isWanted]);
}

function reportStart(address: string | undefined): void {
  if (!address) {
    resetAmplitudeUser();
    return;
  }
  identifyUser(address);
  trackAppOpened();
}
