/*
 * Describes an available update and rebuilds one from stored data that may have any shape.
 */
import { isRecord } from '@/api/isRecord';

/** A newer version of the app that can be installed. */
export interface UpdateInfo {
  hasUpdate: boolean;
  updateType: 'optional' | 'force';
  currentVersion: string;
  latestVersion: string;
  downloadUrl?: string;
  packageSha256?: string;
  packageSizeBytes?: number;
  manifestUrl?: string;
  manifestSha256?: string;
  /** Release notes; may hold HTML. */
  updateDescription?: string;
  forceUpdateMessage?: string;
}

const TEXT_FIELDS = [
  'downloadUrl',
  'packageSha256',
  'manifestUrl',
  'manifestSha256',
  'updateDescription',
  'forceUpdateMessage',
] as const;

/**
 * Gives null unless both versions are strings; unfit optional fields are left out instead of
 * failing the whole.
 */
export function parseStoredUpdateInfo(value: unknown): UpdateInfo | null {
  if (!isRecord(value)) return null;
  const { currentVersion, latestVersion, packageSizeBytes } = value;
  if (typeof currentVersion !== 'string' || typeof latestVersion !== 'string') return null;
  // Both choices need an exact match: a missing or odd updateType becomes 'optional', so it
  // doesn't force an update.
  const info: UpdateInfo = {
    hasUpdate: value.hasUpdate === true,
    updateType: value.updateType === 'force' ? 'force' : 'optional',
    currentVersion,
    latestVersion,
  };
  for (const name of TEXT_FIELDS) {
    const text = value[name];
    if (typeof text === 'string') info[name] = text;
  }
  if (typeof packageSizeBytes === 'number') info.packageSizeBytes = packageSizeBytes;
  return info;
}
