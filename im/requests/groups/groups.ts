/*
 * Lists, creates, changes, leaves and dismisses groups, and removes, promotes or mutes single
 * members, through one path for groups and one for their members. The list of groups is checked
 * entry by entry, while several other calls hand the answer back as `unknown`. Removing and muting
 * accept a scope, whose check is passed along with the request.
 */
import { type ImRecord, isFilledText, recordsIn, toRecord } from '../answers';
import { imRequest } from '../imRequest';
import { newImRequestId } from '../requestId';
import type { ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';
import {
  type GroupManagementCapability,
  isGroupManagementCapabilities,
} from './managementCapabilities';

const GROUPS = `${IM_ROOT}/groups`;
const MEMBERS = `${IM_ROOT}/group-members`;

export interface ImGroupRecord extends ImRecord {
  readonly id: string;
}

export interface NewImGroup {
  /** Names one creation: the same id again gives the group that stands already. */
  readonly requestId?: string;
  readonly name: string;
  readonly official?: boolean;
  /** Only official groups can be. */
  readonly readOnly?: boolean;
  readonly visibility?: string;
  readonly joinPolicy?: string;
}

/**
 * Proves the id alone; whatever else the record holds is still unchecked.
 */
export function isGroupRecord(value: ImRecord): value is ImGroupRecord {
  return isFilledText(value.id);
}

export async function listImGroups(): Promise<readonly ImGroupRecord[]> {
  const { groups } = toRecord(await imRequest(GROUPS));
  // One entry without a usable id fails the whole list, while an empty list passes.
  const isValid = Array.isArray(groups) && groups.every((group) => isGroupRecord(toRecord(group)));
  if (!isValid) throw new Error('NATIVE_IM_GROUPS_INVALID_RESPONSE');
  return groups;
}

export async function listImGroupInvites(): Promise<readonly ImRecord[]> {
  return recordsIn(await imRequest(`${GROUPS}/invites`), 'invites');
}

export async function createImGroup(input: NewImGroup): Promise<ImRecord> {
  // Anything but a literal true counts as not official, and then `readOnly` is sent as false even
  // if the caller set it.
  const official = input.official === true;
  // To repeat a creation without risking a second group, the caller must pass its own `requestId`;
  // otherwise one is made for this call.
  const json = {
    requestId: input.requestId ?? newImRequestId(),
    name: input.name.trim(),
    official,
    readOnly: official && input.readOnly === true,
    visibility: input.visibility ?? 'private',
    joinPolicy: input.joinPolicy ?? 'invite',
  };
  return toRecord(await imRequest(GROUPS, { method: 'POST', json }));
}

/**
 * The path names no group, so which one is meant can only come from `changes`.
 */
export async function updateImGroup(changes: ImRecord): Promise<ImRecord> {
  return toRecord(await imRequest(GROUPS, { method: 'PUT', json: changes }));
}

export function leaveImGroup(groupId: string): Promise<unknown> {
  return imRequest(`${GROUPS}/leave`, { method: 'POST', json: { groupId } });
}

export function dismissImGroup(groupId: string): Promise<unknown> {
  return imRequest(`${GROUPS}/dismiss`, { method: 'POST', json: { groupId } });
}

export function kickImGroupMember(
  groupId: string,
  userId: string,
  scope?: ImRequestScope,
): Promise<unknown> {
  // Handed over as a hook instead of being called here, so that it is the request that runs the
  // check; without a scope it does nothing.
  const beforeSend = () => scope?.requireCurrent();
  return imRequest(`${GROUPS}/kick`, { method: 'POST', json: { groupId, userId }, beforeSend });
}

/** An administrator without `capabilities` gets the service's usual ones. */
export async function updateImGroupMemberRole(
  groupId: string,
  userId: string,
  role: string,
  capabilities?: readonly GroupManagementCapability[],
): Promise<unknown> {
  // Leaving `capabilities` out suits any role. A list needs the role `admin` and at least one
  // entry without repeats, so `admin` with an empty list is refused.
  const isAllowed =
    capabilities === undefined ||
    (role === 'admin' && isGroupManagementCapabilities(capabilities) && capabilities.length > 0);
  if (!isAllowed) throw new Error('Invalid group administrator permissions');
  // Stays undefined without a list, and spreading that adds no keys to the body.
  const custom = capabilities && {
    managementPreset: 'custom',
    managementCapabilities: capabilities,
  };
  return imRequest(`${MEMBERS}/role`, {
    method: 'PUT',
    json: { groupId, userId, role, ...custom },
  });
}

export function updateImGroupMemberMute(
  groupId: string,
  userId: string,
  muted: boolean,
  minutes = 0,
  scope?: ImRequestScope,
): Promise<unknown> {
  // `minutes` is sent in either case, as 0 when the caller gives none.
  const json = { groupId, userId, muted, minutes };
  const beforeSend = () => scope?.requireCurrent();
  return imRequest(`${MEMBERS}/mute`, { method: 'PUT', json, beforeSend });
}
