/*
 * Connects the app's outside signals to one scheduler: language changes, update checks, session
 * changes, the app's status and a timer all end in a call of schedule. The scheduler's run does a
 * sync and then opens a waiting notification if one of the signals asked for that. The function
 * returned undoes every subscription and clears the flag that a sync still under way looks at.
 */
import { subscribeWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { appState } from '@/platform/app-state/appState';
import type { AppStatus } from '@/platform/app-state/types';
import { incomingCall } from '@/platform/incoming-call/incomingCall';
import { i18n } from '@/ui/i18n/i18n';
import { installNotificationPresentation } from '../notifications/installNotificationPresentation';
import { openPendingNotification } from '../notifications/notificationNavigation';
import { subscribeOtaUpdateCheck } from '../otaRing';
import { reportAs } from '../reportAs';
import {
  clientEventQueue,
  flushClientEvents,
  queueCapturedClientEvent,
} from '../telemetry/clientEvents';
import { syncClient } from './syncClient';
import { createClientRuntimeSyncScheduler } from './syncScheduler';

const SYNC_PERIOD_MS = 60_000;

/** Keeps the server's record of this installation up to date. Gives the function that ends it. */
export function startClientRuntime(identity: string): () => void {
  installNotificationPresentation();
  let isRunning = true;
  let lastStatus = appState.current();
  const { schedule, cancel } = createClientRuntimeSyncScheduler(
    async ({ coldStart, navigate }) => {
      // Passed as a function, since a plain value would not show a stop that comes while the sync
      // is waiting.
      await syncClient({ identity, coldStart, isRunning: () => isRunning });
      if (isRunning && navigate) openPendingNotification();
    },
    (error, coldStart) =>
      reportAs(coldStart ? 'client_platform_bootstrap' : 'client_platform_foreground')(error),
  );

  // A failure to set the language is reported and swallowed, so the sync is asked for either way.
  // The call at the end of the setup also brings the first sync.
  const followLanguage = async () => {
    await syncNativeNotificationLanguage().catch(reportAs('sync_notification_language'));
    schedule();
  };
  i18n.on('languageChanged', followLanguage);
  const unsubscribes = [
    subscribeOtaUpdateCheck(({ type }) => type === 'ring' && schedule(true)),
    subscribeWalletCoreSessionScope(() => {
      clientEventQueue.resume();
      schedule();
    }),
    appState.subscribe((status) => {
      // Only the change to "active" counts; a repeated "active" must not open a notification
      // again.
      if (status === 'active' && lastStatus !== 'active') {
        clientEventQueue.resume();
        schedule(true);
      }
      lastStatus = status;
      void recordStatus(status);
    }),
  ];
  // Nothing is asked for while the app is in the background; the return to "active" does that at
  // once.
  const timer = setInterval(() => lastStatus === 'active' && schedule(), SYNC_PERIOD_MS);
  void followLanguage();

  return () => {
    isRunning = false;
    cancel();
    clearInterval(timer);
    i18n.off('languageChanged', followLanguage);
    for (const unsubscribe of unsubscribes) unsubscribe();
    // The queue belongs to the module and outlives this runtime; the next sync resumes it.
    clientEventQueue.pause();
  };
}

async function recordStatus(state: AppStatus): Promise<void> {
  await queueCapturedClientEvent('app_state_changed', { state });
  await flushClientEvents();
}

/** The system's screen for incoming calls speaks the app's language. */
async function syncNativeNotificationLanguage(): Promise<void> {
  await incomingCall?.configureLanguage?.(i18n.resolvedLanguage ?? i18n.language);
}
