/*
 * Guards the tabs: nothing is drawn until the preferences are loaded, then a wallet leads to
 * `TabShell` and the lack of one to the welcome page. It also runs the security upgrade gate and
 * keeps the app configuration fresh.
 */
import { Redirect } from 'expo-router';
import { useEffect } from 'react';
import { refreshAppConfig } from '@/frame/app-config/appConfigStore';
import { appState } from '@/platform/app-state/appState';
import { useForceSecurityUpgradeGate } from '@/shell/startup/useForceSecurityUpgradeGate';
import { useBootstrapHasHydrated, useBootstrapIsInitWallet } from '@/wallet/store/bootstrap';
import { TabShell } from './TabShell';

/** The main screens, for whoever has a wallet. Messaging runs for nobody else. */
export function TabLayout() {
  const hasHydrated = useBootstrapHasHydrated();
  const hasWallet = useBootstrapIsInitWallet();
  // The hooks stand before the early return, because React needs the same ones on each render;
  // `enabled` holds the gate back instead.
  useForceSecurityUpgradeGate({ enabled: hasHydrated && hasWallet });
  useEffect(followAppConfig, []);
  if (!hasHydrated) return null;
  return hasWallet ? <TabShell /> : <Redirect href="/(app)/(welcome)/create-or-import" />;
}

/**
 * Refreshes at mount and whenever the app becomes active. The returned function ends the
 * subscription on unmount.
 */
function followAppConfig(): () => void {
  void refreshAppConfig();
  return appState.subscribe((status) => {
    if (status === 'active') void refreshAppConfig();
  });
}
