import { keyValue } from '@/platform/key-value/keyValue';
import { updates } from '@/platform/updates/updates';
import { getOtaRing, type OtaRing } from '../otaRing';

export type OtaStage = 'download_started' | 'download_completed' | 'failed';
export type OtaStageObserver = (
  stage: OtaStage,
  reason?: 'download_failed' | 'unknown',
) => Promise<void>;

const DISMISSED_KEY = 'dismissed-ota-update-id-v1';

let running: { ring: OtaRing; result: Promise<string | null> } | null = null;

/**
 * The id of the update that waits for this phone, or null. Callers at the same time share one
 * answer, which is always for the ring they ask for.
 */
export async function checkOtaUpdate(): Promise<string | null> {
  const ring = await getOtaRing();
  if (running && running.ring !== ring) {
    await running.result.catch(() => {});
    return checkOtaUpdate();
  }
  running ??= {
    ring,
    result: checkSelectedOtaUpdate().finally(() => {
      running = null;
    }),
  };
  return running.result;
}

async function checkSelectedOtaUpdate(): Promise<string | null> {
  if (!updates.isEnabled) return null;
  const found = await updates.check();
  if (found.kind === 'none') return null;
  return found.kind === 'update' ? found.id : `rollback:${updates.updateId ?? 'embedded'}`;
}

/** Ends in a new start of the app. The observer is waited for, as nothing runs after that. */
export async function downloadAndReloadOtaUpdate(observe: OtaStageObserver): Promise<void> {
  const report: OtaStageObserver = (...stage) => observe(...stage).catch(() => {});
  let reason: 'download_failed' | 'unknown' = 'download_failed';
  await report('download_started');
  try {
    await updates.fetch();
    reason = 'unknown';
    await report('download_completed');
    await updates.reload();
  } catch (error) {
    await report('failed', reason);
    throw error;
  }
}

/** The last update that the user put off or read a notice of. */
export function getDismissedOtaUpdateId(): string | null {
  return keyValue.get(DISMISSED_KEY);
}

export function setDismissedOtaUpdateId(updateId: string): void {
  keyValue.set(DISMISSED_KEY, updateId);
}
