import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';

/** What a file's message tells of the file besides its address. */
export interface NativeImMediaMetadata {
  readonly originalName?: string;
  /** In seconds; set on videos that are sent as files. */
  readonly videoDuration?: number;
}

/** These turn the text after them around, and "fdp.apk" would pass for a PDF. */
const DIRECTION_MARKS = /[\u202a-\u202e\u2066-\u2069]/g;

/** What a sender calls a file, as it may be shown. */
export function readFileName(value: unknown): string | undefined {
  return typeof value === 'string' ? value.replace(DIRECTION_MARKS, '') : undefined;
}

export function parseNativeImMediaMetadata(extra: unknown): NativeImMediaMetadata {
  const metadata = typeof extra === 'string' ? parseJson(extra) : undefined;
  if (!isRecord(metadata)) return {};
  const { originalName, kind, duration } = metadata;
  const isVideo = kind === 'zant.video' && typeof duration === 'number' && duration > 0;
  return {
    originalName: (typeof originalName === 'string' && originalName.trim()) || undefined,
    videoDuration: isVideo && Number.isFinite(duration) ? duration : undefined,
  };
}
