import { router } from 'expo-router';
import { useEffect } from 'react';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { FORCED_UPGRADE_ROUTE, needsSecurityUpgrade } from './securityUpgrade';

/** Sends the user to the upgrade whenever they select a wallet that still needs it. */
export function useForceSecurityUpgradeGate({ enabled }: { enabled: boolean }): void {
  const { selectedWalletId } = useWalletSession();
  useEffect(() => {
    if (!enabled || !selectedWalletId) return;
    let isCurrent = true;
    void needsSecurityUpgrade(selectedWalletId).then((isNeeded) => {
      if (isNeeded && isCurrent) router.replace(FORCED_UPGRADE_ROUTE);
    });
    return () => {
      isCurrent = false;
    };
  }, [enabled, selectedWalletId]);
}
