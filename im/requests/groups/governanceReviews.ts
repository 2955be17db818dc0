/*
 * Lists, opens and decides the review cases of groups, and computes the hash that an approval is
 * signed over. What comes back is checked against the tables and against the group or case that
 * was asked for; a mismatch throws IM_GOVERNANCE_REVIEW_SCOPE_INVALID. Creating and deciding first
 * ask whether their action is switched on, while listing works regardless. The hash is built by
 * `imGovernanceParametersHash`, with the fields of a decision put in the places of an ordinary
 * change.
 */
import { isOneOf } from '../../model/fieldChecks';
import {
  groupLifecycleReviewActionEnabled,
  type ImGovernanceReviewCapabilities,
  type ImGovernanceReviewCase,
  type ImGovernanceReviewDecision,
  type ImGovernanceReviewPage,
  type ImGovernanceReviewProposal,
  type ImGovernanceReviewRequest,
  REVIEW_KINDS,
  REVIEW_PROPOSALS,
  REVIEW_RESPONSES,
  REVIEW_STATUSES,
} from '../../model/groups/governanceReviewRecords';
import {
  hasShape,
  isBetween,
  isFlag,
  isListOf,
  isOptional,
  isText,
  type RecordShape,
} from '../../model/recordShape';
import { toRecord } from '../answers';
import { imRequest } from '../imRequest';
import { IM_ROOT } from '../requestPath';
import { imGovernanceParametersHash } from './governanceChallenges';
import { groupPath } from './groupPath';

const MAX_REQUEST_ID = 64;
const SAFE_ID = /^[\w-]{1,100}$/;
/**
 * Stricter than `isTime`: the text must end in Z or an offset such as +02:00, so it names the same
 * moment on every device.
 */
const ZONED_TIME = /^\d{4}-\d{2}-\d{2}T.+(Z|[+-]\d{2}:\d{2})$/;

const CAPABILITIES: RecordShape<ImGovernanceReviewCapabilities> = {
  canRequestLostOwner: isFlag,
  canRequestOfficialChange: isFlag,
  canRespond: isFlag,
  canReview: isFlag,
  canReject: isFlag,
  canAppeal: isFlag,
  canApply: isFlag,
  canCancel: isFlag,
  restrictionReasons: isListOf(isText),
};

/**
 * The checks named in these tables are function declarations further down, which are hoisted. As
 * const arrows they would not exist yet when the module loads, and loading would throw.
 */
const PROPOSAL: RecordShape<ImGovernanceReviewProposal & { readonly proof?: unknown }> = {
  requestId: isRequestId,
  expectedVersion: isBetween(1),
  targetUserId: isText,
  reason: isText,
  confirmation: isText,
  proof: isUnsigned,
};

/**
 * An owner of 0 passes this table; `isCase` then decides by kind whether that is allowed. Use
 * `isCase` rather than the bare shape.
 */
const CASE: RecordShape<ImGovernanceReviewCase> = {
  caseId: isSafeId,
  groupId: isSafeId,
  version: isBetween(1),
  kind: (kind) => isOneOf(kind, REVIEW_KINDS),
  action: (action) => isOneOf(action, REVIEW_PROPOSALS),
  status: (status) => isOneOf(status, REVIEW_STATUSES),
  requesterAccountId: isBetween(1),
  ownerAccountId: isBetween(0),
  targetAccountId: isOptional(isBetween(1)),
  reviewerAccountId: isOptional(isBetween(1)),
  requestId: isRequestId,
  reason: isText,
  createdAt: isZonedTime,
  updatedAt: isZonedTime,
  ownerRespondedAt: isOptional(isZonedTime),
  responseDeadline: isOptional(isZonedTime),
  ownerResponse: isOptional((response) => isOneOf(response, REVIEW_RESPONSES)),
  appliedOperationId: isOptional(isSafeId),
  capabilities: isCapabilities,
  proposal: (proposal) => hasShape(proposal, PROPOSAL),
};

