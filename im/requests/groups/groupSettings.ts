/*
 * Reads and changes a group's settings, and takes an answer from the service only after checking
 * it field by field. Both requests go to the group's `settings` path and end in the same check, so
 * the caller gets settings for the group it named or a rejected promise. The exported guards test
 * a schedule or whole settings without sending anything. The check on answers also looks at
 * `adminCapacity`, which the guards leave alone.
 */
import { isRecord } from '@/api/isRecord';
import { isBetween, isFlag, isOptional } from '../../model/recordShape';
import { type ImRecord, isCount } from '../answers';
import type { ImRequestScope } from '../requestIdentity';
import { groupRequest } from './groupPath';
import {
  type GroupManagementCapability,
  isGroupManagementCapabilities,
} from './managementCapabilities';

/** When nobody but those who run the group writes, in minutes of the day at UTC+8. */
export interface ImGroupMuteSchedule {
  readonly enabled: boolean;
  /**
   * May be later than `endMinute`: the guard sets no order, so 1320 to 420 (22:00 to 07:00)
   * passes.
   */
  readonly startMinute: number;
  readonly endMinute: number;
}

export interface ImGroupSettings extends ImRecord {
  readonly groupId: string;
  readonly memberInviteConfirmation: boolean;
  readonly muteAll: boolean;
  readonly adminOnlyMessages: boolean;
  readonly canManage: boolean;
  readonly canDismiss: boolean;
  readonly muteSchedule?: ImGroupMuteSchedule;
  /** The user's own right. */
  readonly canSendMessages?: boolean;
  readonly slowModeSeconds?: number;
  readonly inviteExpiryHours?: number;
  readonly managerInvitesOnly?: boolean;
  readonly adminCapabilities?: readonly GroupManagementCapability[];
}

/** What all members' groups have in common. */
export type ImGroupSettingsChanges = Partial<
  Pick<
    ImGroupSettings,
    | 'memberInviteConfirmation'
    | 'inviteExpiryHours'
    | 'managerInvitesOnly'
    | 'muteSchedule'
    | 'muteAll'
    | 'adminOnlyMessages'
    | 'slowModeSeconds'
  >
>;

const MINUTES_OF_DAY = 1440;
const MAX_SLOW_MODE = 3600;
const MAX_INVITE_HOURS = 168;
const REQUIRED = [
  'memberInviteConfirmation',
  'muteAll',
  'adminOnlyMessages',
  'canManage',
  'canDismiss',
] as const;

export async function getImGroupSettings(
  groupId: string,
  scope: ImRequestScope,
): Promise<ImGroupSettings> {
  return validateSettings(await groupRequest(groupId, 'settings', scope), groupId);
}

export async function updateImGroupSettings(
  groupId: string,
  changes: ImGroupSettingsChanges,
  scope: ImRequestScope,
): Promise<ImGroupSettings> {
  // The changes may be partial, but the answer must hold the full settings, as it passes the same
  // check as a read.
  const options = { method: 'PUT', json: changes };
  return validateSettings(await groupRequest(groupId, 'settings', scope, options), groupId);
}

export function isImGroupMuteSchedule(value: unknown): value is ImGroupMuteSchedule {
  if (!isRecord(value) || typeof value.enabled !== 'boolean') return false;
  const { enabled, startMinute, endMinute } = value;
  const areMinutes = [startMinute, endMinute].every(isBetween(0, MINUTES_OF_DAY - 1));
  // An enabled schedule needs two different minutes. A disabled one may have equal ones, such as 0
  // and 0, but both must still lie within the day.
  return areMinutes && (!enabled || startMinute !== endMinute);
}

export function isImGroupSettings(value: unknown, groupId: string): value is ImGroupSettings {
  if (!isRecord(value) || value.groupId !== groupId) return false;
  const { muteSchedule, canSendMessages, managerInvitesOnly, adminCapabilities } = value;
  const { slowModeSeconds, inviteExpiryHours } = value;
  return (
    REQUIRED.every((name) => typeof value[name] === 'boolean') &&
    isOptional(isImGroupMuteSchedule)(muteSchedule) &&
    isOptional(isFlag)(canSendMessages) &&
    isOptional(isFlag)(managerInvitesOnly) &&
    isOptional(isGroupManagementCapabilities)(adminCapabilities) &&
    isOptional(isBetween(0, MAX_SLOW_MODE))(slowModeSeconds) &&
    isOptional(isBetween(1, MAX_INVITE_HOURS))(inviteExpiryHours)
  );
}

function validateSettings(answer: unknown, groupId: string): ImGroupSettings {
  // The guard has to come first, as it proves that `answer` is a record before `adminCapacity` is
  // read from it.
  const isValid =
    isImGroupSettings(answer, groupId) && isOptional(isAdminCapacity)(answer.adminCapacity);
  if (!isValid) throw new Error('Invalid group settings response');
  return answer;
}

function isAdminCapacity(value: unknown): boolean {
  if (!isRecord(value) || typeof value.providerLimited !== 'boolean') return false;
  const { count, platformMax, effectiveMax, remaining } = value;
  // The numbers must agree with each other. With an `effectiveMax` of 10, a count of 7 needs 3
  // remaining, and a count of 12 needs 0 rather than -2.
  return (
    isCount(count) &&
    isCount(platformMax) &&
    isCount(effectiveMax) &&
    effectiveMax <= platformMax &&
    remaining === Math.max(0, effectiveMax - count)
  );
}
