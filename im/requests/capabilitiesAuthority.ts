/*
 * Loads what is open to the current user and keeps it together with the identity and base URL it
 * was loaded for. Both ensureCurrent and refresh go through load, which resets on a changed scope
 * and joins a load already running. An answer or failure is taken only while its task is still the
 * running one and the scope is unchanged. Listeners get no value and read the snapshot themselves.
 */
import { createSignal } from '@/platform/signal/createSignal';
import {
  CLOSED_IM_CAPABILITIES,
  type ImCapabilities,
  isSameCapabilities,
  parseImCapabilities,
} from './capabilityRecord';
import type { ImRequestIdentity } from './requestIdentity';

/** Whom an answer counts for. */
export interface CapabilityScope {
  readonly identity: ImRequestIdentity;
  readonly baseUrl: string;
}

export interface CapabilityPorts {
  isRtcAvailable(): boolean;
  scope(): CapabilityScope;
  load(): Promise<unknown>;
  onError(error: unknown): void;
}

export interface ImCapabilitiesAuthority {
  getSnapshot(): ImCapabilities;
  subscribe(listener: () => void): () => void;
  /** Loads when nothing is known yet. */
  ensureCurrent(): Promise<void>;
  refresh(): Promise<void>;
  invalidate(): void;
}

/** Keeps what is open to the current user, and says that nothing is where it can't vouch for that. */
export function createImCapabilitiesAuthority(ports: CapabilityPorts): ImCapabilitiesAuthority {
  const changes = createSignal();
  /** Who has once had governance must not lose it by a wrong answer. */
  const governed = new Set<string>();
  let scope: CapabilityScope | undefined;
  let snapshot = CLOSED_IM_CAPABILITIES;
  let running: Promise<void> | undefined;

  // Clearing running detaches a load under way: it is not aborted, but its result no longer
  // counts.
  function reset(next: CapabilityScope | undefined): void {
    scope = next;
    snapshot = CLOSED_IM_CAPABILITIES;
    running = undefined;
    changes.emit();
  }

  function start(loading: CapabilityScope): Promise<void> {
    const isCurrent = () => running === task && isSameScope(ports.scope(), loading);
    // The body is deferred so that running already holds this task when isCurrent first compares
    // them; run at once, it would read task before it is assigned.
    const task: Promise<void> = Promise.resolve().then(async () => {
      try {
        if (!isCurrent()) return;
        const answer = await ports.load();
        if (isCurrent()) accept(answer, loading);
      } catch (error) {
        if (!isCurrent()) return;
        snapshot = CLOSED_IM_CAPABILITIES;
        // Comes before the emit, so that listeners see whatever onError has recorded about the
        // failure.
        ports.onError(error);
        changes.emit();
      } finally {
        // After a reset, running may belong to a newer load, which must not be cleared here.
        if (running === task) running = undefined;
      }
    });
    return task;
  }

  function accept(answer: unknown, { identity, baseUrl }: CapabilityScope): void {
    // Base URL and uid together, so having governance on one service demands nothing of another.
    const key = JSON.stringify([baseUrl, identity.uid]);
    const parsed = parseImCapabilities(answer, governed.has(key), ports.isRtcAvailable());
    // Keeping the old object for an equal answer lets readers compare snapshots by reference.
    if (!isSameCapabilities(parsed, snapshot)) snapshot = parsed;
    if (snapshot.governanceVersion === 1) governed.add(key);
    changes.emit();
  }

  async function load(isForced: boolean): Promise<void> {
    const current = ports.scope();
    if (!scope || !isSameScope(scope, current)) reset(current);
    if (!current.identity.uid) return;
    // Compared by reference: a valid answer with every flag false is another object and counts as
    // known.
    if (!running && !isForced && snapshot !== CLOSED_IM_CAPABILITIES) return;
    running ??= start(current);
    await running;
  }

  return {
    // Checked at each read, so a former user's snapshot is hidden even before a load has reset it.
    getSnapshot: () =>
      scope && isSameScope(scope, ports.scope()) ? snapshot : CLOSED_IM_CAPABILITIES,
    subscribe: changes.subscribe,
    ensureCurrent: () => load(false),
    refresh: () => load(true),
    invalidate: () => reset(undefined),
  };
}

function isSameScope(one: CapabilityScope, other: CapabilityScope): boolean {
  return one.identity === other.identity && one.baseUrl === other.baseUrl;
}
