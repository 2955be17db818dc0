/*
 * Reads and changes how a group is run and how one member has it, and joins both with the group's
 * description and announcements into one answer. That answer carries a hash of its data as its
 * version; a caller who sends the same version back gets no data again. Rights are checked against
 * the group in each method, and changes go straight into the group or member object.
 */
import { createHash } from 'node:crypto';
import type { Conditions } from '../../conditions';
import { type Fields, flagIn, noteIn, wholeIn } from '../fields';
import type { Person } from '../people/People';
import type { Announcements } from './Announcements';
import { describeGroup } from './describeGroup';
import type { Group, MuteSchedule } from './Group';

const OF_INVITES = ['memberInviteConfirmation', 'inviteExpiryHours', 'managerInvitesOnly'];
const OF_CONTENT = ['muteSchedule', 'muteAll', 'adminOnlyMessages', 'slowModeSeconds'];
const MOST_ADMINS = 10;

/** How groups are run, how each member has theirs, and all of it in one answer. */
export class GroupContexts {
  /** An older service only has a call for each part. */
  isOffered = true;
  /** For how many seconds an answer counts. */
  maxAge = 300;

  constructor(
    private readonly conditions: Conditions,
    private readonly announcements: Announcements,
  ) {}

  describeSettings(group: Group, { userId }: Person) {
    const { role, capabilities } = group.requireMember(userId);
    // Counts administrators only; the owner doesn't use up one of the ten places, so with 4
    // appointed 6 remain.
    const count = [...group.members.values()].filter((member) => member.role === 'admin').length;
    return {
      groupId: group.id,
      ...group.rules,
      muteAll: group.muteAll,
      muteSchedule: group.muteSchedule,
      adminOnlyMessages: group.terms.readOnly,
      canManage: role !== 'member',
      canDismiss: role === 'owner',
      canSendMessages: group.canWrite(userId, this.conditions.now()),
      ...(role === 'admin' && { adminCapabilities: capabilities }),
      ...(role === 'owner' && {
        adminCapacity: {
          count,
          platformMax: MOST_ADMINS,
          effectiveMax: MOST_ADMINS,
          remaining: Math.max(0, MOST_ADMINS - count),
          providerLimited: false,
        },
      }),
    };
  }

  changeSettings(group: Group, { userId }: Person, changes: Fields): void {
    const names = (some: string[]) => some.some((name) => name in changes);
    if (names(OF_INVITES)) group.requireManager(userId, 'invites');
    // A change that names no invitation setting, even one with no known name at all, needs the
    // content right. One that touches both kinds needs both rights.
    if (names(OF_CONTENT) || !names(OF_INVITES)) group.requireManager(userId, 'content');
    // The present rules fill in what the change leaves out, so a partial change keeps the rest.
    // All four are read before the new object replaces the old one, so a bad value among them
    // leaves the rules untouched.
    const next = { ...group.rules, ...changes };
    group.rules = {
      memberInviteConfirmation: flagIn(next, 'memberInviteConfirmation'),
      managerInvitesOnly: flagIn(next, 'managerInvitesOnly'),
      inviteExpiryHours: wholeIn(next, 'inviteExpiryHours', 1, 168),
      slowModeSeconds: wholeIn(next, 'slowModeSeconds', 0, 3600),
    };
    if ('muteAll' in changes) group.muteAll = flagIn(changes, 'muteAll');
    if (changes.muteSchedule) group.muteSchedule = changes.muteSchedule as MuteSchedule;
    if ('adminOnlyMessages' in changes) {
      group.terms.readOnly = flagIn(changes, 'adminOnlyMessages');
    }
  }

  describePreferences(group: Group, person: Person) {
    return { groupId: group.id, ...group.requireMember(person.userId).preferences };
  }

  changePreferences(group: Group, person: Person, changes: Fields): void {
    const member = group.requireMember(person.userId);
    // Merged in the same way: sending only a remark keeps the nickname and both flags.
    const next = { ...member.preferences, ...changes };
    member.preferences = {
      groupNickname: noteIn(next, 'groupNickname'),
      remark: noteIn(next, 'remark'),
      savedToContacts: flagIn(next, 'savedToContacts'),
      notificationsMuted: flagIn(next, 'notificationsMuted'),
    };
  }

  describe(group: Group, person: Person, knownVersion: unknown) {
    const now = this.conditions.now();
    // Throws for people outside the group, and leaves out drafts for those who don't manage
    // content, so two readers may get different versions.
    const shown = this.announcements.shownTo(group, person);
    const data = {
      group: describeGroup(group, person, now),
      settings: this.describeSettings(group, person),
      preferences: this.describePreferences(group, person),
      announcements: shown.map((announcement) => ({ groupId: group.id, ...announcement })),
    };
    // The hash covers the data alone. Adding serverNow or another changing value to it would give
    // a new version on every call, and notModified would never be true.
    const version = createHash('sha256').update(JSON.stringify(data)).digest('hex');
    // A missing or unknown version is simply unequal, and the full data is sent.
    const notModified = version === knownVersion;
    return {
      groupId: group.id,
      version,
      notModified,
      maxAgeSeconds: this.maxAge,
      serverNow: new Date(now).toISOString(),
      ...(!notModified && { data }),
    };
  }
}
