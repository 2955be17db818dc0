/*
 * Handles the ways into a group: joining, answering an invitation, and listing or deciding join
 * requests. The calls run through one helper that adds the path, the timeout and the optional
 * scope. Joining, accepting and the user's own history check the answer and throw on a mismatch,
 * while decisions and declined invitations return it as it came.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../../model/fieldChecks';
import { type ImRecord, isCount, isFilledText, recordsIn, toRecord } from '../answers';
import type { ImRequestOptions } from '../imRequest';
import type { ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';
import { scopedImRequest } from '../scopedImRequest';

/**
 * Applies to every request made here.
 */
const TIMEOUT_MS = 15_000;
const JOIN_STATUSES = ['joined', 'pending', 'syncing'] as const;
const INVITATION_STATUSES = ['accepted', 'awaiting_approval'] as const;
const REQUEST_STATUSES = ['pending', 'approved', 'rejected', 'canceled'] as const;

export interface ImGroupJoin extends ImRecord {
  readonly group: {
    readonly id: string;
    readonly name: string;
    readonly memberCount: number;
    readonly memberLimit: number;
  };
  /**
   * A resolved promise doesn't mean that the user is in: the status may also be `pending` or
   * `syncing`.
   */
  readonly status: (typeof JOIN_STATUSES)[number];
}

export interface ImGroupInvitation extends ImRecord {
  readonly inviteId: string | number;
  readonly status: (typeof INVITATION_STATUSES)[number];
}

/** A request of the user's own. */
export interface ImOwnGroupJoinRequest extends ImRecord {
  readonly requestId: number;
  readonly groupId: string;
  readonly groupName: string;
  readonly joined: boolean;
  readonly createdAt: string;
  readonly status: (typeof REQUEST_STATUSES)[number];
}

export async function joinImGroup(groupId: string, scope?: ImRequestScope): Promise<ImGroupJoin> {
  const answer = await post('join', { groupId }, scope);
  // The guard leaves the group's id unproven, so it is compared here with the one asked for.
  if (!isJoin(answer) || answer.group.id !== groupId) {
    throw new Error('Invalid group join response');
  }
  return answer;
}

/** For those who run the group. */
export async function listImGroupJoinRequests(
  groupId: string,
  scope?: ImRequestScope,
): Promise<readonly ImRecord[]> {
  return recordsIn(await call('join-requests', { searchParams: { groupId } }, scope), 'requests');
}

/**
 * The action goes out as given and the answer is unchecked, so a caller must not read fields from
 * it blindly.
 */
export function decideImGroupJoinRequest(
  requestId: string | number,
  action: string,
  scope?: ImRequestScope,
): Promise<unknown> {
  return post('join-requests/decision', { requestId, action }, scope);
}

export async function acceptImGroupInvite(
  inviteId: string | number,
  scope?: ImRequestScope,
): Promise<ImGroupInvitation> {
  const answer = await post('invites/accept', { inviteId }, scope);
  // The comparison is strict about type: an invitation sent as 7 and answered as "7" is refused.
  if (!isInvitation(answer) || answer.inviteId !== inviteId) {
    throw new Error('Invalid group invitation response');
  }
  return answer;
}

export function declineImGroupInvite(
  inviteId: string | number,
  scope?: ImRequestScope,
): Promise<unknown> {
  return post('invites/decline', { inviteId }, scope);
}

export async function listImOwnGroupJoinRequests(
  scope?: ImRequestScope,
): Promise<readonly ImOwnGroupJoinRequest[]> {
  const { requests } = toRecord(await call('my-join-requests', {}, scope));
  // One malformed request fails the whole history instead of being dropped; an empty history
  // passes.
  if (!Array.isArray(requests) || !requests.every(isOwnRequest)) {
    throw new Error('Invalid group request history response');
  }
  return requests;
}

function post(path: string, json: ImRecord, scope: ImRequestScope | undefined): Promise<unknown> {
  return call(path, { method: 'POST', json }, scope);
}

function call(path: string, options: ImRequestOptions, scope: ImRequestScope | undefined) {
  // `timeout` comes after the spread, so it wins over one in `options`.
  return scopedImRequest(scope, `${IM_ROOT}/groups/${path}`, { ...options, timeout: TIMEOUT_MS });
}

/**
 * Checks the group's name and numbers but not its id, so a new caller has to compare the id as
 * `joinImGroup` does.
 */
function isJoin(value: unknown): value is ImGroupJoin {
  if (!isRecord(value) || !isRecord(value.group)) return false;
  const { name, memberCount, memberLimit } = value.group;
  return (
    typeof name === 'string' &&
    isCount(memberCount) &&
    isCount(memberLimit) &&
    isOneOf(value.status, JOIN_STATUSES)
  );
}

/**
 * Looks at the status alone; `inviteId` is proven by the comparison in `acceptImGroupInvite`.
 */
function isInvitation(value: unknown): value is ImGroupInvitation {
  return isRecord(value) && isOneOf(value.status, INVITATION_STATUSES);
}

/**
 * `createdAt` need only be a string, so parsing it as a date can still fail.
 */
function isOwnRequest(value: unknown): value is ImOwnGroupJoinRequest {
  return (
    isRecord(value) &&
    isCount(value.requestId) &&
    value.requestId > 0 &&
    isFilledText(value.groupId) &&
    typeof value.groupName === 'string' &&
    typeof value.joined === 'boolean' &&
    typeof value.createdAt === 'string' &&
    isOneOf(value.status, REQUEST_STATUSES)
  );
}
