/*
 * Prepares the database and turns its progress into one gate that picks the routes, the waiting
 * screen or the recovery notice. The providers stay mounted around all three, so a change of gate
 * swaps only what is inside them. The client runtime stands beside them and is enabled once
 * preferences and database are both ready.
 */
import { useLayoutEffect } from 'react';
import { AppProviders } from '@/shell/providers/AppProviders';
import { useRootLayoutState } from '@/shell/providers/useRootLayoutState';
import { useRootRuntimeEffects } from '@/shell/providers/useRootRuntimeEffects';
import { useRecoveryNavigation } from '@/ui/errors/useRecoveryNavigation';
import { AppRoutes } from './AppRoutes';
import { DatabaseStartupWaiting } from './DatabaseStartupWaiting';
import { ensureNavigationDedupeInstalled } from './navigationDedupe';
import { RootClientPlatformRuntime } from './RootClientPlatformRuntime';
import { resolveStartupGate } from './resolveStartupGate';
import { StartupRecovery } from './StartupRecovery';
import { useAppTelemetryIdentity } from './useAppTelemetryIdentity';
import { useRootDatabaseBootstrap } from './useRootDatabaseBootstrap';
import { useRootMigrationInitialization } from './useRootMigrationInitialization';
import { useStartupDeadline } from './useStartupDeadline';

const DATABASE_DEADLINE_MS = 30_000;

/** The frame of the app: the providers, and in them the routes as soon as the database stands. */
export function RootLayoutNav() {
  // Replaces router.push once for the process; a remount finds it installed and leaves it alone.
  useLayoutEffect(ensureNavigationDedupeInstalled, []);
  const { hasHydrated, ...appearance } = useRootLayoutState();
  useAppTelemetryIdentity({ hasHydrated });
  useRootRuntimeEffects();

  const { success, error, retry } = useRootDatabaseBootstrap();
  // An error settles the wait as well, so the deadline applies only to a run that has given no
  // answer.
  const isSettled = success || error !== undefined;
  const { timedOut, retryWaiting } = useStartupDeadline(isSettled, DATABASE_DEADLINE_MS);
  useRootMigrationInitialization({ migrationSuccess: success, migrationError: error });
  // Stricter than the gate: the routes open on database success alone, while notifications and the
  // client runtime also need the stored preferences.
  const isReady = hasHydrated && success;

  const startAgain = () => {
    retryWaiting();
    // After a mere timeout the run may still be going, so only the waiting begins anew. After an
    // error the run itself has to start again.
    if (error) retry();
  };
  const gate = resolveStartupGate({ success, error, timedOut });
  return (
    <>
      <AppProviders {...appearance} notificationsReady={isReady}>
        {gate === 'ready' ? <AppRoutes /> : null}
        {gate === 'waiting' ? <DatabaseStartupWaiting /> : null}
        {gate === 'failed' ? (
          <StartupRecovery
            error={error ?? new Error('Database startup timed out')}
            onRetry={startAgain}
          />
        ) : null}
      </AppProviders>
      <RootRecoveryNavigation />
      <RootClientPlatformRuntime enabled={isReady} />
    </>
  );
}

/** Redraws with every change of route, which the whole frame must not. */
function RootRecoveryNavigation() {
  useRecoveryNavigation();
  return null;
}
