import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { cacheRoot } from './cache/cacheEntry';
import { type CachedMedia, loadMedia, type MediaSource, validateType } from './cache/loadMedia';
import { sweepCache, waitForSweep } from './cache/sweepCache';
import { checkSignal, waitFor } from './mediaAbortError';
import { usableLocalMedia } from './usableLocalMedia';

export interface MediaRequest extends MediaSource {
  /** Whose copy it is: others get one of their own. */
  readonly scope: string;
  /** A copy on this device; it is taken instead if it is still there. */
  readonly localUri?: string;
  /** Tells the same file under changing addresses. */
  readonly cacheKey?: string;
  readonly signal?: AbortSignal;
  /** A fraction, or null where nobody knows how much there is. */
  readonly onProgress?: (fraction: number | null) => void;
}

export interface AcquiredMedia extends CachedMedia {
  /** To be called when the file is no longer needed: until then it stays. */
  readonly release: () => void;
}

/** One download, for all who ask for its file. */
interface MediaFlight {
  readonly controller: AbortController;
  /** Those who hold it. */
  readonly users: Set<(fraction: number | null) => void>;
  readonly promise: Promise<CachedMedia>;
}

const flights = new Map<string, MediaFlight>();

/** A file on this device for the attachment, fetched if need be. */
export async function acquireMedia(request: MediaRequest): Promise<AcquiredMedia> {
  const { signal, localUri, uri } = request;
  checkSignal(signal);
  const local = await usableLocalMedia(localUri || uri);
  checkSignal(signal);
  if (local) return { uri: local, mimeType: '', release: () => {} };
  const key = keyFor(request);
  await waitForSweep();
  checkSignal(signal);
  const running = flights.get(key);
  if (running?.controller.signal.aborted) {
    await running.promise.catch(() => {});
    return acquireMedia(request);
  }
  return hold(running ?? startFlight(request, key), key, request);
}

function startFlight(source: MediaSource, key: string): MediaFlight {
  const controller = new AbortController();
  const users: MediaFlight['users'] = new Set();
  const onProgress = (fraction: number | null) => {
    for (const tell of [...users]) tell(fraction);
  };
  const promise = loadMedia(source, key, { controller, onProgress });
  const flight = { controller, users, promise };
  flights.set(key, flight);
  return flight;
}

/** The flight ends with its last holder; the sweep leaves alone what is held. */
async function hold(
  flight: MediaFlight,
  key: string,
  { signal, kind, onProgress }: MediaRequest,
): Promise<AcquiredMedia> {
  const user = (fraction: number | null) => onProgress?.(fraction);
  flight.users.add(user);
  const release = () => {
    signal?.removeEventListener('abort', release);
    if (!flight.users.delete(user) || flight.users.size > 0) return;
    flight.controller.abort();
    const leave = () => {
      if (flights.get(key) === flight) flights.delete(key);
      void sweepCache((other) => flights.has(other));
    };
    flight.promise.then(leave, leave);
  };
  signal?.addEventListener('abort', release);
  try {
    const media = await waitFor(flight.promise, signal);
    checkSignal(signal);
    validateType(media.mimeType, kind);
    signal?.removeEventListener('abort', release);
    return { ...media, release };
  } catch (error) {
    release();
    throw error;
  }
}

function keyFor({ scope, cacheKey, uri }: MediaRequest): string {
  if (!scope) throw new Error('Media cache unavailable');
  cacheRoot();
  const { protocol, username, password } = new URL(uri);
  const isWeb = protocol === 'http:' || protocol === 'https:';
  if (!isWeb || username || password) throw new Error('Unsupported media URL');
  return bytesToHex(sha256(utf8ToBytes(`${scope}\n${cacheKey?.trim() || uri}`)));
}
