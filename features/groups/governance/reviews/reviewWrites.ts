/*
 * Builds the changes that GovernanceReviews runs: opening a case, deciding on one and carrying out
 * an approved one. A builder fixes its request when it is called and returns functions that sign
 * and send exactly that. The proof from sign is handed to send, and a write without sign goes out
 * without one. Where an action isn't enabled, the builder returns undefined instead of a write.
 * The form checks are separate, so that buttons can be disabled before anything is built.
 */
import {
  groupLifecycleActionEnabled,
  type ImGovernanceMutationInput,
  type ImGovernanceProof,
} from '@/im/model/groups/governanceRecords';
import {
  groupLifecycleReviewActionEnabled,
  type ImGovernanceReviewCase,
  type ImGovernanceReviewDecision,
  type ImGovernanceReviewKind,
  type ImGovernanceReviewResponse,
} from '@/im/model/groups/governanceReviewRecords';
import { mutateImGroupGovernance } from '@/im/requests/groups/governance';
import {
  createImGovernanceReview,
  decideImGovernanceReview,
} from '@/im/requests/groups/governanceReviews';

/**
 * Leaves proof out of the parameters, since the proof is what comes back.
 */
type Authorize = (
  action: string,
  parameters: Omit<ImGovernanceMutationInput, 'proof'>,
  objectId?: string,
) => Promise<ImGovernanceProof>;

/** One change, with a request id of its own: sent again it is still the same one. */
export interface ReviewWrite {
  /** Anew for each time that it is sent; a signature serves once. */
  readonly sign?: () => Promise<ImGovernanceProof>;
  readonly send: (proof?: ImGovernanceProof) => Promise<unknown>;
}

/**
 * Decisions on a case take only reason and evidence from it; the other fields describe a new case.
 */
export interface ReviewForm {
  readonly kind: ImGovernanceReviewKind | null;
  readonly officialAction: ImGovernanceReviewCase['action'];
  readonly targetUserId: string;
  readonly confirmation: string;
  readonly reason: string;
  readonly evidence: string;
}

export const EMPTY_REVIEW_FORM: ReviewForm = {
  kind: null,
  officialAction: 'transfer_create',
  targetUserId: '',
  confirmation: '',
  reason: '',
  evidence: '',
};

/**
 * Counted after trimming, so ' a ' is too short and 'ok' is enough.
 */
const MIN_REASON = 2;

export function hasReviewReason({ reason }: ReviewForm): boolean {
  return reason.trim().length >= MIN_REASON;
}

export function hasReviewEvidence({ evidence }: ReviewForm): boolean {
  return evidence.trim() !== '';
}

/** Whether a new case can be handed in. The group's number must stand there exactly. */
export function isReviewComplete(form: ReviewForm, groupNumber: string): boolean {
  if (!form.kind || !hasReviewReason(form) || !hasReviewEvidence(form)) return false;
  // Action, target and confirmation don't matter for this kind, as proposalWrite fixes the first
  // two itself.
  if (form.kind === 'lost_owner') return true;
  return form.officialAction === 'group_close'
    ? form.confirmation === groupNumber
    : form.targetUserId.trim() !== '';
}

export function proposalWrite(
  group: { readonly groupId: string; readonly version: number },
  ownUserId: string,
  form: ReviewForm,
): ReviewWrite | undefined {
  const { kind, officialAction, targetUserId, confirmation, reason, evidence } = form;
  if (!kind || !groupLifecycleReviewActionEnabled('create')) return undefined;
  // A lost owner's case is a transfer to the user who opens it, whatever action or target an
  // earlier choice left in the form.
  const isLost = kind === 'lost_owner';
  // Built here and not inside send: there, a repeated send would get a new requestId and pass for
  // another change.
  const request = {
    kind,
    action: isLost ? 'transfer_create' : officialAction,
    evidenceRef: evidence.trim(),
    mutation: {
      requestId: crypto.randomUUID(),
      expectedVersion: group.version,
      reason: reason.trim(),
      targetUserId: isLost ? ownUserId : targetUserId.trim(),
      confirmation,
    },
  };
  return { send: () => createImGovernanceReview(group.groupId, request) };
}

export function decisionWrite(
  { caseId, version }: ImGovernanceReviewCase,
  action: ImGovernanceReviewDecision['action'],
  response: ImGovernanceReviewResponse | undefined,
  form: ReviewForm,
  authorize: Authorize,
): ReviewWrite | undefined {
  if (!groupLifecycleReviewActionEnabled(action)) return undefined;
  // expectedVersion is that of the case, not of the group.
  const decision: ImGovernanceReviewDecision = {
    requestId: crypto.randomUUID(),
    expectedVersion: version,
    action,
    response,
    reason: form.reason.trim(),
    evidenceRef: form.evidence.trim(),
  };
  // The signed parameters have other names than the sent decision: the evidence stands as
  // confirmation and the response as targetUserId. An approval with the evidence ' T-1 ' signs the
  // confirmation 'T-1', while the request carries the same text as evidenceRef.
  const { evidenceRef: confirmation, ...signed } = decision;
  const parameters = { ...signed, targetUserId: response ?? '', confirmation };
  // Of the decisions only 'approve' is signed, with the case's id as the object.
  return {
    sign: action === 'approve' ? () => authorize('review_approve', parameters, caseId) : undefined,
    send: (proof) => decideImGovernanceReview(caseId, { ...decision, proof }),
  };
}

/** Carries out what was approved, as the case words it. */
export function applicationWrite(
  { groupId, action, proposal }: ImGovernanceReviewCase,
  authorize: Authorize,
): ReviewWrite | undefined {
  if (!groupLifecycleActionEnabled(action)) return undefined;
  const { requestId, expectedVersion, targetUserId, reason, confirmation } = proposal;
  // Keeps the request id and version of the proposal instead of making new ones, so a second write
  // for the same case still carries the same request. Picking the fields by name keeps anything
  // else in the proposal out of what is signed and sent.
  const input = { requestId, expectedVersion, targetUserId, reason, confirmation };
  return {
    sign: () => authorize(action, input),
    send: (proof) => mutateImGroupGovernance(groupId, action, { ...input, proof }),
  };
}
