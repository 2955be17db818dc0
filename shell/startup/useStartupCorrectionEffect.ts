import { useEffect } from 'react';
import { devWarn } from '@/api/log/developmentLog';
import { reportStart } from './reportStart';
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
