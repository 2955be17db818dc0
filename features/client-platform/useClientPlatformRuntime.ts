import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import { updateClientProfile } from '@/api/wallet-core/clientReports';
import { subscribeWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { appState } from '@/platform/app-state/appState';
import { i18n } from '@/ui/i18n/i18n';
import { getClientRuntimeContext } from './clientRuntimeContext';
import { createClientRuntimeSyncScheduler } from './syncScheduler';

/** "pending" holds the notification back until the wallets are loaded. */
export type RecipientSelection = 'selected' | 'missing' | 'pending';

const SYNC_PERIOD_MS = 60_000;

/**
 * Keeps the server's record of this installation up to date while the app runs. Telemetry, pushes
 * and notification routing do not run yet.
 */
export function useClientPlatformRuntime(
  enabled: boolean,
  selectedAddress: string | undefined,
  _selectRecipient: (address: string) => RecipientSelection,
): void {
  const identity = selectedAddress?.trim().toLowerCase() ?? '';
  // biome-ignore lint/correctness/useExhaustiveDependencies: every account gets a sync of its own
  useEffect(() => (enabled ? startRuntime() : undefined), [enabled, identity]);
}

/** Gives a function that stops it. */
function startRuntime(): () => void {
  const { schedule, cancel } = createClientRuntimeSyncScheduler(syncClient, (error, coldStart) =>
    captureError(error, {
      operation: coldStart ? 'client_platform_bootstrap' : 'client_platform_foreground',
    }),
  );
  const scheduleSync = () => schedule();
  let lastStatus = appState.current();
  const unsubscribeStatus = appState.subscribe((status) => {
    if (status === 'active' && lastStatus !== 'active') schedule(true);
    lastStatus = status;
  });
  const unsubscribeSession = subscribeWalletCoreSessionScope(scheduleSync);
  i18n.on('languageChanged', scheduleSync);
  const timer = setInterval(() => lastStatus === 'active' && schedule(), SYNC_PERIOD_MS);
  schedule();
  return () => {
    cancel();
    clearInterval(timer);
    i18n.off('languageChanged', scheduleSync);
    unsubscribeSession();
    unsubscribeStatus();
  };
}

async function syncClient(): Promise<void> {
  const context = await getClientRuntimeContext();
  // A server that can't be reached costs nothing: the next sync tells it again.
  void updateClientProfile(context).catch((error: unknown) =>
    captureError(error, { operation: 'update_client_profile' }),
  );
}
