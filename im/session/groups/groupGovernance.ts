import { createStore } from 'zustand/vanilla';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { dropCachedGovernance, subscribeLateGovernance } from './governance/governanceCache';
import { createGovernanceReads, type GovernanceTarget } from './governance/governanceReads';
import { type GovernanceRecord, NOTHING_HELD } from './governance/governanceRecord';
import { watchGovernance } from './governance/governanceWatch';
import { createGovernanceWrites } from './governance/governanceWrites';

interface GroupGovernancePorts extends GovernanceTarget {
  /** Whether changes go out from here: false only shows the group's state. */
  readonly isManager: boolean;
  readonly isConnected: () => boolean;
}

const NEWS_GAP_MS = 1000;

/** The life of one group as one screen follows it, for one user; another user gets another one. */
export function createGroupGovernance(ports: GroupGovernancePorts) {
  const { membershipScope, isCurrent, isManager, isConnected } = ports;
  const store = createStore<GovernanceRecord>(() => NOTHING_HELD);
  const reads = createGovernanceReads(ports, store);
  const writes = createGovernanceWrites(ports, store, reads, () => isManager && isConnected());
  let isWatched = false;
  let lastNewsAt = Number.NEGATIVE_INFINITY;
  let isReadDue = false;

  function readNews(): void {
    isReadDue = false;
    if (!isManager && (!isWatched || appState.current() !== 'active')) return;
    lastNewsAt = clock.monotonicNow();
    void reads.load(true);
  }

  return {
    getRecord: store.getState,
    subscribe: (listener: () => void) => store.subscribe(listener),
    submit: writes.submit,
    resolvePending: writes.resolvePending,
    reload: () => reads.load(true),
    requireCurrent: () => {
      if (!isCurrent()) throw new Error('NATIVE_IM_IDENTITY_STALE');
    },

    /** While the screen is in front. */
    watch: () => {
      isWatched = true;
      const end = watchGovernance(store, reads, writes, isManager);
      const endLate = subscribeLateGovernance((changed) => {
        if (changed === membershipScope) void reads.load(true);
      });
      return () => {
        isWatched = false;
        end();
        endLate();
      };
    },

    /** After news that the group may be another one than the state says; one read serves a burst of them. */
    outdate: () => {
      dropCachedGovernance(membershipScope);
      if (isManager) store.setState({ stale: true });
      if (isReadDue) return;
      isReadDue = true;
      setTimeout(readNews, Math.max(0, lastNewsAt + NEWS_GAP_MS - clock.monotonicNow()));
    },
  };
}
