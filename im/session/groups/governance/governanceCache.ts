import { governanceDeadline } from '@/im/model/groups/governanceState';
import {
  GOVERNANCE_FRESHNESS_MS,
  governanceRemaining,
  governanceServerNow,
} from '@/im/model/groups/governanceTime';
import { clock } from '@/platform/clock/clock';
import { createSignal } from '@/platform/signal/createSignal';
import { emptyAtTurnover } from '../../turnover';
import type { HeldGovernance } from './governanceRecord';

/** By the user's membership of the group. */
const cache = new Map<string, HeldGovernance>();

export function clearImGroupGovernanceCache(): void {
  cache.clear();
}

emptyAtTurnover(clearImGroupGovernanceCache);

/** Nothing that is old, or from before a deadline of the group that has passed since. */
export function readCachedGovernance(key: string): HeldGovernance | undefined {
  const held = cache.get(key);
  const monotonicNow = clock.monotonicNow();
  if (!held || monotonicNow - held.clock.monotonicEpoch >= GOVERNANCE_FRESHNESS_MS) {
    return undefined;
  }
  const now = governanceServerNow(held.clock, monotonicNow);
  return governanceRemaining(governanceDeadline(held.state), now) === 0 ? undefined : held;
}

export function cacheGovernance(key: string, held: HeldGovernance): void {
  cache.set(key, held);
}

export function dropCachedGovernance(key: string): void {
  cache.delete(key);
}

const departures = createSignal<[string]>();

/** A change was answered after its page was left: the pages that are there now read anew. */
export function announceLateGovernance(key: string): void {
  dropCachedGovernance(key);
  departures.emit(key);
}

export const subscribeLateGovernance = departures.subscribe;
