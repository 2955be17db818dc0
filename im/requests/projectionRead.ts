import {
  getWalletCoreSessionOwner,
  type WalletCoreSessionOwner,
} from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { clock } from '@/platform/clock/clock';
import { getImRequestIdentitySnapshot, type ImRequestIdentity } from './requestIdentity';
import { resolveImRequestPath } from './requestPath';

/** All that a list depends on. */
interface ProjectionScope {
  readonly baseUrl: string;
  readonly path: string;
  readonly owner: WalletCoreSessionOwner;
  readonly identity: ImRequestIdentity;
  readonly revision: number | undefined;
}

interface ProjectionState<T> {
  readonly scope: ProjectionScope;
  snapshot?: { readonly fetchedAt: number; readonly value: T };
  /** The load that others may join. */
  pending?: Promise<T>;
  latest?: Promise<T>;
}

const observationTimes = new WeakMap<object, number>();

/** When the loading of a list began that came from one of these readers. */
export function imDirectoryProjectionObservedAt(list: object): number | undefined {
  return observationTimes.get(list);
}

/**
 * Makes a reader of one list that many screens ask for. With `reuseRecent` it joins a running load or gives
 * what came within `freshMs`; without, it loads anew, and all who wait get the newest outcome.
 */
export function createImDirectoryProjectionRead<T extends object>(
  path: string,
  freshMs: number,
  load: () => Promise<T>,
  getRevision?: () => number,
): (reuseRecent: boolean) => Promise<T> {
  let state: ProjectionState<T> | undefined;

  const currentScope = (): ProjectionScope => ({
    baseUrl: getAppApiBaseUrl(),
    path: resolveImRequestPath(path),
    owner: getWalletCoreSessionOwner(),
    identity: getImRequestIdentitySnapshot(),
    revision: getRevision?.(),
  });

  async function observedLoad(): Promise<T> {
    const startedAt = clock.now();
    const value = await load();
    observationTimes.set(value, startedAt);
    return value;
  }

  function start(current: ProjectionState<T>): Promise<T> {
    /** The load that has overtaken this one, if any. */
    const findNewer = () => {
      if (state !== current || !isSameScope(current.scope, currentScope())) {
        throw new Error('NATIVE_IM_IDENTITY_STALE');
      }
      return current.latest === task ? undefined : current.latest;
    };
    const task: Promise<T> = observedLoad()
      .then(
        (value) => {
          const newer = findNewer();
          if (!newer) current.snapshot = { fetchedAt: clock.now(), value };
          return newer ?? value;
        },
        (error) => {
          const newer = findNewer();
          if (newer) return newer;
          throw error;
        },
      )
      .finally(() => {
        if (current.pending === task) current.pending = undefined;
      });
    return task;
  }

  return async (reuseRecent) => {
    const scope = currentScope();
    const { owner, identity } = scope;
    if (!owner.accountId || owner.terminalStatus || !identity.uid) return observedLoad();
    if (!state || !isSameScope(state.scope, scope)) state = { scope };

    const { pending, snapshot } = state;
    if (reuseRecent && pending) return pending;
    if (reuseRecent && snapshot && isWithin(freshMs, snapshot.fetchedAt)) return snapshot.value;
    state.snapshot = undefined;
    state.pending = start(state);
    state.latest = state.pending;
    return state.latest;
  };
}

/** A clock that was put back makes nothing fresh. */
export function isWithin(spanMs: number, since: number): boolean {
  const age = clock.now() - since;
  return age >= 0 && age < spanMs;
}

function isSameScope(one: ProjectionScope, other: ProjectionScope): boolean {
  return (
    one.baseUrl === other.baseUrl &&
    one.path === other.path &&
    one.owner === other.owner &&
    one.identity === other.identity &&
    one.revision === other.revision
  );
}
