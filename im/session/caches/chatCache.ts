import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import { createSignal } from '@/platform/signal/createSignal';
import { joinFlight, type SharedFlight, staleRequest, startFlight } from './sharedFlight';

interface Lifetimes {
  readonly freshMs?: number;
  readonly retainMs?: number;
}

interface LoadOptions<Value> {
  /** Asks the server though a fresh value is held. */
  readonly force?: boolean;
  readonly onLoaded?: (value: Value) => void;
}

/** Gets the signal and the check of the shared load, which outlives its first caller. */
type Loader<Value> = (scope: Required<ImRequestScope>) => Promise<Value>;

/** Without a key all entries are meant. */
type InvalidationListener = (key: string | undefined, deleted: boolean) => void;

/** Values of one wallet session: under another one they can't be read any more. */
export interface ChatCache<Value> {
  /** A fresh value. */
  read(key: string): Value | undefined;
  /** A value that may be older, to be shown while a newer one is loaded. */
  peek(key: string): Value | undefined;
  write(key: string, value: Value, lifetimes?: Lifetimes): void;
  /** The function throws once the entry has been invalidated, or the wallet session has changed. */
  capture(key: string): () => void;
  /** With `update` a known change is made to the value, which stays as fresh as it was. */
  invalidate(key: string, update?: (value: Value) => Value): void;
  delete(key: string): void;
  clear(): void;
  subscribeInvalidation(listener: InvalidationListener): () => void;
  /** Callers of one key share one load, which ends when nobody waits for it any more. */
  load(
    key: string,
    scope: ImRequestScope,
    loader: Loader<Value>,
    options?: LoadOptions<Value>,
  ): Promise<Value>;
}

interface Entry<Value> {
  held?: { readonly value: Value };
  freshUntil: number;
  retainUntil: number;
  /** Replaced by every invalidation. */
  token: object;
  flight?: SharedFlight<Value>;
}

const MAX_ENTRIES = 100;
const FRESH_MS = 30_000;

export function createChatCache<Value>(freshMs = FRESH_MS, retainMs = freshMs): ChatCache<Value> {
  /** Least recently created or written first. */
  const entries = new Map<string, Entry<Value>>();
  const invalidations = createSignal<Parameters<InvalidationListener>>();

  function remove(name: string): void {
    const entry = entries.get(name);
    entries.delete(name);
    entry?.flight?.controller.abort();
  }

  function open(name: string): Entry<Value> {
    const held = entries.get(name);
    if (held) return held;
    const entry: Entry<Value> = { freshUntil: 0, retainUntil: 0, token: {} };
    entries.set(name, entry);
    for (const oldest of entries.keys()) {
      if (entries.size <= MAX_ENTRIES) break;
      remove(oldest);
    }
    return entry;
  }

  function capture(key: string): () => void {
    const session = getWalletCoreSessionScope();
    const name = entryName(session, key);
    const { token } = open(name);
    return () => {
      const isCurrent =
        getWalletCoreSessionScope() === session && entries.get(name)?.token === token;
      if (!isCurrent) throw staleRequest();
    };
  }

  function write(key: string, value: Value, lifetimes: Lifetimes = {}): void {
    const name = currentName(key);
    const entry = open(name);
    const now = clock.now();
    entry.held = { value };
    entry.freshUntil = now + (lifetimes.freshMs ?? freshMs);
    entry.retainUntil = now + (lifetimes.retainMs ?? retainMs);
    entries.delete(name);
    entries.set(name, entry);
  }

  function read(key: string): Value | undefined {
    const entry = entries.get(currentName(key));
    return entry && entry.freshUntil > clock.now() ? entry.held?.value : undefined;
  }

  return {
    read,
    peek: (key) => {
      const entry = entries.get(currentName(key));
      return entry && entry.retainUntil > clock.now() ? entry.held?.value : undefined;
    },
    write,
    capture,
    invalidate: (key, update) => {
      const entry = entries.get(currentName(key));
      if (entry) {
        entry.token = {};
        if (update && entry.held) entry.held = { value: update(entry.held.value) };
        else entry.freshUntil = 0;
        entry.flight?.controller.abort();
        entry.flight = undefined;
      }
      invalidations.emit(key, false);
    },
    delete: (key) => {
      remove(currentName(key));
      invalidations.emit(key, true);
    },
    clear: () => {
      for (const name of [...entries.keys()]) remove(name);
      invalidations.emit(undefined, true);
    },
    subscribeInvalidation: invalidations.subscribe,
    load: async (key, scope, loader, options = {}) => {
      scope.requireCurrent();
      if (scope.signal?.aborted) throw staleRequest();
      const fresh = options.force ? undefined : read(key);
      if (fresh !== undefined) return fresh;

      const requireEntry = capture(key);
      const entry = open(currentName(key));
      const forget = (flight: SharedFlight<Value>) => {
        if (entry.flight === flight) entry.flight = undefined;
      };
      entry.flight ??= startFlight(requireEntry, loader, forget, (value) => {
        write(key, value);
        options.onLoaded?.(value);
      });
      return joinFlight(entry.flight, scope, requireEntry, forget);
    },
  };
}

function currentName(key: string): string {
  return entryName(getWalletCoreSessionScope(), key);
}

function entryName(session: WalletCoreSessionScope, key: string): string {
  return JSON.stringify([session, key]);
}
