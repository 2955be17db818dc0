/*
 * Reads, sets and removes the one pinned message of a group. All three go through `callPin`, which
 * checks the group id, sends the request and has `parsePin` check the answer, so each resolves to
 * the full state after the call. Reading alone treats a 404 as a group without pins; setting and
 * removing pass it on as an error.
 */
import { isRecord } from '@/api/isRecord';
import { isDateText } from '../answers';
import type { ImRequestOptions } from '../imRequest';
import type { ImRequestScope } from '../requestIdentity';
import { imRequestFailureStatus } from '../requestRecovery';
import { scopedImRequest } from '../scopedImRequest';
import { groupPath } from './groupPath';

/** Names a message for the service. */
export interface ImGroupPinReference {
  /** The server's id. */
  readonly messageUId: string;
  /**
   * A whole number of at least 2; 0 and 1 are refused both when sending and when reading.
   */
  readonly sentTime: number;
}

export interface ImGroupPinRecord extends ImGroupPinReference {
  readonly groupId: string;
  readonly senderUserId: string;
  readonly pinnedByUserId: string;
  /** ISO 8601. */
  readonly pinnedAt: string;
}

export interface ImGroupPinState {
  /** Whether the group can have a pinned message. */
  readonly enabled: boolean;
  /**
   * Can be true only while `enabled` is, which `parsePin` enforces.
   */
  readonly canManage: boolean;
  readonly pin: ImGroupPinRecord | null;
}

type PinScope = Pick<ImRequestScope, 'requireCurrent'>;

const TIMEOUT_MS = 15_000;
const MAX_GROUP_ID = 64;
const MESSAGE_ID = /^[\w-]{1,128}$/;
const USER_ID = /^[\w.@:-]{1,64}$/;

/** Of groups, and of services, that know no pinned messages. */
export const NO_GROUP_PIN: ImGroupPinState = { enabled: false, canManage: false, pin: null };

export async function getImGroupPin(groupId: string, scope: PinScope): Promise<ImGroupPinState> {
  try {
    return await callPin(groupId, scope, {});
  } catch (error) {
    // Other failures are thrown on, so that a broken connection doesn't look like a group without
    // a pin.
    if (imRequestFailureStatus(error) !== 404) throw error;
    // This path ends in an ordinary result, so the scope is asked once more first; if it throws,
    // the caller gets that error and not an empty state.
    scope.requireCurrent();
    return NO_GROUP_PIN;
  }
}

export async function putImGroupPin(
  groupId: string,
  { messageUId, sentTime }: ImGroupPinReference,
  scope: PinScope,
): Promise<ImGroupPinState> {
  // Checked before sending. Only the two named fields go into the body, so a whole pin record can
  // be passed in.
  if (!MESSAGE_ID.test(messageUId) || !isSentTime(sentTime)) throw invalidReference();
  return callPin(groupId, scope, { method: 'PUT', json: { messageUId, sentTime } });
}

export async function deleteImGroupPin(
  groupId: string,
  messageUId: string,
  scope: PinScope,
): Promise<ImGroupPinState> {
  if (!MESSAGE_ID.test(messageUId)) throw invalidReference();
  return callPin(groupId, scope, { method: 'DELETE', json: { messageUId } });
}

async function callPin(
  groupId: string,
  scope: PinScope,
  options: ImRequestOptions,
): Promise<ImGroupPinState> {
  // The limit counts the id as given, with any spaces around it. 64 characters pass and 65 don't.
  if (groupId.trim() === '' || groupId.length > MAX_GROUP_ID) {
    throw new Error('Invalid group pin group');
  }
  const path = groupPath(groupId, 'pinned-message');
  return parsePin(await scopedImRequest(scope, path, { ...options, timeout: TIMEOUT_MS }), groupId);
}

function parsePin(answer: unknown, groupId: string): ImGroupPinState {
  if (!isRecord(answer)) throw new Error('Invalid group pin state');
  const { enabled, canManage, pin } = answer;
  if (typeof enabled !== 'boolean' || typeof canManage !== 'boolean') {
    throw new Error('Invalid group pin state');
  }
  // A group without pins may neither be managed nor hold one. With `enabled` true, `canManage:
  // false` beside a pin is fine: that member sees it but can't change it.
  if (!enabled && (canManage || pin !== null)) throw new Error('Invalid group pin capability');
  // No pin has to be an explicit null; a missing field isn't null and is refused here.
  if (pin !== null && !isPin(pin, groupId)) throw invalidReference();
  return { enabled, canManage, pin };
}

function isPin(value: unknown, groupId: string): value is ImGroupPinRecord {
  if (!isRecord(value) || value.groupId !== groupId) return false;
  const { messageUId, senderUserId, pinnedByUserId, sentTime, pinnedAt } = value;
  return (
    matches(MESSAGE_ID, messageUId) &&
    matches(USER_ID, senderUserId) &&
    matches(USER_ID, pinnedByUserId) &&
    isSentTime(sentTime) &&
    isDateText(pinnedAt)
  );
}

function matches(pattern: RegExp, value: unknown): value is string {
  return typeof value === 'string' && pattern.test(value);
}

function isSentTime(value: unknown): value is number {
  // `Number.isSafeInteger` doesn't narrow the type, hence the conversion before comparing; it
  // changes nothing for a value that got this far.
  return Number.isSafeInteger(value) && Number(value) > 1;
}

function invalidReference(): Error {
  return new Error('Invalid group pin reference');
}
