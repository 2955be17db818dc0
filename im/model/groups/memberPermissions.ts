import { isOneOf } from '../fieldChecks';
import { type NativeImMemberPermissions, nativeImMemberPermissions } from '../memberPermissions';

/** A member as the service tells it. */
export interface GroupMemberRecord extends Readonly<Record<string, unknown>> {
  readonly userId: string;
  /** What an administrator may do. */
  readonly adminCapabilities?: readonly string[];
}

export interface GroupMemberMuteStatus {
  /** When it ends, in milliseconds; null when that isn't known. */
  readonly until: number | null;
  readonly remainingMinutes: number | null;
  readonly totalMinutes: number | null;
}

interface PermissionQuestion {
  /** As the store last saw it. */
  readonly group: Readonly<Record<string, unknown>> | undefined;
  /** Both people are looked up here. */
  readonly members: readonly GroupMemberRecord[];
  readonly currentUserId: string;
  readonly targetUserId: string;
  readonly isPlatformAdmin: boolean;
}

const ROLES = ['owner', 'admin', 'member'] as const;
const MINUTE_MS = 60_000;
/** A time without a zone would mean another moment on each phone. */
const ZONED = /(Z|[+-]\d{2}:\d{2})$/;

/** What the user may do to a member, by the roles and rights that the members' list tells. */
export function groupProfileMemberPermissions({
  group,
  members,
  currentUserId,
  targetUserId,
  isPlatformAdmin,
}: PermissionQuestion): NativeImMemberPermissions {
  const viewer = members.find(({ userId }) => userId === currentUserId);
  const role = viewer?.role;
  const targetRole = members.find(({ userId }) => userId === targetUserId)?.role;
  if (!group || !isOneOf(role, ROLES) || !isOneOf(targetRole, ROLES)) {
    return { canManageGroup: false, canManageRole: false, canKick: false, canMute: false };
  }
  const { managed, official } = group;
  const permissions = nativeImMemberPermissions({
    group: { managed, official, role },
    isPlatformAdmin,
    currentUserId,
    targetUserId,
    targetRole,
  });
  const may = (capability: string) =>
    isPlatformAdmin ||
    role === 'owner' ||
    (role === 'admin' && viewer?.adminCapabilities?.includes(capability) === true);
  return {
    ...permissions,
    canMute: permissions.canMute && may('content'),
    canKick: permissions.canKick && may('members'),
  };
}

/** Null for a member who may write, also when a mute has just run out. */
export function groupMemberMuteStatus(
  member: GroupMemberRecord | undefined,
  now: number,
): GroupMemberMuteStatus | null {
  if (member?.muted !== true) return null;
  const { mutedUntil, muteDurationMinutes } = member;
  const end =
    typeof mutedUntil === 'string' && ZONED.test(mutedUntil) ? Date.parse(mutedUntil) : Number.NaN;
  const until = Number.isFinite(end) ? end : null;
  if (until !== null && until <= now) return null;
  const isDuration = Number.isFinite(muteDurationMinutes) && Number(muteDurationMinutes) > 0;
  return {
    until,
    remainingMinutes: until === null ? null : Math.max(1, Math.ceil((until - now) / MINUTE_MS)),
    totalMinutes: isDuration ? Number(muteDurationMinutes) : null,
  };
}

/** The member as of now: a mute that has run out is none. */
export function effectiveGroupMemberMute<T extends GroupMemberRecord>(member: T, now: number): T;
export function effectiveGroupMemberMute<T extends GroupMemberRecord>(
  member: T | undefined,
  now: number,
): T | undefined;
export function effectiveGroupMemberMute<T extends GroupMemberRecord>(
  member: T | undefined,
  now: number,
): T | undefined {
  const isOver = member?.muted === true && groupMemberMuteStatus(member, now) === null;
  return member && isOver ? { ...member, muted: false } : member;
}
