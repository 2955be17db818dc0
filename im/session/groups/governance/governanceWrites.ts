/*
 * Sends changes of a group's governance and settles those whose answer is missing or unclear.
 * `submit` checks the record, then `send` notes the change as pending just before the request goes
 * out. A clear answer or a definite refusal removes it; after other failures `lookUp` asks the
 * service by the request's id. While a change is pending no other can start, and `resolvePending`
 * can ask again later. Once the outcome is clear the state is read anew, since the held version
 * may be out of date.
 */
import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import type {
  ImGovernanceMutationAction,
  ImGovernanceMutationInput,
} from '@/im/model/groups/governanceRecords';
import { governanceRequestDisposition } from '@/im/model/groups/governanceState';
import { isGovernanceOffered } from '@/im/requests/capabilities';
import { findImGovernanceRequest, mutateImGroupGovernance } from '@/im/requests/groups/governance';
import { isDefiniteRefusal } from '@/im/requests/groups/isDefiniteRefusal';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { clock } from '@/platform/clock/clock';
import type { GovernanceFields, GovernanceProofSupplier } from '../groupGovernanceController';
import { announceLateGovernance } from './governanceCache';
import { governanceErrorCode } from './governanceErrorCode';
import type { GovernanceReads, GovernanceTarget } from './governanceReads';
import {
  type GovernanceStore,
  isGovernanceActionOpen,
  type PendingGovernanceWrite,
} from './governanceRecord';

export interface GovernanceWrite {
  readonly action: ImGovernanceMutationAction;
  readonly fields?: GovernanceFields;
  readonly supplyProof?: GovernanceProofSupplier;
  readonly expectedVersion?: number;
}

export interface GovernanceWrites {
  readonly submit: (write: GovernanceWrite) => Promise<boolean>;
  readonly resolvePending: () => Promise<boolean>;
}

/** What became of a change: done or under way, never carried out, or nobody knows. */
type Outcome = 'known' | 'absent' | 'doubtful';

/** After so long a request that the service doesn't know won't reach it any more. */
const ARRIVAL_MS = 15_000;
const NOT_FOUND = 40_004;

