import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import type { GroupChatSnapshot } from '@/im/session/caches/chatAccessCaches';
import type { NativeImGroupContext } from '@/im/session/groups/groupContext';
import { groupMuteScheduleWindow } from '@/im/session/groups/muteSchedule';
import type { GroupPermissionState } from './GroupPermission';

/** Why the user can't write in the group. */
export type GroupSendRestriction =
  | {
      /** In the order of the names: no access, not known yet, all are muted, only those who run it write. */
      readonly kind:
        | 'unavailable'
        | 'verifying'
        | 'groupMuted'
        | 'adminsOnly'
        | 'readOnly'
        | 'checkFailed';
    }
  | {
      readonly kind: 'scheduled';
      /** Of the day at UTC+8. */
      readonly endMinute: number;
      readonly endsTomorrow: boolean;
    }
  | {
      readonly kind: 'memberMuted';
      /** In milliseconds; undefined for good. */
      readonly until?: number;
    };

export interface GroupAccess {
  readonly canRead: boolean;
  readonly canCompose: boolean;
  readonly canManage: boolean;
  /** Only where the user can't write. */
  readonly restriction?: GroupSendRestriction;
  /** When time alone changes all this, on this phone's clock. */
  readonly nextChangeAt?: number;
}

/** What the user may do in a group, by all that is known. `member` is their own record. */
export function decideGroupAccess(
  state: GroupPermissionState,
  member: ImGroupMember | undefined,
): GroupAccess {
  const context = state.context?.verified ? state.context : undefined;
  const info = state.info ?? standIn(context);
  const now = state.now + (state.context?.clockOffsetMs ?? 0);
  const settings = context?.data.settings;
  const role = context?.data.group.role;
  const window = groupMuteScheduleWindow(settings?.muteSchedule, now);
  const isScheduled = role !== undefined && role !== 'owner' && window?.active === true;
  const transitionAt = state.context?.mutePolicyTransitionAt ?? Number.POSITIVE_INFINITY;
  const isPolicyOld = role !== 'owner' && now >= transitionAt;

  const canRead = info?.denied === false;
  const canCompose = canRead && info.canSendMessages && !isScheduled && !isPolicyOld;
  const mutedUntil = readTime(member?.mutedUntil);
  const changes = [window?.nextAt, mutedUntil].filter((at) => at !== undefined && at > now);
  const nextAt = Math.min(...changes.map(Number));

  function findRestriction(): GroupSendRestriction {
    if (info?.denied) return { kind: 'unavailable' };
    if (isScheduled && settings?.muteSchedule) {
      const { endMinute } = settings.muteSchedule;
      return { kind: 'scheduled', endMinute, endsTomorrow: window.endsTomorrow };
    }
    if (state.check === 'checking') return { kind: 'verifying' };
    if (settings && info?.canSendMessages === false) {
      const hasSchedule = settings.muteSchedule?.enabled === true;
      if (settings.muteAll && !hasSchedule && role !== 'owner') return { kind: 'groupMuted' };
      if (member?.muted === true && (mutedUntil === undefined || mutedUntil > now)) {
        return { kind: 'memberMuted', until: mutedUntil };
      }
      if (settings.adminOnlyMessages && role === 'member') return { kind: 'adminsOnly' };
      if (!state.check) return { kind: 'readOnly' };
    }
    return { kind: state.check === 'failed' ? 'checkFailed' : 'verifying' };
  }

  return {
    canRead,
    canCompose,
    canManage: canRead && settings?.canManage === true,
    restriction: canCompose ? undefined : findRestriction(),
    nextChangeAt: Number.isFinite(nextAt) ? nextAt - now + state.now : undefined,
  };
}

/** Until the group's own answer is there, what its context tells will do. */
function standIn(context: NativeImGroupContext | undefined) {
  if (!context) return undefined;
  const { settings, group } = context.data;
  const canSendMessages = settings.canSendMessages ?? group.canSendMessages === true;
  return { denied: false, canSendMessages } satisfies Partial<GroupChatSnapshot>;
}

function readTime(value: unknown): number | undefined {
  const time = typeof value === 'string' ? Date.parse(value) : Number.NaN;
  return Number.isFinite(time) ? time : undefined;
}
