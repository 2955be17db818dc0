/*
 * Holds the checks that the member requests share: those on group id, page size and cursor before
 * sending, and the one on the members that come back. Each `require` function throws, while the
 * cursor check returns a boolean and leaves the error to its caller.
 */
import { isRecord } from '@/api/isRecord';
import { type ImRecord, isFilledText } from '../answers';
import {
  type GroupManagementCapability,
  isGroupManagementCapabilities,
} from './managementCapabilities';

const MAX_PAGE_SIZE = 50;
const MAX_CURSOR_LENGTH = 2048;

export interface ImGroupMember extends ImRecord {
  readonly userId: string;
  readonly adminCapabilities?: readonly GroupManagementCapability[];
}

/** The members of an answer, which may name nobody twice and no more people than were asked for. */
export function validateMembers(members: unknown, max: number): readonly ImGroupMember[] {
  // The order matters: every entry must be known as a record before `userId` is taken from it, as
  // a null entry would otherwise throw a TypeError.
  const isValid =
    Array.isArray(members) &&
    members.length <= max &&
    members.every(isMember) &&
    new Set(members.map(({ userId }) => userId)).size === members.length;
  if (!isValid) throw new Error('Invalid or unbounded group member response');
  return members;
}

export function requireGroupId(groupId: string): void {
  if (groupId.trim() === '') throw new Error('Group identity is required');
}

export function requirePageSize(pageSize: number): void {
  if (!Number.isSafeInteger(pageSize) || pageSize < 1 || pageSize > MAX_PAGE_SIZE) {
    throw new Error('Group member page size exceeds request budget');
  }
}

export function isMemberCursor(value: unknown): value is string {
  return typeof value === 'string' && value !== '' && value.length <= MAX_CURSOR_LENGTH;
}

function isMember(value: unknown): value is ImGroupMember {
  if (!isRecord(value) || !isFilledText(value.userId)) return false;
  const { adminCapabilities } = value;
  // Missing rights are fine, but one unknown or repeated right fails the member.
  return adminCapabilities === undefined || isGroupManagementCapabilities(adminCapabilities);
}
