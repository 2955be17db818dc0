import { captureError } from '@/api/log/captureError';
import { files } from '@/platform/files/files';
import { cacheFolder, cacheRoot, isExpired, readEntry } from './cacheEntry';

const ATTACHMENT_CACHE_MAX_BYTES = 268_435_456;
const KEY = /^[\da-f]{64}$/;

let running: Promise<void> | null = null;

/** One sweep at a time: removes what is torn or old, then what was used longest ago until the rest fits. */
export function sweepCache(isInUse: (key: string) => boolean): Promise<void> {
  running ??= sweep(isInUse)
    .catch((error) => captureError(error, { operation: 'im_attachment_cache_prune' }))
    .finally(() => {
      running = null;
    });
  return running;
}

/** Resolves when no sweep runs. */
export async function waitForSweep(): Promise<void> {
  while (running) await running;
}

async function sweep(isInUse: (key: string) => boolean): Promise<void> {
  const names = await files.list(cacheRoot());
  const folders = await Promise.all(
    names
      .filter((name) => KEY.test(name))
      .map(async (key) => ({ key, entry: await readEntry(cacheFolder(key)) })),
  );
  let total = folders.reduce((sum, { entry }) => sum + (entry?.size ?? 0), 0);
  folders.sort((a, b) => (a.entry?.accessedAt ?? 0) - (b.entry?.accessedAt ?? 0));
  for (const { key, entry } of folders) {
    if (isInUse(key)) continue;
    const isKept = entry && !isExpired(entry) && total <= ATTACHMENT_CACHE_MAX_BYTES;
    if (isKept) continue;
    await files.remove(cacheFolder(key));
    total -= entry?.size ?? 0;
  }
}
