/*
 * Keeps a channel state together with a monotonic clock reading, from which its age and the time
 * left are worked out. Changing the device's time therefore moves neither. holdChannelState has to
 * be called as soon as the state arrives, because the other two functions count from then.
 */
import {
  GOVERNANCE_FRESHNESS_MS,
  type GovernanceClock,
  governanceClock,
  governanceCountdown,
  governanceRemaining,
  governanceServerNow,
} from '@/im/model/groups/governanceTime';
import type { ChannelGovernanceState } from '@/im/requests/groups/channelGovernance';
import { clock } from '@/platform/clock/clock';

/** A state as the service told it, with its time. */
export interface HeldChannelState {
  readonly state: ChannelGovernanceState;
  readonly clock: GovernanceClock;
}

export function holdChannelState(state: ChannelGovernanceState): HeldChannelState {
  return { state, clock: governanceClock(state.serverNow, clock.monotonicNow()) };
}

/** Whether decisions may still rest on it. */
export function isChannelStateFresh(held: HeldChannelState, monotonicNow: number): boolean {
  // An age of exactly GOVERNANCE_FRESHNESS_MS is too old already.
  return monotonicNow - held.clock.monotonicEpoch < GOVERNANCE_FRESHNESS_MS;
}

/** Until what is planned takes effect. */
export function channelCountdown({ state, clock: taken }: HeldChannelState, monotonicNow: number) {
  // With no operation, or an effectiveAt that isn't a string, time is undefined; a remaining time
  // that can't be told counts as 0.
  const { effectiveAt } = state.operation ?? {};
  const time = typeof effectiveAt === 'string' ? effectiveAt : undefined;
  const remaining = governanceRemaining(time, governanceServerNow(taken, monotonicNow));
  return governanceCountdown(remaining ?? 0);
}
