/*
 * Sends the governance requests of whole groups: their state, the change of owner, closing and
 * restoring, and the notices about these. Each function turns ids into path segments, sends the
 * request through `call`, and hands the answer to a check that either returns it typed or throws.
 * Where a single operation or notice was asked for, its id is also compared with the one
 * requested. A change may need a proof, signed beforehand over the same input, and if its answer
 * is lost the request id leads back to the operation.
 */
import {
  groupLifecycleActionEnabled,
  type ImClosedGroupsPage,
  type ImGovernanceCandidatesPage,
  type ImGovernanceMutationAction,
  type ImGovernanceMutationInput,
  type ImGovernanceNotificationsPage,
  type ImGovernanceOperation,
  type ImGroupClosurePreview,
  type ImGroupGovernanceState,
} from '../../model/groups/governanceRecords';
import { isText } from '../../model/recordShape';
import { type ImRequestOptions, imRequest } from '../imRequest';
import { IM_ROOT } from '../requestPath';
import {
  invalidGovernanceResponse,
  isTime,
  requireOperation,
  requireRecord,
  requireState,
} from './governanceChecks';
import {
  GOVERNANCE_PAGE_SIZE,
  requireCandidates,
  requireClosedGroups,
  requireNotifications,
  requirePreview,
} from './governancePages';

interface ReadReceipt {
  readonly eventId: string;
  readonly serverNow: string;
}

/**
 * Counted on the id as given, before encoding makes it longer.
 */
const MAX_ID = 128;

export async function getImGroupGovernance(
  groupId: string,
  signal?: AbortSignal,
): Promise<ImGroupGovernanceState> {
  // The group's id goes along to the check, so the answer is judged against the group asked for.
  return requireState(await call(`groups/${segment(groupId)}/governance`, { signal }), groupId);
}

/** Who may get the group. */
export async function listImGovernanceCandidates(
  groupId: string,
  query: string,
  cursor = 0,
  signal?: AbortSignal,
): Promise<ImGovernanceCandidatesPage> {
  const searchParams = { q: query.trim(), cursor, limit: GOVERNANCE_PAGE_SIZE };
  const path = `groups/${segment(groupId)}/ownership-candidates`;
  return requireCandidates(await call(path, { searchParams, signal }));
}

export async function getImGroupClosurePreview(
  groupId: string,
  signal?: AbortSignal,
): Promise<ImGroupClosurePreview> {
  const path = `groups/${segment(groupId)}/closure-preview`;
  return requirePreview(await call(path, { signal }), groupId);
}

export async function getImGovernanceOperation(
  groupId: string,
  operationId: string,
): Promise<ImGovernanceOperation> {
  const answer = await call(`governance-operations/${segment(operationId)}`);
  const operation = requireOperation(answer, groupId);
  // The check above knows only the group, so another operation of the same group has to be caught
  // here.
  if (operation.operationId !== operationId) throw invalidGovernanceResponse();
  return operation;
}

/** What became of a change whose answer was lost. */
export async function findImGovernanceRequest(
  groupId: string,
  requestId: string,
): Promise<ImGovernanceOperation> {
  // The request id was part of the input that the caller sent, so it is known even when no answer
  // with an operation id ever arrived.
  const answer = await call(`governance-operations/by-request/${segment(requestId)}`);
  const operation = requireOperation(answer, groupId);
  if (operation.requestId !== requestId) throw invalidGovernanceResponse();
  return operation;
}

/** The id and the kind are those of the group's current operation, which some actions are about. */
export async function mutateImGroupGovernance(
  groupId: string,
  action: ImGovernanceMutationAction,
  input: ImGovernanceMutationInput,
  operationId = '',
  operationKind?: string,
): Promise<ImGovernanceOperation> {
  // Comes before the path is built, so an action that is switched off gives this error even when
  // its ids are bad.
  if (!groupLifecycleActionEnabled(action, operationKind)) throw new Error('GOV_FEATURE_DISABLED');
  const path = mutationPath(action, groupId, operationId);
  const isReauthorization = action === 'provider_finalization_reauthorize';
  // The path of a reauthorization names only the group, so the operation travels in the body.
  // Standing last, it replaces an `operationId` in the input.
  const json = isReauthorization ? { ...input, operationId } : input;
  return requireOperation(await call(path, { method: 'POST', json }), groupId);
}

/** Those of the user. */
export async function listImClosedGroups(
  cursor = 0,
  signal?: AbortSignal,
): Promise<ImClosedGroupsPage> {
  const searchParams = { cursor, limit: GOVERNANCE_PAGE_SIZE };
  return requireClosedGroups(await call('groups/governance/closed', { searchParams, signal }));
}

export async function listImGovernanceNotifications(
  cursor = '',
  signal?: AbortSignal,
): Promise<ImGovernanceNotificationsPage> {
  // The cursor is text here and starts empty, unlike the numeric ones that start at 0.
  const searchParams = { cursor, limit: GOVERNANCE_PAGE_SIZE };
  return requireNotifications(await call('governance-notifications', { searchParams, signal }));
}

/** Marks it as read. */
export async function readImGovernanceNotification(eventId: string): Promise<ReadReceipt> {
  const path = `governance-notifications/${segment(eventId)}/read`;
  const answer = await call(path, { method: 'POST' });
  const receipt = requireRecord<ReadReceipt>(answer, { eventId: isText, serverNow: isTime });
  // A well-formed receipt for another notice doesn't show that this one was marked.
  if (receipt.eventId !== eventId) throw invalidGovernanceResponse();
  return receipt;
}

/**
 * Actions that begin something, or are about the group, go by the group's id; accepting,
 * cancelling and rejecting go by the operation's. An id that the chosen path doesn't use isn't
 * checked, which is why the operation id may stay empty for a closure.
 */
function mutationPath(
  action: ImGovernanceMutationAction,
  groupId: string,
  operationId: string,
): string {
  switch (action) {
    case 'transfer_create':
      return `groups/${segment(groupId)}/ownership-transfers`;
    case 'group_close':
      return `groups/${segment(groupId)}/closures`;
    case 'group_restore':
      return `groups/${segment(groupId)}/restore`;
    case 'rejoin':
      return `groups/${segment(groupId)}/rejoin`;
    case 'provider_finalization_reauthorize':
      // Called only for its check, and the result is dropped. Without it an empty operation id
      // would go out in the body.
      segment(operationId);
      return `groups/${segment(groupId)}/governance/provider-finalization/reauthorize`;
    case 'transfer_accept':
      return `governance-operations/${segment(operationId)}/accept`;
    case 'cancel':
    case 'reject':
      // Both actions are spelled in the path just as they are named in the type.
      return `governance-operations/${segment(operationId)}/${action}`;
  }
}

/** An id as one segment of a path. */
function segment(id: string): string {
  // Blank text is refused, and so are 129 characters, while 128 pass. Trimming serves the test
  // alone: " g1" is sent with its space, as "%20g1".
  if (id.trim() === '' || id.length > MAX_ID) throw new Error('GOV_INVALID_OBJECT');
  return encodeURIComponent(id);
}

/**
 * Adds the root and nothing else, so ids must have gone through `segment` before they get here.
 */
function call(path: string, options?: ImRequestOptions): Promise<unknown> {
  return imRequest(`${IM_ROOT}/${path}`, options);
}
