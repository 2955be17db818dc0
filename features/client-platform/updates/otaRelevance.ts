import { updates } from '@/platform/updates/updates';
import { getOtaRing } from '../otaRing';
import type { OtaRelease } from '../parseOtaNotice';

/** What runs on this phone, as update notices see it. */
export interface OtaNoticeState {
  updateId: string | null;
  runtimeVersion: string | null;
  /** Null where there are no over-the-air updates. */
  audience: OtaRelease['audience'] | null;
  /** In milliseconds. */
  createdAt: number | null;
}

export async function currentOtaNoticeState(): Promise<OtaNoticeState> {
  const { isEnabled, updateId, runtimeVersion, createdAt } = updates;
  return {
    updateId,
    runtimeVersion,
    audience: isEnabled ? ((await getOtaRing()) ?? 'external') : null,
    createdAt: createdAt?.getTime() ?? null,
  };
}

/** Whether the release is newer than what runs, and meant for this phone. */
export function needsOtaNotice(release: OtaRelease, running: OtaNoticeState): boolean {
  return (
    running.createdAt !== null &&
    running.createdAt < release.publishedAt &&
    running.runtimeVersion === release.runtimeVersion &&
    running.audience === release.audience &&
    running.updateId !== release.updateId
  );
}
