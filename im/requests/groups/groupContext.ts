/*
 * Loads a group's record, settings, preferences and announcements in one request. The caller may
 * send the version it already holds, and the service answers either with fresh data or with word
 * that this version still stands. `readContext` returns undefined for an answer that breaks a
 * rule, and `getImGroupContext` turns that into a single error. The check of the data is exported
 * on its own and makes sure that all four parts belong to the same group.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../../model/fieldChecks';
import { type ImRecord, isCount, isDateText } from '../answers';
import type { ImRequestScope } from '../requestIdentity';
import { groupRequest } from './groupPath';
import { type ImGroupPreferences, isImGroupPreferences } from './groupPreferences';
import { type ImGroupSettings, isImGroupSettings } from './groupSettings';
import type { ImGroupRecord } from './groups';

/** What the screens of a group need before anything else. */
export interface ImGroupContextData {
  readonly group: ImGroupRecord;
  readonly settings: ImGroupSettings;
  readonly preferences: ImGroupPreferences;
  readonly announcements: readonly ImRecord[];
}

export interface ImGroupContextAnswer {
  /**
   * An opaque text of 1 to 256 characters; hand it back as `knownVersion` on the next call.
   */
  readonly version: string;
  /**
   * From 0 to 300; an answer outside that range is refused, not clamped.
   */
  readonly maxAgeSeconds: number;
  /** The service's time, in milliseconds. */
  readonly serverNow: number;
  /** Null when the version that the caller knows still stands. */
  readonly data: ImGroupContextData | null;
}

const MAX_VERSION = 256;
const MAX_AGE_SECONDS = 300;
const MAX_ANNOUNCEMENTS = 1000;
const ROLES = ['owner', 'admin', 'member'] as const;
const ANNOUNCEMENT_STATUSES = ['active', 'draft'] as const;
/**
 * These may be missing, but when present they must be texts. The flags below follow the same rule
 * with booleans.
 */
const GROUP_TEXTS = [
  'groupNo',
  'description',
  'announcement',
  'portraitUri',
  'remark',
  'createdAt',
  'joinedAt',
  'badge',
];
const GROUP_FLAGS = ['readOnly', 'official', 'managed', 'savedToContacts', 'canSendMessages'];

export async function getImGroupContext(
  groupId: string,
  knownVersion: string | undefined,
  scope: ImRequestScope,
): Promise<ImGroupContextAnswer> {
  // An empty version is treated like none: the body is then {}, and only fresh data is accepted in
  // return.
  const options = { method: 'POST', json: knownVersion ? { knownVersion } : {} };
  const answer = await groupRequest(groupId, 'context', scope, options);
  const context = readContext(answer, groupId, knownVersion);
  if (!context) throw new Error('Invalid group context response');
  return context;
}

export function isImGroupContextData(value: unknown, groupId: string): value is ImGroupContextData {
  if (!isRecord(value)) return false;
  const { group, settings, preferences, announcements } = value;
  // The group of the preferences is compared here because `isImGroupPreferences` looks at the
  // other fields only. One announcement of another group refuses everything.
  return (
    isContextGroup(group, groupId) &&
    isImGroupSettings(settings, groupId) &&
    typeof settings.canSendMessages === 'boolean' &&
    isImGroupPreferences(preferences) &&
    preferences.groupId === groupId &&
    Array.isArray(announcements) &&
    announcements.length <= MAX_ANNOUNCEMENTS &&
    announcements.every((announcement) => isAnnouncement(announcement, groupId))
  );
}

function readContext(
  answer: unknown,
  groupId: string,
  knownVersion: string | undefined,
): ImGroupContextAnswer | undefined {
  if (!isRecord(answer) || answer.groupId !== groupId) return undefined;
  const { version, notModified, maxAgeSeconds, serverNow, data } = answer;
  const isVersion = typeof version === 'string' && version !== '' && version.length <= MAX_VERSION;
  const isAge =
    typeof maxAgeSeconds === 'number' && maxAgeSeconds >= 0 && maxAgeSeconds <= MAX_AGE_SECONDS;
  // The date has to be checked before the next line parses it, or `serverNow` could become NaN.
  if (!isVersion || !isAge || !isDateText(serverNow)) return undefined;
  const context = { version, maxAgeSeconds, serverNow: Date.parse(serverNow) };
  // Compared with false itself, so an answer that leaves the field out isn't taken for fresh data;
  // it fails the test below as well.
  if (notModified === false) {
    return isImGroupContextData(data, groupId) ? { ...context, data } : undefined;
  }
  // Word that nothing changed must come without data and repeat the caller's version. Without a
  // known version this can't hold, since `version` is a filled text, so such a caller never gets
  // null data.
  const stands = notModified === true && data === undefined && version === knownVersion;
  return stands ? { ...context, data: null } : undefined;
}

function isContextGroup(value: unknown, groupId: string): boolean {
  if (!isRecord(value) || value.id !== groupId || typeof value.name !== 'string') return false;
  // Null is not the same as missing: its typeof is 'object', so it fails for texts and flags
  // alike.
  const isOptional = (name: string, type: string) =>
    value[name] === undefined || typeof value[name] === type;
  return (
    GROUP_TEXTS.every((name) => isOptional(name, 'string')) &&
    GROUP_FLAGS.every((name) => isOptional(name, 'boolean')) &&
    isCount(value.memberCount) &&
    isCount(value.memberLimit) &&
    (value.role === undefined || isOneOf(value.role, ROLES))
  );
}

/**
 * Drafts pass as well as active announcements, so whoever shows them has to look at `status`. A
 * null `expiresAt` is accepted in place of a date.
 */
function isAnnouncement(value: unknown, groupId: string): boolean {
  if (!isRecord(value) || value.groupId !== groupId) return false;
  const { id, title, content, status, expiresAt } = value;
  return (
    Number.isSafeInteger(id) &&
    typeof title === 'string' &&
    typeof content === 'string' &&
    isOneOf(status, ANNOUNCEMENT_STATUSES) &&
    (expiresAt === null || isDateText(expiresAt))
  );
}
