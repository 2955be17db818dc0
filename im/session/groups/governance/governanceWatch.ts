import { governanceDeadline, governancePollInterval } from '@/im/model/groups/governanceState';
import {
  GOVERNANCE_FRESHNESS_MS,
  governanceRemaining,
  governanceServerNow,
} from '@/im/model/groups/governanceTime';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import type { GovernanceReads } from './governanceReads';
import type { GovernanceRecord, GovernanceStore, HeldGovernance } from './governanceRecord';
import type { GovernanceWrites } from './governanceWrites';

/** The service may be a little behind what it announced. */
const AFTER_DEADLINE_MS = 25;
const MAX_TIMER_MS = 2_147_000_000;
/** Countdowns tell minutes. */
const COUNTDOWN_MS = 30_000;

/**
 * Keeps the state fresh while its screen is in front; gives the function that ends it. Only who can change the
 * group polls: the others hear of each change by the group's own notices.
 */
export function watchGovernance(
  store: GovernanceStore,
  reads: GovernanceReads,
  writes: GovernanceWrites,
  isManager: boolean,
): () => void {
  let watched: HeldGovernance | null = null;
  let interval: number | undefined;
  let poll: ReturnType<typeof setInterval> | undefined;
  let freshness: ReturnType<typeof setTimeout> | undefined;
  let deadline: ReturnType<typeof setTimeout> | undefined;

  const tick = () => store.setState({ tick: clock.monotonicNow() });

  function pollNow(): void {
    if (appState.current() !== 'active') return;
    if (!isManager) {
      store.setState({ countedAt: clock.monotonicNow() });
      return;
    }
    tick();
    if (store.getState().pending) void writes.resolvePending();
    // On a slow line each read would else be replaced by the next one before it ends.
    else if (!reads.isReading()) void reads.load(true);
  }

  function watch(held: HeldGovernance | null): void {
    watched = held;
    clearTimeout(freshness);
    clearTimeout(deadline);
    if (!held) return;
    const monotonicNow = clock.monotonicNow();
    const age = monotonicNow - held.clock.monotonicEpoch;
    if (isManager) freshness = setTimeout(tick, GOVERNANCE_FRESHNESS_MS - age + 1);
    const { operation } = held.state;
    if (operation?.status !== 'scheduled') return;
    const serverNow = governanceServerNow(held.clock, monotonicNow);
    const remaining = governanceRemaining(operation.effectiveAt, serverNow);
    // Once it has passed, a service that is late would be asked without a pause.
    if (!remaining) return;
    const readAnew = () => {
      tick();
      void reads.load(true);
    };
    deadline = setTimeout(readAnew, Math.min(remaining + AFTER_DEADLINE_MS, MAX_TIMER_MS));
  }

  function follow(record: GovernanceRecord): void {
    const next = isManager ? pollInterval(record) : countdownInterval(record);
    if (next !== interval) {
      interval = next;
      clearInterval(poll);
      if (interval !== undefined) poll = setInterval(pollNow, interval);
    }
    if (record.held !== watched) watch(record.held);
  }

  const ends = [
    store.subscribe(follow),
    appState.subscribe((status) => {
      const isActive = status === 'active';
      store.setState({ stale: !isActive, ...(isActive && { tick: clock.monotonicNow() }) });
      if (isActive) void reads.load(isManager);
    }),
  ];
  follow(store.getState());
  void reads.load(false);
  return () => {
    for (const end of ends) end();
    clearInterval(poll);
    clearTimeout(freshness);
    clearTimeout(deadline);
    store.setState({ stale: true });
  };
}

function pollInterval({ held, pending }: GovernanceRecord): number {
  return governancePollInterval(held?.state, pending !== null);
}

function countdownInterval({ held }: GovernanceRecord): number | undefined {
  return held && governanceDeadline(held.state) ? COUNTDOWN_MS : undefined;
}
