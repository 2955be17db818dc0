import { useRootNavigationState } from 'expo-router';
import { useEffect, useSyncExternalStore } from 'react';
import { goHome } from '@/ui/navigation/goHome';
import { runRecoverableAction } from './recoverableActions';
import {
  clearRecoveryHomeRequest,
  isRecoveryHomeRequested,
  subscribeRecoveryHome,
} from './recoveryHome';

/** Mounted once, by the root layout: carries out a request made while the layout was down. */
export function useRecoveryNavigation(): void {
  const isRequested = useSyncExternalStore(subscribeRecoveryHome, isRecoveryHomeRequested);
  const isReady = Boolean(useRootNavigationState()?.key);
  useEffect(() => {
    if (!isRequested || !isReady) return;
    clearRecoveryHomeRequest();
    void runRecoverableAction('APP-PAGE-001', goHome);
  }, [isRequested, isReady]);
}
