import { createHash } from 'node:crypto';
import type { Conditions } from '../../conditions';
import { type Fields, flagIn, noteIn } from '../fields';
import type { Person } from '../people/People';
import type { Announcements } from './Announcements';
import { describeGroup } from './describeGroup';
import type { Group, MuteSchedule } from './Group';

const SWITCHES = ['memberInviteConfirmation', 'managerInvitesOnly'] as const;

type Settings = Record<(typeof SWITCHES)[number], boolean>;

type Preferences = {
  groupNickname: string;
  remark: string;
  savedToContacts: boolean;
  notificationsMuted: boolean;
};

const USUAL_SETTINGS: Settings = {
  memberInviteConfirmation: false,
  managerInvitesOnly: false,
};
const USUAL_PREFERENCES: Preferences = {
  groupNickname: '',
  remark: '',
  savedToContacts: false,
  notificationsMuted: false,
};

/** How groups are run, how each member has theirs, and all of it in one answer. */
export class GroupContexts {
  /** An older service only has a call for each part. */
  isOffered = true;
  /** For how many seconds an answer counts. */
  maxAge = 300;
  private readonly settings = new Map<Group, Settings>();
  private readonly preferences = new Map<string, Preferences>();

  constructor(
    private readonly conditions: Conditions,
    private readonly announcements: Announcements,
  ) {}

  describeSettings(group: Group, { userId }: Person) {
    const { role } = group.requireMember(userId);
    const settings = this.settings.get(group) ?? USUAL_SETTINGS;
    return {
      groupId: group.id,
      ...settings,
      muteAll: group.muteAll,
      muteSchedule: group.muteSchedule,
      adminOnlyMessages: group.terms.readOnly,
      canManage: role !== 'member',
      canDismiss: role === 'owner',
      canSendMessages: group.canWrite(userId, this.conditions.now()),
    };
  }

  changeSettings(group: Group, person: Person, changes: Fields): void {
    group.requireManager(person.userId, 'profile');
    const switches = SWITCHES.filter((name) => name in changes);
    this.settings.set(group, {
      ...(this.settings.get(group) ?? USUAL_SETTINGS),
      ...Object.fromEntries(switches.map((name) => [name, flagIn(changes, name)])),
    });
    if ('muteAll' in changes) group.muteAll = flagIn(changes, 'muteAll');
    if (changes.muteSchedule) group.muteSchedule = changes.muteSchedule as MuteSchedule;
    if ('adminOnlyMessages' in changes) {
      group.terms.readOnly = flagIn(changes, 'adminOnlyMessages');
    }
  }

  describePreferences(group: Group, person: Person) {
    group.requireMember(person.userId);
    const preferences = this.preferences.get(`${group.id}:${person.userId}`);
    return { groupId: group.id, ...(preferences ?? USUAL_PREFERENCES) };
  }

  changePreferences(group: Group, person: Person, changes: Fields): void {
    const { groupId: _, ...held } = this.describePreferences(group, person);
    const next = { ...held, ...changes };
    this.preferences.set(`${group.id}:${person.userId}`, {
      groupNickname: noteIn(next, 'groupNickname'),
      remark: noteIn(next, 'remark'),
      savedToContacts: flagIn(next, 'savedToContacts'),
      notificationsMuted: flagIn(next, 'notificationsMuted'),
    });
  }

  describe(group: Group, person: Person, knownVersion: unknown) {
    const now = this.conditions.now();
    const shown = this.announcements.listOf(group).filter(({ status }) => status === 'active');
    const data = {
      group: describeGroup(group, person, now),
      settings: this.describeSettings(group, person),
      preferences: this.describePreferences(group, person),
      announcements: shown.map((announcement) => ({ groupId: group.id, ...announcement })),
    };
    const version = createHash('sha256').update(JSON.stringify(data)).digest('hex');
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
