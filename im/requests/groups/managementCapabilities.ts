import type { ImRecord } from '../answers';

/** What an administrator of a group may be allowed to manage. */
export const GROUP_MANAGEMENT_CAPABILITIES = [
  'members',
  'content',
  'profile',
  'invites',
  'channels',
  'activities',
] as const;
export type GroupManagementCapability = (typeof GROUP_MANAGEMENT_CAPABILITIES)[number];

export function isGroupManagementCapabilities(
  value: unknown,
): value is readonly GroupManagementCapability[] {
  return (
    Array.isArray(value) &&
    new Set(value).size === value.length &&
    value.every((entry) => GROUP_MANAGEMENT_CAPABILITIES.some((known) => known === entry))
  );
}

/** Whether a member is listed among those who run the group. */
export function isGroupManagementDirectoryMember({ role, official }: ImRecord): boolean {
  return role === 'owner' || role === 'admin' || (role === 'member' && official === true);
}
