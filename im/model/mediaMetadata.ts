import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { withoutDirectionMarks } from './directionMarks';

/** What a file's message tells of the file besides its address. */
export interface NativeImMediaMetadata {
  readonly originalName?: string;
  /** In seconds; set on videos that are sent as files. */
  readonly videoDuration?: number;
}

/** What a sender calls a file, as it may be shown. */
export function readFileName(value: unknown): string | undefined {
  return typeof value === 'string' ? withoutDirectionMarks(value) : undefined;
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
