/*
 * Keeps a list of notices for each person in memory. `send` puts one event on the lists of several
 * people, and `read` marks it for one of them.
 */
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';

export type NoticeSubject = {
  eventId: string;
  groupId: string;
  objectType: 'group' | 'channel' | 'review';
  objectId: string;
  kind: string;
  operationId: string;
  createdAt: string;
};

/**
 * The group's name is copied when the notice is sent, so a later renaming doesn't alter it.
 */
type GovernanceNotice = {
  eventId: string;
  createdAt: string;
  readAt?: string;
  event: NoticeSubject;
  groupName: string;
  groupNo: string;
};

/** What each person was told of the lives of their groups, the newest first. */
export class GovernanceNotices {
  private readonly notices = new Map<Person, GovernanceNotice[]>();

  send(people: Iterable<Person>, { number, terms }: Group, event: NoticeSubject): void {
    const { eventId, createdAt } = event;
    for (const person of people) {
      // Each person gets an object of their own, since `read` writes `readAt` into it; the event
      // inside is shared.
      const notice = { eventId, createdAt, event, groupName: terms.name, groupNo: number };
      // Builds a new list, so one that `listOf` returned earlier doesn't grow.
      this.notices.set(person, [notice, ...this.listOf(person)]);
    }
  }

  listOf(person: Person): GovernanceNotice[] {
    return this.notices.get(person) ?? [];
  }

  read(person: Person, eventId: string, readAt: string): void {
    const notice = this.listOf(person).find((each) => each.eventId === eventId);
    if (!notice) throw new ApiRefusal(404, ApiCode.missing, 'No such notice');
    // The first reading counts: reading again keeps the earlier time.
    notice.readAt ??= readAt;
  }
}
