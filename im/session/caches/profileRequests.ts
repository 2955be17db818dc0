/*
 * Collects single requests for profiles and sends them together. `requestNativeImProfile` joins
 * the open batch of its scope; 50 ms after the batch was opened its timer closes it, and
 * `dispatch` cuts it into calls of at most 100 users, so 250 requests become 100, 100 and 50.
 * `answer` then settles the promises of its own slice.
 */
import { listImProfiles } from '@/im/requests/profiles';
import { type NativeImProfile, parseNativeImProfile } from '../../requests/nativeImProfile';
import { captureImUser } from './captureImUser';

interface ProfileRequest {
  readonly userId: string;
  readonly resolve: (profile: NativeImProfile | null) => void;
  readonly reject: (error: unknown) => void;
}

interface Batch {
  readonly isCurrent: () => boolean;
  readonly requests: ProfileRequest[];
}

const GATHER_MS = 50;
const MAX_USERS = 100;

/** By resource scope. */
const openBatches = new Map<string, Batch>();

/** Gathers what is asked within some moments into one call; null for a user of whom the service tells nothing. */
export function requestNativeImProfile(
  scope: string,
  userId: string,
): Promise<NativeImProfile | null> {
  return new Promise((resolve, reject) => {
    openBatch(scope).requests.push({ userId, resolve, reject });
  });
}

function openBatch(scope: string): Batch {
  const open = openBatches.get(scope);
  // A batch whose user is gone takes no more requests, since `dispatch` would reject them with the
  // rest.
  if (open?.isCurrent()) return open;
  const batch: Batch = { isCurrent: captureImUser(), requests: [] };
  openBatches.set(scope, batch);
  setTimeout(() => {
    // A newer batch may hold the scope by now, and it has to stay open for its own callers.
    if (openBatches.get(scope) === batch) openBatches.delete(scope);
    dispatch(batch);
  }, GATHER_MS);
  return batch;
}

function dispatch({ isCurrent, requests }: Batch): void {
  if (!isCurrent()) {
    for (const { reject } of requests) reject(new Error('NATIVE_IM_IDENTITY_STALE'));
    return;
  }
  for (let start = 0; start < requests.length; start += MAX_USERS) {
    // Not awaited, so the slices run side by side and a failed call rejects only the requests of
    // its slice.
    answer(requests.slice(start, start + MAX_USERS));
  }
}

async function answer(requests: readonly ProfileRequest[]): Promise<void> {
  try {
    const records = await listImProfiles(requests.map(({ userId }) => userId));
    const profiles = new Map<string, NativeImProfile>();
    for (const record of records) {
      const profile = parseNativeImProfile(record);
      if (profile) profiles.set(profile.userId, profile);
    }
    // Matched by id, so the order of the records doesn't matter; a record that can't be parsed
    // gives null, just like a missing one.
    for (const { userId, resolve } of requests) resolve(profiles.get(userId) ?? null);
  } catch (error) {
    for (const { reject } of requests) reject(error);
  }
}
