import type { ImGovernanceDeviceAuthorization } from '@/im/model/groups/governanceRecords';
import {
  GOVERNANCE_FRESHNESS_MS,
  type GovernanceClock,
  governanceServerNow,
} from '@/im/model/groups/governanceTime';

/** What is known of this phone's enrolment, and how sure that is. */
export interface DeviceRecord {
  readonly held: {
    readonly value: ImGovernanceDeviceAuthorization;
    readonly clock: GovernanceClock;
  } | null;
  /** "Now" to whoever looks, on the monotonic clock. */
  readonly tick: number;
  readonly loading: boolean;
  readonly busy: boolean;
  readonly error: string | null;
  /** When an enrolment ended without anybody knowing its outcome. */
  readonly doubtfulSince: number | null;
  /** The app or the page was away since the status was read. */
  readonly stale: boolean;
}

export const NO_DEVICE: DeviceRecord = {
  held: null,
  tick: 0,
  loading: false,
  busy: false,
  error: null,
  doubtfulSince: null,
  stale: true,
};

export function isDeviceFresh({ held, tick, error, stale }: DeviceRecord): boolean {
  const isRecent = held !== null && tick - held.clock.monotonicEpoch < GOVERNANCE_FRESHNESS_MS;
  return isRecent && !error && !stale;
}

/** The service's time; not a number while nothing is held. */
export function deviceServerNow({ held, tick }: DeviceRecord): number {
  return held ? governanceServerNow(held.clock, tick) : Number.NaN;
}
