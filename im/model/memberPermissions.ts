export type ImGroupRole = 'owner' | 'admin' | 'member';

/** For how long members can be muted. */
export const NATIVE_IM_MEMBER_MUTE_MINUTES = [10, 60, 480, 1440, 10_080, 43_200] as const;

interface PermissionQuestion {
  /** As the service tells it: the user's own role, and what kind of group it is. */
  readonly group: {
    readonly role?: unknown;
    readonly managed?: unknown;
    readonly official?: unknown;
  };
  readonly isPlatformAdmin: boolean;
  readonly currentUserId: string;
  readonly targetUserId: string;
  readonly targetRole: ImGroupRole;
}

export interface NativeImMemberPermissions {
  readonly canManageGroup: boolean;
  readonly canManageRole: boolean;
  readonly canKick: boolean;
  readonly canMute: boolean;
}

/** What the user may do to another member of a group. */
export function nativeImMemberPermissions({
  group,
  isPlatformAdmin,
  currentUserId,
  targetUserId,
  targetRole,
}: PermissionQuestion): NativeImMemberPermissions {
  const isOwner = group.role === 'owner';
  const isAdmin = group.role === 'admin';
  const isManaged = group.managed === true;
  const isOther = targetUserId !== currentUserId;
  const canManageGroup = isPlatformAdmin || (isManaged && (isOwner || isAdmin));
  if (group.official) {
    const canMute = canManageGroup && isOther;
    return { canManageGroup, canManageRole: false, canKick: false, canMute };
  }
  const isBelowOwner = isOther && targetRole !== 'owner';
  const isMember = targetRole === 'member';
  return {
    canManageGroup,
    canManageRole: isManaged && isOwner && isBelowOwner,
    canKick: canManageGroup && isBelowOwner && (isPlatformAdmin || isOwner || isMember),
    canMute: canManageGroup && isBelowOwner && (isOwner || isMember),
  };
}
