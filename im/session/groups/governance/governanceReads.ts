/*
 * Reads one group's governance state, from a short-lived cache or from the service, into the store
 * that its pages share. Each read takes a number when it starts, and its answer or failure is used
 * only if no newer read has begun and the user still looks at the group. A good answer goes to the
 * cache and the store together, so a later `load` without `force` can do without a request.
 */
import { captureError } from '@/api/log/captureError';
import { governanceClock } from '@/im/model/groups/governanceTime';
import { isGovernanceOffered } from '@/im/requests/capabilities';
import { getImGroupGovernance } from '@/im/requests/groups/governance';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { groupMemberReadFailure } from '../groupReadFailure';
import { cacheGovernance, dropCachedGovernance, readCachedGovernance } from './governanceCache';
import { governanceErrorCode } from './governanceErrorCode';
import type { GovernanceStore } from './governanceRecord';

export interface GovernanceTarget {
  readonly groupId: string;
  /** Made by `groupMembershipScope`. */
  readonly membershipScope: string;
  /** Whether the same user still looks at the group. */
  readonly isCurrent: () => boolean;
}

export interface GovernanceReads {
  /** With `force` the cache doesn't count. */
  readonly load: (force: boolean) => Promise<void>;
  readonly isReading: () => boolean;
}

const isAway = () => appState.current() !== 'active';

/** Reads the state of one group; of reads that overlap only the newest counts. */
export function createGovernanceReads(
  { groupId, membershipScope, isCurrent }: GovernanceTarget,
  store: GovernanceStore,
): GovernanceReads {
  // The two differ just while the newest read is under way. If reads 1 and 2 overlap, the end of 1
  // leaves `finished` at 0, and only the end of 2 makes both 2.
  let latest = 0;
  let finished = 0;

  async function read(): Promise<void> {
    latest += 1;
    const mine = latest;
    const isWanted = () => mine === latest && isCurrent();
    // Taken before the request, so that the wait for the answer counts towards the state's age.
    const monotonicEpoch = clock.monotonicNow();
    if (!store.getState().held) store.setState({ loading: true });
    try {
      const state = await getImGroupGovernance(groupId);
      if (!isWanted()) return;
      const held = { state, clock: governanceClock(state.serverNow, monotonicEpoch) };
      cacheGovernance(membershipScope, held);
      // An answer that comes while the app is in the background is stale from the start, which
      // keeps changes closed until a later read or return to the front.
      store.setState({ held, tick: clock.monotonicNow(), stale: isAway(), error: null });
    } catch (error) {
      if (!isWanted()) return;
      captureError(error, { operation: 'im_governance_read' });
      const isDenied = groupMemberReadFailure(error) === 'denied';
      if (isDenied) dropCachedGovernance(membershipScope);
      // After other failures the held state stays as it was, with the error beside it; a denial
      // also marks it stale.
      store.setState({ error: governanceErrorCode(error), ...(isDenied && { stale: true }) });
    } finally {
      // Doesn't ask `isCurrent`: the loading sign has to end even if the user has gone, but an
      // older read must not end it for a newer one.
      if (mine === latest) {
        finished = mine;
        store.setState({ loading: false });
      }
    }
  }

  return {
    isReading: () => finished !== latest,
    load: async (force) => {
      if (!groupId || !isGovernanceOffered() || !isCurrent()) return;
      const cached = force ? undefined : readCachedGovernance(membershipScope);
      if (!cached) {
        await read();
        return;
      }
      store.setState({ held: cached, tick: clock.monotonicNow(), stale: isAway() });
    },
  };
}
