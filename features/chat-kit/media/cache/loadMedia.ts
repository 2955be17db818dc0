import { captureError } from '@/api/log/captureError';
import { files } from '@/platform/files/files';
import type { Download } from '@/platform/files/types';
import { checkSignal, mediaAbortError } from '../mediaAbortError';
import { cacheFolder, isExpired, readEntry, writeEntry } from './cacheEntry';
import { mediaFileName } from './mediaFileName';

export interface CachedMedia {
  readonly uri: string;
  readonly mimeType: string;
}

/** What decides how a file is fetched and named. */
export interface MediaSource {
  readonly uri: string;
  readonly name?: string;
  readonly kind?: 'audio' | 'video';
}

export interface LoadOptions {
  /** Aborted by the load itself when nothing comes any more. */
  readonly controller: AbortController;
  /** A fraction, or null where the server doesn't say how much there is. */
  readonly onProgress: (fraction: number | null) => void;
}

const ATTACHMENT_DOWNLOAD_IDLE_TIMEOUT_MS = 90_000;
const UNKNOWN_TYPE = 'application/octet-stream';

/** The file of the key's folder, fetched if it isn't there. */
export async function loadMedia(
  source: MediaSource,
  key: string,
  options: LoadOptions,
): Promise<CachedMedia> {
  const { signal } = options.controller;
  const folder = cacheFolder(key);
  const entry = await readEntry(folder);
  checkSignal(signal);
  if (entry && !isExpired(entry)) {
    validateType(entry.mimeType, source.kind);
    await writeEntry(folder, entry);
    return { uri: folder + entry.name, mimeType: entry.mimeType };
  }
  await files.remove(folder);
  await files.makeFolder(folder);
  checkSignal(signal);
  return fetchMedia(source, folder, options);
}

export function validateType(type: string, kind: MediaSource['kind']): void {
  if (!kind || !type || type === UNKNOWN_TYPE || type.startsWith(`${kind}/`)) return;
  throw new Error(`Downloaded content is not ${kind}`);
}

async function fetchMedia(
  source: MediaSource,
  folder: string,
  { controller, onProgress }: LoadOptions,
): Promise<CachedMedia> {
  const { signal } = controller;
  let isTimedOut = false;
  const giveUp = () => {
    isTimedOut = true;
    controller.abort();
  };
  let idle = setTimeout(giveUp, ATTACHMENT_DOWNLOAD_IDLE_TIMEOUT_MS);
  try {
    const part = `${folder}download.part`;
    const download = await files.download(source.uri, part, {
      signal,
      onProgress: (written, expected) => {
        clearTimeout(idle);
        idle = setTimeout(giveUp, ATTACHMENT_DOWNLOAD_IDLE_TIMEOUT_MS);
        onProgress(expected > 0 ? Math.min(1, written / expected) : null);
      },
    });
    checkSignal(signal);
    return await admit(source, folder, part, download, signal);
  } catch (error) {
    await files
      .remove(folder)
      .catch((failure) => captureError(failure, { operation: 'im_attachment_partial_cleanup' }));
    if (isTimedOut) throw new Error('Media download timed out');
    throw signal.aborted ? mediaAbortError() : error;
  } finally {
    clearTimeout(idle);
  }
}

/** Takes the download for the whole file that it should be. */
async function admit(
  source: MediaSource,
  folder: string,
  part: string,
  { status, headers, mimeType }: Download,
  signal: AbortSignal,
): Promise<CachedMedia> {
  if (status !== 200) throw new Error(`Media download failed (${status})`);
  const told = headers['content-type'] || mimeType || UNKNOWN_TYPE;
  const type = told.split(';')[0]?.trim().toLowerCase() ?? '';
  validateType(type, source.kind);
  const size = await files.readSize(part);
  const announced = headers['content-encoding'] ? 0 : Number(headers['content-length'] ?? 0);
  if (!size || (announced > 0 && announced !== size)) throw new Error('Incomplete media download');
  const name = mediaFileName(source.name, source.uri, type);
  checkSignal(signal);
  await files.move(part, folder + name);
  checkSignal(signal);
  await writeEntry(folder, { name, mimeType: type, size });
  return { uri: folder + name, mimeType: type };
}
