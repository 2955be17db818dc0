/*
 * Turns the loose records of the service into typed invitations and join requests. A record
 * without a usable id is dropped, since the id is what an answer refers to; other fields are read
 * as text through recordText and don't cause a drop.
 */
import { isRecord } from '@/api/isRecord';
import type { ImRecord } from '@/im/requests/answers';
import { recordText } from '../../messaging-kit/recordText';

export interface GroupInvitation {
  readonly inviteId: string | number;
  readonly groupId: string;
  readonly groupName: string;
  readonly inviterUserId: string;
  readonly createdAt: string;
}

/** Of somebody who wants to join a group that the user runs. */
export interface GroupJoinRequest {
  readonly requestId: string | number;
  readonly groupId: string;
  readonly userId: string;
  readonly name: string;
  readonly portraitUri: string;
  readonly createdAt: string;
}

/** Without those that can't be answered, as they have no id. */
export function readInvitations(records: readonly ImRecord[]): readonly GroupInvitation[] {
  // Entries that aren't records go first, as taking a field from null would throw.
  return records.filter(isRecord).flatMap((record) => {
    const { inviteId } = record;
    return isId(inviteId)
      ? {
          inviteId,
          groupId: recordText(record, 'groupId'),
          groupName: recordText(record, 'groupName'),
          inviterUserId: recordText(record, 'inviterUserId'),
          createdAt: recordText(record, 'createdAt'),
        }
      : [];
  });
}

export function readJoinRequests(records: readonly ImRecord[]): readonly GroupJoinRequest[] {
  // An empty array adds nothing to the result of flatMap, so this filters and converts in one
  // pass: of the ids 7, an empty string and 'a', the first and last remain.
  return records.flatMap((record) => {
    const { requestId } = record;
    return isId(requestId)
      ? {
          requestId,
          groupId: recordText(record, 'groupId'),
          userId: recordText(record, 'userId'),
          name: recordText(record, 'name'),
          portraitUri: recordText(record, 'portraitUri'),
          createdAt: recordText(record, 'createdAt'),
        }
      : [];
  });
}

/**
 * Zero counts as an id, so a plain truthiness check wouldn't do.
 */
function isId(value: unknown): value is string | number {
  return typeof value === 'number' || (typeof value === 'string' && value !== '');
}