/** Changes one group's life, one change at a time, and finds out what became of those without an answer. */
export function createGovernanceWrites(
  { groupId, membershipScope, isCurrent }: GovernanceTarget,
  store: GovernanceStore,
  { load }: GovernanceReads,
  mayWrite: () => boolean,
): GovernanceWrites {
  // Throws so that the failure ends in the catch of `submit`, which gives false if the user has
  // gone and else shows the code.
  function requireWanted(): void {
    if (!isCurrent()) throw new Error('NATIVE_IM_IDENTITY_STALE');
    if (!isGovernanceOffered()) throw new Error('GOV_UNAVAILABLE');
  }

  /** Asks the service about the change that is in doubt. */
  async function lookUp(pending: PendingGovernanceWrite): Promise<Outcome> {
    // Compares the object itself, so an answer about a change that has since been settled or
    // replaced touches nothing.
    const isWanted = () => isCurrent() && store.getState().pending === pending;
    // Taken before the question goes out, so that a slow lookup doesn't make the change look older
    // than it was when asked about.
    const askedAt = clock.monotonicNow();
    store.setState({ resolving: true });
    try {
      const operation = await findImGovernanceRequest(groupId, pending.input.requestId);
      if (!isWanted()) return 'doubtful';
      // An unknown disposition keeps the change pending, and with it the block on further changes;
      // any other one settles it.
      const isUnknown = governanceRequestDisposition(operation) === 'unknown';
      store.setState({
        lastOperation: operation,
        uncertain: isUnknown,
        error: isUnknown ? 'GOV_UNAVAILABLE' : null,
        ...(!isUnknown && { pending: null }),
      });
      await load(true);
      return isUnknown ? 'doubtful' : 'known';
    } catch (error) {
      if (!isWanted()) return 'doubtful';
      // "Not found" is believed only if the change was old enough when asked about. Sent at 1,000
      // and asked about at 15,999 it is 14,999 ms old and stays in doubt; asked about at 16,000 it
      // counts as absent.
      if (!isNotFound(error) || askedAt - pending.sentAt < ARRIVAL_MS) {
        store.setState({ error: governanceErrorCode(error) });
        return 'doubtful';
      }
      store.setState({ pending: null, uncertain: false, error: null });
      await load(true);
      return 'absent';
    } finally {
      store.setState({ resolving: false });
    }
  }

  /** Gives whether the service answered with something that this app understands. */
  async function send(write: GovernanceWrite, input: ImGovernanceMutationInput): Promise<boolean> {
    const operation = store.getState().held?.state.operation;
    const { action, supplyProof } = write;
    // The proof is made for this very input, request id and version included, so neither may
    // change afterwards.
    const proof = supplyProof && { proof: await supplyProof(input) };
    // Asked again because the user may have left while the proof was made. Nothing is pending yet,
    // so a throw here leads to no lookup.
    requireWanted();
    const signed = { ...input, ...proof };
    // Has to be in the store before the request starts: if the answer gets lost, the request id
    // kept here is the only way to ask what became of the change.
    store.setState({ pending: { input: signed, sentAt: clock.monotonicNow() } });
    const answer = await mutateImGroupGovernance(
      groupId,
      action,
      signed,
      operation?.operationId,
      operation?.kind,
    ).finally(() => {
      // Runs after an answer and after a failure alike, since in both cases the service may have
      // carried out the change. The cached state is dropped, and pages opened since are told to
      // read anew.
      if (!isCurrent()) announceLateGovernance(membershipScope);
    });
    if (!isCurrent()) return false;
    const isUnknown = governanceRequestDisposition(answer) === 'unknown';
    store.setState({
      lastOperation: answer,
      uncertain: isUnknown,
      ...(!isUnknown && { pending: null }),
    });
    await load(true);
    return !isUnknown;
  }

  /** Gives whether the change went through although its answer says otherwise, or never came. */
  async function settleFailure(error: unknown): Promise<boolean> {
    const { pending } = store.getState();
    const isRefused = isDefiniteRefusal(error);
    // Nothing is pending if the failure came before sending, for instance from the proof; then
    // there is nothing to look up.
    if (pending && !isRefused) {
      store.setState({ uncertain: true });
      // The lookup has by now cleared the error and read the new state, so the failed answer is
      // neither logged nor shown.
      if ((await lookUp(pending)) === 'known') return true;
      if (!isCurrent()) return false;
    } else {
      store.setState({ pending: null });
    }
    captureError(error, { operation: 'im_governance_mutation' });
    if (isRefused) await load(true);
    // Comes after the read, because a read that succeeds sets the error to null and would wipe out
    // the reason for the refusal.
    if (isCurrent()) store.setState({ error: governanceErrorCode(error) });
    return false;
  }

  return {
    submit: async (write) => {
      // A copy with the present time, so that the state's age is judged now and not at the last
      // tick, which may be long ago.
      const record = { ...store.getState(), tick: clock.monotonicNow() };
      const expectedVersion = write.expectedVersion ?? record.held?.state.version;
      const isPossible =
        expectedVersion !== undefined &&
        isCurrent() &&
        mayWrite() &&
        isGovernanceOffered() &&
        isGovernanceActionOpen(record, write.action);
      if (!isPossible) return false;
      const input = { ...write.fields, requestId: crypto.randomUUID(), expectedVersion };
      // No await lies between the check above and this line, so of two calls in a row the second
      // already finds `writing` set and gives false.
      store.setState({ writing: true, error: null });
      try {
        return await send(write, input);
      } catch (error) {
        return isCurrent() && (await settleFailure(error));
      } finally {
        store.setState({ writing: false });
      }
    },
    resolvePending: async () => {
      const { pending, writing, resolving } = store.getState();
      // A change that is still being sent can't be looked for yet.
      if (!pending || writing || resolving || !isCurrent()) return false;
      // True means that the doubt is over, not that the change went through: "absent" counts, too.
      return (await lookUp(pending)) !== 'doubtful';
    },
  };
}

function isNotFound(error: unknown): boolean {
  return (
    imRequestFailureStatus(error) === 404 ||
    (error instanceof AppBusinessError && (error.code === NOT_FOUND || error.code === 404))
  );
}
