/*
 * Loads the ids that a user has blocked and keeps them in memory for five minutes. Callers with
 * the same key share a running load unless they force a new one. Entries remember the wallet
 * session and identity they were loaded under and count only while both are still the current
 * ones. Invalidation also disowns a running load, whose late answer is then rejected.
 */
import { captureError } from '@/api/log/captureError';
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { clock } from '@/platform/clock/clock';
import { toRecord } from './answers';
import { imRequest } from './imRequest';
import { isWithin } from './projectionRead';
import { getImRequestIdentitySnapshot, type ImRequestIdentity } from './requestIdentity';
import { IM_ROOT } from './requestPath';

const FRESH_MS = 300_000;
/**
 * The most users whose lists are kept at once.
 */
const MAX_KEYS = 32;

interface BlocksOwner {
  readonly wallet: WalletCoreSessionScope;
  readonly identity: ImRequestIdentity;
}
interface LoadedBlocks extends BlocksOwner {
  readonly loadedAt: number;
  readonly values: ReadonlySet<string>;
}
interface PendingBlocks extends BlocksOwner {
  readonly request: Promise<ReadonlySet<string>>;
}

/** Both by the own messaging user id. */
const loaded = new Map<string, LoadedBlocks>();
/**
 * At most one load per key counts; a forced one takes the place of the one before it.
 */
const pending = new Map<string, PendingBlocks>();

/** The ids of all whom the user has blocked. */
export async function listImPrivateBlocks(
  key: string,
  force = false,
): Promise<ReadonlySet<string>> {
  // Forcing skips the running load as well as the cache, since either may predate a change.
  if (!force) {
    const known = peekImPrivateBlocks(key);
    if (known) return known;
    const running = pending.get(key);
    if (running && isCurrent(running)) return running.request;
  }
  // Taken before the request, so that a switch of session or identity on the way can be noticed.
  const owner = { wallet: getWalletCoreSessionScope(), identity: getImRequestIdentitySnapshot() };
  const request: Promise<ReadonlySet<string>> = imRequest(`${IM_ROOT}/social/blocks`)
    .then((answer) => {
      // The load must still be the registered one. If a forced load has replaced it or the key was
      // invalidated, it rejects and doesn't overwrite newer data.
      if (!isCurrent(owner) || pending.get(key)?.request !== request) {
        throw new Error('IM_PRIVATE_BLOCKS_STALE');
      }
      const values = parseBlocks(answer);
      keep(key, { ...owner, values, loadedAt: clock.now() });
      return values;
    })
    .finally(() => {
      // Runs after failures too, so the next call can try again. The comparison keeps an older
      // load from removing a newer one's entry.
      if (pending.get(key)?.request === request) pending.delete(key);
    });
  pending.set(key, { ...owner, request });
  return request;
}

/** The same without loading anything; undefined when it isn't known. */
export function peekImPrivateBlocks(key: string): ReadonlySet<string> | undefined {
  const entry = loaded.get(key);
  return entry && isCurrent(entry) && isWithin(FRESH_MS, entry.loadedAt) ? entry.values : undefined;
}

export function invalidateImPrivateBlocks(key: string): void {
  loaded.delete(key);
  pending.delete(key);
}

export function invalidateAllImPrivateBlocks(): void {
  loaded.clear();
  pending.clear();
}

/**
 * Returns at once. A failure is only logged, and a later call loads again.
 */
export function prewarmImPrivateBlocks(key: string): void {
  listImPrivateBlocks(key).catch((error) => {
    captureError(error, { operation: 'native_im_private_blocks_prewarm' });
  });
}

function isCurrent({ wallet, identity }: BlocksOwner): boolean {
  // Compares by reference, so a new session or identity object ends all earlier entries even if
  // its contents are equal.
  return wallet === getWalletCoreSessionScope() && identity === getImRequestIdentitySnapshot();
}

function keep(key: string, entry: LoadedBlocks): void {
  loaded.set(key, entry);
  // A map keeps the order in which keys were first added, and setting a key again doesn't move it.
  // A 33rd key therefore drops the one added longest ago, even if that was reloaded lately.
  const [earliest] = loaded.keys();
  if (loaded.size > MAX_KEYS && earliest !== undefined) loaded.delete(earliest);
}

function parseBlocks(answer: unknown): ReadonlySet<string> {
  const { userIds } = toRecord(answer);
  if (!Array.isArray(userIds)) throw new Error('Invalid private block list');
  // Rejects the whole list instead of skipping the bad id, so a partial list can't pass for a full
  // one.
  if (!userIds.every((id) => typeof id === 'string'))
    throw new Error('Invalid private block identity');
  return new Set(userIds);
}
