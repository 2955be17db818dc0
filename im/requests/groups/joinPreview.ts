/*
 * Fetches what a user sees of a group before joining, and invites a user to a group. The preview
 * is checked for its shape and its group before it is returned; an invitation gives nothing back,
 * and a failed request rejects the promise.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../../model/fieldChecks';
import { GROUP_JOIN_STATUSES, type GroupJoinStatus } from '../../model/groups/joinStatus';
import { type ImRecord, isCount } from '../answers';
import type { ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';
import { scopedImRequest } from '../scopedImRequest';
import { groupRequest } from './groupPath';

const TIMEOUT_MS = 15_000;

/** A group, and how the user would get in. */
export interface ImGroupJoinPreview extends ImRecord {
  readonly groupId: string;
  readonly name: string;
  readonly joinStatus: GroupJoinStatus;
  /** Set for whoever is invited. */
  readonly inviteId?: number;
}

export async function getImGroupJoinPreview(
  groupId: string,
  scope: ImRequestScope,
): Promise<ImGroupJoinPreview> {
  const answer = await groupRequest(groupId, 'join-preview', scope);
  // The shape check doesn't look at `groupId`; this comparison proves it.
  if (!isPreview(answer) || answer.groupId !== groupId) {
    throw new Error('Invalid group join preview');
  }
  return answer;
}

export async function inviteImGroupUser(
  groupId: string,
  userId: string,
  scope: ImRequestScope,
): Promise<void> {
  // Blank ids are refused before anything is sent.
  if (groupId.trim() === '' || userId.trim() === '') {
    throw new Error('Invitation identity is required');
  }
  const options = { method: 'POST', json: { groupId, userId }, timeout: TIMEOUT_MS };
  await scopedImRequest(scope, `${IM_ROOT}/groups/invite`, options);
}

function isPreview(value: unknown): value is ImGroupJoinPreview {
  if (!isRecord(value) || typeof value.name !== 'string') return false;
  const { joinStatus, inviteId } = value;
  // An invited user needs an `inviteId` above zero. With other statuses the field isn't checked,
  // so don't rely on it there.
  const isNamed = joinStatus !== 'invited' || (isCount(inviteId) && inviteId > 0);
  return isOneOf(joinStatus, GROUP_JOIN_STATUSES) && isNamed;
}
