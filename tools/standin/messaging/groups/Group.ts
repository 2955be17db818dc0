import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';

export type GroupRole = 'owner' | 'admin' | 'member';

export type GroupTerms = {
  name: string;
  official: boolean;
  /** Only those who lead it write. */
  readOnly: boolean;
  visibility: 'private' | 'public';
  joinPolicy: 'invite' | 'approval' | 'open';
};

/** When only the owner writes, in minutes of the day at UTC+8. */
export type MuteSchedule = { enabled: boolean; startMinute: number; endMinute: number };

/** How the group takes people in, and how often they write. */
export type GroupRules = {
  /** Whom a plain member invited is let in by those who run the group. */
  memberInviteConfirmation: boolean;
  managerInvitesOnly: boolean;
  inviteExpiryHours: number;
  slowModeSeconds: number;
};

/** A short label that a group gives its members. */
export type GroupTitle = {
  readonly titleId: string;
  name: string;
  color: string;
  sortOrder: number;
};

/** How one member has the group. */
export type GroupPreferences = {
  /** What the others see them called there. */
  groupNickname: string;
  /** What they call the group. */
  remark: string;
  savedToContacts: boolean;
  notificationsMuted: boolean;
};

/** Whoever changes one directly takes or gives a right that nobody is told of. */
export type GroupMember = {
  readonly person: Person;
  role: GroupRole;
  /** What an administrator may do. */
  capabilities: string[];
  /** 0 for not at all, Infinity for good. */
  mutedUntil: number;
  muteMinutes: number;
  titles: GroupTitle[];
  preferences: GroupPreferences;
  readonly joinedAt: number;
};

export const GROUP_CAPABILITIES = [
  'members',
  'content',
  'profile',
  'invites',
  'channels',
  'activities',
];

const MINUTE = 60_000;
const DAY_MINUTES = 24 * 60;
const ZONE_MINUTES = 8 * 60;

export class Group {
  announcement = '';
  portraitUri = '';
  muteAll = false;
  muteSchedule: MuteSchedule = { enabled: false, startMinute: 0, endMinute: 0 };
  /** Its members still read what was written. */
  isClosed = false;
  /** Who left it while it was closed, and may come back with it. */
  readonly missing = new Set<Person>();
  rules: GroupRules = {
    memberInviteConfirmation: false,
    managerInvitesOnly: false,
    inviteExpiryHours: 72,
    slowModeSeconds: 0,
  };
  /** In the order in which they are shown. */
  titles: GroupTitle[] = [];
  readonly memberLimit = 500;
  readonly members = new Map<string, GroupMember>();

  constructor(
    readonly id: string,
    /** The short number by which people find it. */
    readonly number: string,
    readonly terms: GroupTerms,
    readonly createdAt: number,
  ) {}

  add(person: Person, role: GroupRole, joinedAt: number): void {
    if (this.members.size >= this.memberLimit) throw refuse('The group is full');
    this.members.set(person.userId, {
      person,
      role,
      capabilities: role === 'admin' ? GROUP_CAPABILITIES : [],
      mutedUntil: 0,
      muteMinutes: 0,
      titles: [],
      preferences: {
        groupNickname: '',
        remark: '',
        savedToContacts: false,
        notificationsMuted: false,
      },
      joinedAt,
    });
  }

  requireMember(userId: string): GroupMember {
    const member = this.members.get(userId);
    if (!member) throw refuse('Not a member of the group');
    return member;
  }

  /** The owner, and administrators with the capability. */
  isManager(userId: string, capability: string): boolean {
    const { role, capabilities } = this.requireMember(userId);
    return role === 'owner' || (role === 'admin' && capabilities.includes(capability));
  }

  requireManager(userId: string, capability: string): GroupMember {
    if (this.isManager(userId, capability)) return this.requireMember(userId);
    throw refuse('Not allowed in this group');
  }

  appoint(member: GroupMember, role: GroupRole, capabilities = GROUP_CAPABILITIES): void {
    Object.assign(member, { role, capabilities: role === 'admin' ? capabilities : [] });
  }

  canWrite(userId: string, now: number): boolean {
    const { role, mutedUntil } = this.requireMember(userId);
    if (this.isClosed) return false;
    if (role === 'owner') return true;
    const isForAdmins = this.terms.readOnly || this.muteAll;
    return (
      mutedUntil <= now && (!isForAdmins || role === 'admin') && !isWithin(this.muteSchedule, now)
    );
  }

  /** Slow mode holds back plain members alone. */
  isTooSoon(userId: string, sinceLast: number): boolean {
    const { slowModeSeconds } = this.rules;
    const isSlowed = slowModeSeconds > 0 && this.requireMember(userId).role === 'member';
    return isSlowed && sinceLast < slowModeSeconds * 1000;
  }
}

function isWithin({ enabled, startMinute, endMinute }: MuteSchedule, now: number): boolean {
  const minute = (Math.floor(now / MINUTE) + ZONE_MINUTES) % DAY_MINUTES;
  const sinceStart = (minute - startMinute + DAY_MINUTES) % DAY_MINUTES;
  return enabled && sinceStart < (endMinute - startMinute + DAY_MINUTES) % DAY_MINUTES;
}

function refuse(reason: string): ApiRefusal {
  return new ApiRefusal(403, ApiCode.permission, reason);
}
