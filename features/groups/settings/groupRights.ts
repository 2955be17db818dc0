/*
 * Works out what the user may do in a group from their role, the group's settings and the
 * governance version. `readGroupRights` gives the set of rights, and the two checks below take
 * that set to decide on a change of policy or an invitation. Nothing here reads or keeps state, so
 * the answers are as current as the arguments.
 */
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupSettings, ImGroupSettingsChanges } from '@/im/requests/groups/groupSettings';
import type { GroupManagementCapability } from '@/im/requests/groups/managementCapabilities';

/** What the user may manage in a group, as the service last told it. */
export interface GroupRights {
  readonly canManage: boolean;
  readonly canManageMembers: boolean;
  readonly canManageContent: boolean;
  readonly canManageInvites: boolean;
  readonly canManageActivities: boolean;
  readonly canEditGroupProfile: boolean;
  readonly canManageAdministrators: boolean;
}

/**
 * Fields that need a single right besides `canManage`. A field in neither list needs `canManage`
 * alone, so a new one belongs here if it needs more.
 */
const OF_INVITES = ['memberInviteConfirmation', 'inviteExpiryHours', 'managerInvitesOnly'];
const OF_CONTENT = ['muteSchedule', 'muteAll', 'adminOnlyMessages', 'slowModeSeconds'];

export function readGroupRights(
  group: ImRecord | undefined,
  settings: ImGroupSettings | undefined,
  governanceVersion: number | null,
): GroupRights {
  const isOwner = group?.role === 'owner';
  // The role and the settings must agree: without settings even an owner manages nothing.
  const canManage = (isOwner || group?.role === 'admin') && settings?.canManage === true;
  // Services without governance know no single rights.
  const holds = (capability: GroupManagementCapability) =>
    canManage &&
    (isOwner ||
      governanceVersion === 0 ||
      settings.adminCapabilities?.includes(capability) === true);
  // An admin with `adminCapabilities` of ['content'] under version 1 gets `canManageContent` but
  // not `canManageInvites`; under version 0 both. A version of null isn't 0, so the list decides.
  // Administrators are left to the owner in each case.
  return {
    canManage,
    canManageMembers: holds('members'),
    canManageContent: holds('content'),
    canManageInvites: holds('invites'),
    canManageActivities: holds('activities'),
    canEditGroupProfile: holds('profile'),
    canManageAdministrators: canManage && isOwner,
  };
}

export function maySavePolicy(rights: GroupRights, changes: ImGroupSettingsChanges): boolean {
  // Only the keys count, not their values: `muteAll` together with `inviteExpiryHours` needs both
  // rights, and a key set to undefined still counts.
  const names = Object.keys(changes);
  const touches = (fields: readonly string[]) => names.some((name) => fields.includes(name));
  return (
    rights.canManage &&
    (rights.canManageInvites || !touches(OF_INVITES)) &&
    (rights.canManageContent || !touches(OF_CONTENT))
  );
}

export function mayInvite(
  group: ImRecord,
  settings: ImGroupSettings | undefined,
  rights: GroupRights,
): boolean {
  if (group.official === true || !settings) return false;
  // Unless `managerInvitesOnly` is true, no right is needed, so a plain member passes.
  return settings.managerInvitesOnly !== true || rights.canManageInvites;
}
