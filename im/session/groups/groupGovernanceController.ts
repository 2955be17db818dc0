import type {
  ImGovernanceMutationAction,
  ImGovernanceMutationInput,
  ImGovernanceOperation,
  ImGovernanceProof,
  ImGroupGovernanceState,
} from '@/im/model/groups/governanceRecords';

/** What an action needs besides its ids, such as the new owner. */
export type GovernanceFields = Omit<
  ImGovernanceMutationInput,
  'requestId' | 'expectedVersion' | 'proof' | 'operationId'
>;

/** Has the user sign exactly what is about to be sent. */
export type GovernanceProofSupplier = (
  input: ImGovernanceMutationInput,
) => Promise<ImGovernanceProof>;

/** What the app knows of a group's life, how sure that is, and how it is changed. */
export interface ImGroupGovernanceController {
  readonly state: ImGroupGovernanceState | null;
  /** Of what the service offers; null until it has told. */
  readonly governanceVersion: 0 | 1 | null;
  readonly supported: boolean;
  /** The service is known to be older than all this. */
  readonly knownLegacy: boolean;
  /** The service's time, in milliseconds; not a number while nothing is known. */
  readonly now: number;
  readonly fresh: boolean;
  readonly loading: boolean;
  /** An UPPER_SNAKE code. */
  readonly error: string | null;
  readonly busy: boolean;
  /** Whether the last change went through isn't known. */
  readonly uncertain: boolean;
  /** What the last change began or ended. */
  readonly lastOperation: ImGovernanceOperation | null;
  /** Whether people may be added to the group. */
  readonly canExpand: boolean;
  /** Whether members may still do anything in the group. */
  readonly canInteract: boolean;
  readonly writable: boolean;
  readonly canSubmit: (action: ImGovernanceMutationAction) => boolean;
  readonly reload: () => Promise<void>;
  /** Gives whether the outcome is known; the state tells what came of it. Expects the state's version by default. */
  readonly submit: (
    action: ImGovernanceMutationAction,
    fields?: GovernanceFields,
    supplyProof?: GovernanceProofSupplier,
    expectedVersion?: number,
  ) => Promise<boolean>;
  /** Finds out what became of the last change; false while that stays in doubt. */
  readonly resolvePending: () => Promise<boolean>;
  /** Throws once the user or the group is another one. Stays the same function until then. */
  readonly requireCurrent: () => void;
}
