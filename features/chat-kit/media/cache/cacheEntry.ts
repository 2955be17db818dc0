import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';

/** Written last: a folder with a valid one holds a whole file. */
interface AttachmentCacheEntry {
  /** Of the file beside it. */
  readonly name: string;
  readonly mimeType: string;
  readonly size: number;
  /** When it was last asked for. */
  readonly accessedAt: number;
}

const ATTACHMENT_CACHE_MAX_AGE_MS = 604_800_000;
const NAME = /^(?!\.)[\p{L}\p{N} ._()-]{1,140}$/u;
const ENTRY_FILE = 'entry.json';

export function cacheRoot(): string {
  if (!files.cacheDirectory) throw new Error('Media cache unavailable');
  return `${files.cacheDirectory}im-attachments-v1/`;
}

export function cacheFolder(key: string): string {
  return `${cacheRoot()}${key}/`;
}

/** Nothing for a folder whose file is missing or torn. */
export async function readEntry(folder: string): Promise<AttachmentCacheEntry | undefined> {
  const text = await files.readText(folder + ENTRY_FILE).catch(() => '');
  const entry = parseJson(text);
  if (!isEntry(entry)) return undefined;
  const size = await files.readSize(folder + entry.name).catch(() => null);
  return size === entry.size ? entry : undefined;
}

export async function writeEntry(
  folder: string,
  entry: Omit<AttachmentCacheEntry, 'accessedAt'>,
): Promise<void> {
  const record = { ...entry, accessedAt: clock.now() };
  await files.writeText(folder + ENTRY_FILE, JSON.stringify(record));
}

export function isExpired({ accessedAt }: AttachmentCacheEntry): boolean {
  return clock.now() - accessedAt > ATTACHMENT_CACHE_MAX_AGE_MS;
}

function isEntry(entry: unknown): entry is AttachmentCacheEntry {
  return (
    isRecord(entry) &&
    typeof entry.name === 'string' &&
    NAME.test(entry.name) &&
    typeof entry.mimeType === 'string' &&
    Number.isFinite(entry.accessedAt) &&
    Number.isFinite(entry.size) &&
    Number(entry.size) > 0
  );
}