const PAGE: RecordShape<ImGovernanceReviewPage> = {
  items: isListOf(isCase),
  capabilities: isCapabilities,
  serverNow: isZonedTime,
};

export async function listImGovernanceReviews(groupId: string): Promise<ImGovernanceReviewPage> {
  const page = await imRequest(reviewsPath(groupId));
  // A single case of another group refuses the whole page instead of being filtered out.
  const isOfGroup =
    hasShape(page, PAGE) && page.items.every((review) => review.groupId === groupId);
  if (!isOfGroup) throw invalidReview();
  return page;
}

export async function createImGovernanceReview(
  groupId: string,
  request: ImGovernanceReviewRequest,
): Promise<ImGovernanceReviewCase> {
  // Asked before the request, so nothing is sent while the action is off. The caller sees a
  // rejected promise.
  if (!groupLifecycleReviewActionEnabled('create')) throw featureDisabled();
  const review = await imRequest(reviewsPath(groupId), { method: 'POST', json: request });
  if (!isCase(review) || review.groupId !== groupId) throw invalidReview();
  return review;
}

export async function decideImGovernanceReview(
  caseId: string,
  decision: ImGovernanceReviewDecision,
): Promise<ImGovernanceReviewCase> {
  // The switch is looked up by the decision's own action, so one decision can be off while another
  // works.
  if (!groupLifecycleReviewActionEnabled(decision.action)) throw featureDisabled();
  const path = `${IM_ROOT}/governance/reviews/${encodeURIComponent(caseId)}`;
  const review = await imRequest(path, { method: 'POST', json: decision });
  // The caller names no group here, so the case id is all that ties the answer to the request.
  if (!isCase(review) || review.caseId !== caseId) throw invalidReview();
  return review;
}

/** What whoever approves a case signs for. */
export function imGovernanceReviewApprovalHash(
  caseId: string,
  decision: ImGovernanceReviewDecision,
): string {
  // The hash knows only the fields of an ordinary change, so `response` goes in as `targetUserId`
  // and `evidenceRef` as `confirmation`, with the case id in the place of the group's. Either one
  // left undefined hashes as ''. Changing this mapping changes the hash that gets signed.
  const { requestId, expectedVersion, reason, response: targetUserId, evidenceRef } = decision;
  const parameters = {
    requestId,
    expectedVersion,
    targetUserId,
    reason,
    confirmation: evidenceRef,
  };
  return imGovernanceParametersHash(caseId, 'review_approve', parameters);
}

function isCase(value: unknown): value is ImGovernanceReviewCase {
  if (!hasShape(value, CASE)) return false;
  // An owner account of 0 is accepted for an official change alone; every other kind needs a real
  // one.
  return value.ownerAccountId > 0 || value.kind === 'official_change';
}

function isCapabilities(value: unknown): boolean {
  return hasShape(value, CAPABILITIES);
}

/** The wallet signs when a proposal is applied; a stored one holds nothing that could be used again. */
function isUnsigned(proof: unknown): boolean {
  // Empty texts count as unsigned. Either field being filled is enough to refuse the proposal, and
  // with it the case.
  const { challengeId, signature } = toRecord(proof);
  return !challengeId && !signature;
}

function isSafeId(value: unknown): boolean {
  return isText(value) && SAFE_ID.test(value);
}

function isRequestId(value: unknown): boolean {
  return isText(value) && value !== '' && value.length <= MAX_REQUEST_ID;
}

function isZonedTime(value: unknown): boolean {
  return isText(value) && ZONED_TIME.test(value) && Number.isFinite(Date.parse(value));
}

function reviewsPath(groupId: string): string {
  return groupPath(groupId, 'governance', 'reviews');
}

function invalidReview(): Error {
  return new Error('IM_GOVERNANCE_REVIEW_SCOPE_INVALID');
}

function featureDisabled(): Error {
  return new Error('GOV_FEATURE_DISABLED');
}
