import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { isGovernanceOffered } from '@/im/requests/capabilities';
import { isDefiniteRefusal } from '@/im/requests/groups/isDefiniteRefusal';
import {
  decideImPrivateGovernance,
  getImPrivateGovernance,
  type ImPrivateDecision,
  privateGovernanceRequestId,
} from '@/im/requests/privateGovernance';
import type { ImPrivateGovernance } from '@/im/requests/privateGovernanceRecords';
import { LatestWork } from '@/platform/queue/LatestWork';
import {
  getPrivateCacheRevision,
  invalidateNativeImPrivateAccess,
  privateGovernanceCache,
} from '../caches/privateCaches';

type ErrorKey =
  | 'social.privateGovernanceLoadFailed'
  | 'social.privateGovernancePendingRetry'
  | 'social.privateGovernanceUpdateFailed';

export interface PrivateGovernanceRecord {
  readonly loading: boolean;
  /** A decision is being sent. */
  readonly busy: boolean;
  readonly error: ErrorKey | null;
}

export type PrivateGovernanceHolder = ReturnType<typeof createPrivateGovernance>;

/**
 * What the user and one other person allow each other; the record itself lies in the cache, under the key.
 * `isCurrent` tells whether anybody still wants to know.
 */
export function createPrivateGovernance(
  targetUserId: string,
  key: string,
  isCurrent: () => boolean,
) {
  const { getState, setState, subscribe } = createStore<PrivateGovernanceRecord>(() => ({
    loading: true,
    busy: false,
    error: null,
  }));
  /** Only the latest load tells how it goes. */
  const loads = new LatestWork();
  /** Its answer was lost: only the same decision may be sent again, and does the same. */
  let pending: ImPrivateDecision | undefined;

  const fetchRecord = (force: boolean) =>
    privateGovernanceCache.load(key, () => getImPrivateGovernance(targetUserId), force);

  async function load(force = true): Promise<void> {
    if (!isGovernanceOffered() || !targetUserId || !isCurrent()) return;
    const isLatest = loads.begin(isCurrent);
    setState({ loading: true, error: null });
    try {
      await fetchRecord(force);
    } catch (error) {
      captureError(error, { operation: 'native_im_private_governance_load' });
      if (isLatest() && !privateGovernanceCache.peek(key)) {
        setState({ error: 'social.privateGovernanceLoadFailed' });
      }
    } finally {
      if (isLatest()) setState({ loading: false });
    }
  }

  async function take(answer: ImPrivateGovernance, revision: number): Promise<void> {
    const isUntouched = getPrivateCacheRevision() === revision;
    invalidateNativeImPrivateAccess();
    if (isUntouched) privateGovernanceCache.write(key, answer);
    else await load();
  }

  /** Shows how things stand after a decision that failed. */
  async function readBack(): Promise<void> {
    try {
      await fetchRecord(true);
    } catch (error) {
      captureError(error, { operation: 'native_im_private_governance_readback' });
    }
  }

  async function decide(action: ImPrivateDecision['action']): Promise<void> {
    const held = privateGovernanceCache.peek(key);
    if (!isGovernanceOffered() || !isCurrent() || !held || getState().busy) return;
    // The service has moved on: the decision could only be refused.
    if (pending && pending.expectedVersion < held.permissionVersion) pending = undefined;
    if (pending && pending.action !== action) {
      setState({ error: 'social.privateGovernancePendingRetry' });
      return;
    }
    const requestId = privateGovernanceRequestId();
    const expectedVersion = held.permissionVersion;
    const decision = pending ?? { targetUserId, action, requestId, expectedVersion };
    pending = decision;
    loads.end();
    setState({ busy: true, error: null });
    const revision = getPrivateCacheRevision();
    try {
      const answer = await decideImPrivateGovernance(decision);
      if (!isCurrent()) return;
      pending = undefined;
      await take(answer, revision);
    } catch (error) {
      captureError(error, { operation: 'native_im_private_governance_decide' });
      if (isDefiniteRefusal(error)) pending = undefined;
      if (!isCurrent()) return;
      await readBack();
      if (isCurrent()) setState({ error: 'social.privateGovernanceUpdateFailed' });
    } finally {
      setState({ busy: false });
    }
  }

  return {
    getRecord: getState,
    subscribe,
    load,
    decide,
    /** For a record that has been dropped from the cache. */
    refill: async (): Promise<void> => {
      if (!getState().busy && !privateGovernanceCache.peek(key)) await load(false);
    },
    /** What is being loaded no longer tells how it goes. */
    leave: (): void => {
      loads.end();
    },
  };
}
