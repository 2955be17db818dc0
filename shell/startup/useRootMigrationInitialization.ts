/*
 * Reacts to the outcome of the database migration: a failure is logged and captured, a success
 * starts the seeding of the wallet cache and schedules the recall of sent payments.
 */
import { useEffect, useRef } from 'react';
import { captureError } from '@/api/log/captureError';
import { devError, devLog } from '@/api/log/developmentLog';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import { recallSentPayments } from './recallSentPayments';
import { seedWalletCache } from './seedWalletCache';

/** Nobody confirms a payment sooner. */
const RECALL_WITHIN_MS = 3000;

interface MigrationResult {
  migrationSuccess: boolean;
  migrationError?: Error;
}

/** What follows the migration. The app opens meanwhile, with what the wallet cache holds. */
export function useRootMigrationInitialization(result: MigrationResult): void {
  const { migrationSuccess, migrationError } = result;
  // A ref keeps its value between renders, so the work starts once per mount even if the effect
  // runs again.
  const hasStarted = useRef(false);
  useEffect(() => {
    if (migrationError) {
      devError('Database migration failed:', migrationError);
      captureError(migrationError, { context: 'database_migration' });
    }
    if (!migrationSuccess || hasStarted.current) return;
    // Set before the work begins: a seeding that fails is reported but not tried again.
    hasStarted.current = true;
    devLog('Database migration succeeded');
    seedWalletCache().catch((error: unknown) => {
      devError('Failed to call init functions:', error);
      captureError(error, { context: 'init_db_functions' });
    });
    // Does not wait for the seeding, which may still be running or have failed by then.
    scheduleIdleWork(() => void recallSentPayments(), RECALL_WITHIN_MS);
  }, [migrationSuccess, migrationError]);
}
