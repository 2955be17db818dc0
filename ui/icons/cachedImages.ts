import { Image } from 'expo-image';
import { clock } from '@/platform/clock/clock';

/** What an image view draws. The fixed key keeps it from loading again when a list is redrawn. */
export interface CachedImageSource {
  uri: string;
  cacheKey: string;
}

type ImageUri = string | null | undefined;

const FAILURE_LIFETIME_MS = 180_000;
const MAX_SOURCES = 512;
const MAX_FAILURES = 256;
const MAX_PREFETCHED = 512;

const sources = new Map<string, CachedImageSource>();
/** When each address failed last. */
const failures = new Map<string, number>();
const prefetched = new Set<string>();
const listeners = new Set<() => void>();

export function normalizeCachedImageUri(uri: ImageUri): string | undefined {
  return uri?.trim() || undefined;
}

/** One record for each address, the same at every call. */
export function getCachedImageSource(uri: ImageUri): CachedImageSource | undefined {
  const address = normalizeCachedImageUri(uri);
  if (!address) return undefined;
  const known = sources.get(address);
  if (known) return known;
  const source = { uri: address, cacheKey: address };
  makeRoom(sources, MAX_SOURCES);
  sources.set(address, source);
  return source;
}

/** Whether asking for the picture again is pointless for now. */
export function isImageUriFailed(uri: ImageUri): boolean {
  const address = normalizeCachedImageUri(uri);
  if (!address) return false;
  const failedAt = failures.get(address);
  if (failedAt === undefined) return false;
  if (clock.monotonicNow() - failedAt < FAILURE_LIFETIME_MS) return true;
  failures.delete(address);
  return false;
}

export function markImageUriFailed(uri: ImageUri): void {
  const address = normalizeCachedImageUri(uri);
  if (!address) return;
  makeRoom(failures, MAX_FAILURES);
  failures.set(address, clock.monotonicNow());
  prefetched.delete(address);
  for (const listener of listeners) listener();
}

export function subscribeImageFailures(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Loads pictures ahead of the views that will show them, each only once. */
export function prefetchUniqueImageUris(uris: readonly ImageUri[]): void {
  const batch: string[] = [];
  for (const uri of uris) {
    const address = normalizeCachedImageUri(uri);
    if (!address || !/^https?:\/\//.test(address)) continue;
    if (prefetched.has(address) || isImageUriFailed(address)) continue;
    if (prefetched.size >= MAX_PREFETCHED) prefetched.clear();
    prefetched.add(address);
    batch.push(address);
  }
  if (batch.length > 0) void prefetch(batch);
}

async function prefetch(batch: string[]): Promise<void> {
  const isLoaded = await Image.prefetch(batch, 'memory-disk').catch(() => false);
  if (isLoaded) return;
  for (const address of batch) prefetched.delete(address);
}

/** Drops the older half of a full memory. */
function makeRoom(memory: Map<string, unknown>, limit: number): void {
  if (memory.size < limit) return;
  for (const address of [...memory.keys()].slice(0, memory.size - limit / 2)) {
    memory.delete(address);
  }
}
