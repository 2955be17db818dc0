/*
 * Reads and changes one member's own settings for a group. Both calls use the same path and the
 * same validation, so an update resolves to the full preferences that the service sent back, not
 * to the changes passed in. `isImGroupPreferences` is exported for data that arrives inside
 * another answer.
 */
import { isRecord } from '@/api/isRecord';
import type { ImRecord } from '../answers';
import type { ImRequestScope } from '../requestIdentity';
import { groupRequest } from './groupPath';

/** How one member sees a group. */
export interface ImGroupPreferences extends ImRecord {
  readonly groupId: string;
  readonly groupNickname: string;
  readonly remark: string;
  readonly savedToContacts: boolean;
  readonly notificationsMuted?: boolean;
}

export async function getImGroupPreferences(
  groupId: string,
  scope: ImRequestScope,
): Promise<ImGroupPreferences> {
  return validatePreferences(await groupRequest(groupId, 'preferences', scope), groupId);
}

export async function updateImGroupPreferences(
  groupId: string,
  changes: Partial<Omit<ImGroupPreferences, 'groupId'>>,
  scope: ImRequestScope,
): Promise<ImGroupPreferences> {
  const options = { method: 'PUT', json: changes };
  return validatePreferences(await groupRequest(groupId, 'preferences', scope, options), groupId);
}

/**
 * Says nothing about `groupId`, although the type promises one: a caller has to compare it too, as
 * `validatePreferences` does.
 */
export function isImGroupPreferences(value: unknown): value is ImGroupPreferences {
  if (!isRecord(value)) return false;
  const { groupNickname, remark, savedToContacts, notificationsMuted } = value;
  return (
    typeof groupNickname === 'string' &&
    typeof remark === 'string' &&
    typeof savedToContacts === 'boolean' &&
    (notificationsMuted === undefined || typeof notificationsMuted === 'boolean')
  );
}

function validatePreferences(answer: unknown, groupId: string): ImGroupPreferences {
  // The group comes first, so an answer for another group, or one that is no record, is reported
  // as a mismatch whatever its other fields hold.
  const isOfGroup = isRecord(answer) && answer.groupId === groupId;
  if (!isOfGroup) throw new Error('Group preference identity mismatch');
  if (!isImGroupPreferences(answer)) throw new Error('Invalid group preferences response');
  return answer;
}
