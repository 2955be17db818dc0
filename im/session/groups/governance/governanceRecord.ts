import type { StoreApi } from 'zustand/vanilla';
import type {
  ImGovernanceMutationAction,
  ImGovernanceMutationInput,
  ImGovernanceOperation,
  ImGroupGovernanceState,
} from '@/im/model/groups/governanceRecords';
import {
  governanceCanCancel,
  governanceKnownState,
  governanceMutationBlocked,
} from '@/im/model/groups/governanceState';
import {
  GOVERNANCE_FRESHNESS_MS,
  type GovernanceClock,
  governanceServerNow,
} from '@/im/model/groups/governanceTime';

/** A state as the service told it, with its time. */
export interface HeldGovernance {
  readonly state: ImGroupGovernanceState;
  readonly clock: GovernanceClock;
}

/** A change that was sent, and of which nobody knows yet whether it went through. */
export interface PendingGovernanceWrite {
  readonly input: ImGovernanceMutationInput;
  /** On the monotonic clock. */
  readonly sentAt: number;
}

/** All that is known of one group's life for one user. */
export interface GovernanceRecord {
  readonly held: HeldGovernance | null;
  /** When the state's age was last judged, on the monotonic clock. */
  readonly tick: number;
  /** The same clock, where only countdowns went on since. */
  readonly countedAt: number;
  /** Nothing is held, and a read is under way. */
  readonly loading: boolean;
  readonly error: string | null;
  readonly writing: boolean;
  readonly resolving: boolean;
  readonly uncertain: boolean;
  /** Something may have changed since the state was read. */
  readonly stale: boolean;
  readonly lastOperation: ImGovernanceOperation | null;
  readonly pending: PendingGovernanceWrite | null;
}

export type GovernanceStore = StoreApi<GovernanceRecord>;

export const NOTHING_HELD: GovernanceRecord = {
  held: null,
  tick: 0,
  countedAt: 0,
  loading: false,
  error: null,
  writing: false,
  resolving: false,
  uncertain: false,
  stale: false,
  lastOperation: null,
  pending: null,
};

/** Not a number while nothing is held. */
export function governanceNow({ held, tick, countedAt }: GovernanceRecord): number {
  return held ? governanceServerNow(held.clock, Math.max(tick, countedAt)) : Number.NaN;
}

export function isGovernanceFresh({ held, tick, stale }: GovernanceRecord): boolean {
  return held !== null && !stale && tick - held.clock.monotonicEpoch < GOVERNANCE_FRESHNESS_MS;
}

/** Whether the state is sure enough, and nothing else under way, for a change. */
export function isGovernanceWritable(record: GovernanceRecord): boolean {
  const { held, error, writing, resolving, pending } = record;
  const isIdle = !writing && !resolving && !pending;
  return isIdle && !error && isGovernanceFresh(record) && isKnown(held);
}

export function isGovernanceActionOpen(
  record: GovernanceRecord,
  action: ImGovernanceMutationAction,
): boolean {
  const { held } = record;
  if (!held || !isGovernanceWritable(record)) return false;
  if (governanceMutationBlocked(held.state, action)) return false;
  return action !== 'cancel' || governanceCanCancel(held.state, governanceNow(record));
}

function isKnown(held: HeldGovernance | null): boolean {
  return held !== null && governanceKnownState(held.state);
}
