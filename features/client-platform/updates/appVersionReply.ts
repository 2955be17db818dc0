/*
 * Turns the untyped reply of the version service into typed fields. A reply that isn't a record or
 * has no version name gives null, while other unusable fields become undefined and leave the rest
 * intact. Texts are trimmed on the way, so later comparisons of addresses and digests don't trip
 * over spaces.
 */
import { isRecord } from '@/api/isRecord';

export interface PackageDownload {
  downloadUrl: string;
  sha256?: string;
  sizeBytes?: number;
}

/** What the version service says of the newest package. */
export interface AppVersionReply {
  versionName: string;
  isForced: boolean;
  downloadUrl?: string;
  downloads: PackageDownload[];
  manifestUrl?: string;
  manifestSha256?: string;
  /** Release notes; may hold HTML. */
  updateContent?: string;
}

/**
 * Compared strictly: the text '3' doesn't force an update.
 */
const FORCED = 3;

/** Null when the service names no version. */
export function parseAppVersionReply(value: unknown): AppVersionReply | null {
  if (!isRecord(value)) return null;
  const versionName = text(value.versionName);
  if (!versionName) return null;
  return {
    versionName,
    isForced: value.updateType === FORCED,
    downloadUrl: text(value.downloadUrl),
    downloads: Array.isArray(value.downloads) ? value.downloads.flatMap(parseDownload) : [],
    manifestUrl: text(value.manifestUrl),
    manifestSha256: text(value.manifestSha256),
    updateContent: text(value.updateContent),
  };
}

/**
 * Gives a list so that flatMap drops entries that aren't records. An entry without an address
 * stays, as its digest may still be used.
 */
function parseDownload(value: unknown): PackageDownload[] {
  if (!isRecord(value)) return [];
  const { sizeBytes } = value;
  return [
    {
      downloadUrl: text(value.downloadUrl) ?? '',
      sha256: text(value.sha256),
      sizeBytes: typeof sizeBytes === 'number' && sizeBytes > 0 ? sizeBytes : undefined,
    },
  ];
}

/** Undefined for an empty text, too. */
function text(value: unknown): string | undefined {
  return typeof value === 'string' && value.trim() !== '' ? value.trim() : undefined;
}
