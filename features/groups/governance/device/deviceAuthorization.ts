/*
 * Keeps one user's device status in a store and runs the two operations on it, reading the status
 * and enrolling the phone. Both hand a received value to take, which stores it with its time and
 * settles an open doubt. Reads are numbered so that only the newest may write its result, and an
 * enrolment drops those under way before it writes its own. A failed enrolment goes through
 * settleFailure, which reads the status again before it reports an error.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import type { ImGovernanceDeviceAuthorization } from '@/im/model/groups/governanceRecords';
import {
  governanceDeviceCanVerify,
  governanceDeviceVerificationResolved,
} from '@/im/model/groups/governanceState';
import { governanceClock } from '@/im/model/groups/governanceTime';
import { isGovernanceOffered } from '@/im/requests/capabilities';
import {
  getImGovernanceDeviceAuthorization,
  verifyImGovernanceDeviceAuthorization,
} from '@/im/requests/groups/deviceAuthorization';
import { governanceErrorCode } from '@/im/session/groups/governance/governanceErrorCode';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import type { IdentityAuthorization } from '../signing/identityAuthorization';
import { type DeviceRecord, isDeviceFresh, NO_DEVICE } from './deviceRecord';

type Device = ImGovernanceDeviceAuthorization;

export interface DeviceAuthorization {
  readonly store: StoreApi<DeviceRecord>;
  /** Gives the status, where the read succeeds. */
  readonly load: () => Promise<Device | undefined>;
  /** What is being read comes too late from now on. */
  readonly dropReads: () => void;
  readonly verify: (authenticate: IdentityAuthorization['authenticate']) => Promise<void>;
}

/** After so long a request that shows no effect hasn't reached the service. */
const ARRIVAL_MS = 15_000;

/** Whether this phone counts where groups are handed over and closed, and its enrolment, for one user. */
export function createDeviceAuthorization(isCurrent: () => boolean): DeviceAuthorization {
  const store = createStore<DeviceRecord>(() => NO_DEVICE);
  // Number of the newest read; a read with a lower number has been overtaken or dropped.
  let reads = 0;
  const requireCurrent = () => {
    if (!isCurrent()) throw new Error('NATIVE_IM_IDENTITY_STALE');
  };

  // readAt is the monotonic time that value.serverNow is paired with. load passes the moment
  // before its request, so a slow answer counts as older, not as fresher.
  function take(value: Device, readAt: number): void {
    const { doubtfulSince } = store.getState();
    // A doubt ends when the value shows the enrolment as resolved, or when a read sent at least
    // ARRIVAL_MS later still asks for verification. With a doubt from 100,000, a read sent at
    // 110,000 leaves it open and one sent at 115,000 ends it. Without a doubt the 0 does no harm,
    // as null is written over null.
    const isSettled =
      governanceDeviceVerificationResolved(value) ||
      (value.state === 'verification_required' && readAt - (doubtfulSince ?? 0) >= ARRIVAL_MS);
    // A value that arrives while the app isn't active is kept but marked stale, so isDeviceFresh
    // refuses it.
    store.setState({
      held: { value, clock: governanceClock(value.serverNow, readAt) },
      tick: clock.monotonicNow(),
      stale: appState.current() !== 'active',
      error: null,
      ...(isSettled && { doubtfulSince: null }),
    });
  }

  async function load(): Promise<Device | undefined> {
    if (!isGovernanceOffered() || !isCurrent()) return undefined;
    reads += 1;
    const mine = reads;
    const isWanted = () => mine === reads && isCurrent();
    const readAt = clock.monotonicNow();
    store.setState({ loading: true });
    try {
      const value = await getImGovernanceDeviceAuthorization({ requireCurrent });
      if (!isWanted()) return undefined;
      take(value, readAt);
      return value;
    } catch (error) {
      // The failure of an overtaken read is neither logged nor shown.
      if (!isWanted()) return undefined;
      captureError(error, { operation: 'im_governance_device_status' });
      store.setState({ error: governanceErrorCode(error) });
      return undefined;
    } finally {
      // An overtaken read leaves loading alone: it belongs to the newer read, or dropReads has
      // cleared it.
      if (mine === reads) store.setState({ loading: false });
    }
  }

  function dropReads(): void {
    reads += 1;
    store.setState({ loading: false });
  }

  // The doubt is recorded before the read, so that take can weigh it, and the error is written
  // after it, because a successful take clears error. If the read shows that the phone is enrolled
  // after all, the failure isn't shown.
  async function settleFailure(failure: unknown): Promise<void> {
    const message = failure instanceof Error ? failure.message : '';
    if (message === 'IM_GOVERNANCE_DEVICE_VERIFICATION_RESULT_UNKNOWN') {
      store.setState({ doubtfulSince: clock.monotonicNow() });
    }
    // Cancelling is the user's choice: it isn't logged and adds no error, but the status is still
    // read again.
    const isCancelled = message === 'NATIVE_IM_AUTH_CANCELLED';
    if (!isCancelled) captureError(failure, { operation: 'im_governance_device_verification' });
    const value = await load();
    const isEnrolled = value !== undefined && governanceDeviceVerificationResolved(value);
    if (isCancelled || isEnrolled || !isCurrent()) return;
    store.setState({ error: governanceErrorCode(failure) });
  }

  return {
    store,
    load,
    dropReads,
    verify: async (authenticate) => {
      // The stored tick may be old, so freshness is measured at the moment of the call.
      const record = { ...store.getState(), tick: clock.monotonicNow() };
      const { held, busy, doubtfulSince } = record;
      const isDoubtful = doubtfulSince !== null;
      const isPossible =
        !busy &&
        governanceDeviceCanVerify(held?.value, isDeviceFresh(record), isDoubtful) &&
        isGovernanceOffered() &&
        isCurrent();
      if (!isPossible) return;
      // Set before the first await, so a second call in the meantime finds busy and returns.
      store.setState({ busy: true, error: null });
      try {
        const value = await authenticate(
          verifyImGovernanceDeviceAuthorization,
          held?.value.signingAddress,
        );
        if (!isCurrent()) return;
        // A read sent before the enrolment could otherwise bring the old status and write it over
        // this one.
        dropReads();
        take(value, clock.monotonicNow());
      } catch (error) {
        if (isCurrent()) await settleFailure(error);
      } finally {
        // Runs after success, failure and the early return alike. settleFailure is awaited first,
        // so busy covers its read too.
        store.setState({ busy: false });
      }
    },
  };
}
