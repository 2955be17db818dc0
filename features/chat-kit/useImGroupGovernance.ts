import type { ImGroupGovernanceState } from '@/im/model/groups/governanceRecords';

/** What the app knows of a group's life, and how sure that is. */
export interface ImGroupGovernance {
  readonly state: ImGroupGovernanceState | null;
  /** Of what the service offers; null until it has told. */
  readonly governanceVersion: number | null;
  /** The service is known to be older than all this. */
  readonly knownLegacy: boolean;
  /** The service's time, in milliseconds. */
  readonly now: number;
  readonly fresh: boolean;
  readonly loading: boolean;
  /** An UPPER_SNAKE code. */
  readonly error: string | null;
  readonly busy: boolean;
  /** Whether the last change went through isn't known. */
  readonly uncertain: boolean;
  readonly reload: () => Promise<void>;
  /** Finds out what became of that change. */
  readonly resolvePending: () => Promise<void>;
}

const done = async () => {};

const NOTHING_KNOWN: ImGroupGovernance = {
  state: null,
  governanceVersion: null,
  knownLegacy: false,
  now: 0,
  fresh: false,
  loading: false,
  error: null,
  busy: false,
  uncertain: false,
  reload: done,
  resolvePending: done,
};

/** Nothing is read yet: groups are shown without notices of handover and closure. */
export function useImGroupGovernance(_groupId: string): ImGroupGovernance {
  return NOTHING_KNOWN;
}
