/*
 * Puts one part of a file into the storage and returns the etag that the storage answers with. A
 * lost connection, a passing status or a success without an etag gets a second attempt; any other
 * refusal ends it at once. The scope is checked after each attempt, so a cancelled upload neither
 * tries again nor returns a mark.
 */
import { withImRequestTimeout } from '@/im/requests/requestRecovery';
import { httpFetch } from '@/platform/http/http';
import { toLocalAddress } from '@/platform/local-sites/localSites';
import type { PartTarget } from './partTarget';
import type { UploadScope } from './uploadScope';

/**
 * Each attempt gets this time anew.
 */
const TIMEOUT_MS = 90_000;
const ATTEMPTS = 2;

/** Puts a part into the storage, twice if need be, and gives the storage's mark for it. */
export async function sendPart(
  target: PartTarget,
  bytes: Uint8Array<ArrayBuffer>,
  scope: UploadScope,
): Promise<string> {
  for (let attempt = 1; ; attempt += 1) {
    const isLast = attempt === ATTEMPTS;
    const answer = await put(target, bytes, scope.signal).catch((cause: unknown) => {
      // Comes first, so that a cancelled upload is reported as cancelled and not as interrupted.
      scope.requireCurrent();
      if (isLast) throw new Error('social.mediaUploadInterrupted', { cause });
    });
    scope.requireCurrent();
    // Reached without an answer only after the first attempt, since a failure of the last one has
    // thrown above.
    if (!answer) continue;
    if (answer.ok && answer.etag) return answer.etag;
    if (isLast || !isPassing(answer)) throw refusalOf(answer);
  }
}

interface StorageAnswer {
  readonly status: number;
  readonly ok: boolean;
  readonly etag: string | null;
}

/** The address alone opens the storage: none of the user's credentials go along. */
function put(
  { url, headers }: PartTarget,
  body: Uint8Array<ArrayBuffer>,
  signal: AbortSignal,
): Promise<StorageAnswer> {
  return withImRequestTimeout(TIMEOUT_MS, signal, async (limited) => {
    const {
      status,
      ok,
      headers: answered,
    } = await httpFetch(toLocalAddress(url), {
      method: 'PUT',
      headers,
      body,
      credentials: 'omit',
      redirect: 'error',
      signal: limited,
    });
    return { status, ok, etag: answered.get('etag') };
  });
}

function isPassing({ status, ok }: StorageAnswer): boolean {
  // A 503 is tried again, a 403 is not. An ok answer comes here only when its etag is missing.
  return ok || status === 408 || status === 429 || status >= 500;
}

function refusalOf({ status, ok }: StorageAnswer): Error {
  if (ok) return new Error('MEDIA_UPLOAD_ETAG_MISSING');
  const cause = new Error(`MEDIA_UPLOAD_HTTP_${status}`);
  return new Error('social.mediaUploadFailed', { cause });
}
