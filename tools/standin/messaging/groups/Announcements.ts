/*
 * Keeps an ordered list of announcements for each group and checks what is written into them.
 * Adding, removing and reordering store a new array for the group, while a change writes into the
 * existing object and so keeps its place. Only shownTo looks at the reader's rights; the writing
 * methods leave that to their caller.
 */
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { choiceIn, type Fields, noteIn, textIn } from '../fields';
import type { Person } from '../people/People';
import type { Group } from './Group';

export type Announcement = {
  readonly id: number;
  title: string;
  content: string;
  status: 'active' | 'draft';
  /** An ISO time, or null for never. */
  expiresAt: string | null;
};

/** What groups have to tell their members, in the order that their managers gave it. */
export class Announcements {
  private readonly lists = new Map<Group, Announcement[]>();
  private lastId = 0;

  listOf(group: Group): Announcement[] {
    return this.lists.get(group) ?? [];
  }

  /** Drafts are for those who write them. */
  shownTo(group: Group, { userId }: Person): Announcement[] {
    // Refuses people outside the group before anything is read.
    group.requireMember(userId);
    const isManager = group.isManager(userId, 'content');
    return this.listOf(group).filter(({ status }) => isManager || status === 'active');
  }

  add(group: Group, fields: Fields): Announcement {
    this.lastId += 1;
    const announcement = { id: this.lastId, ...readAnnouncement(fields) };
    this.lists.set(group, [...this.listOf(group), announcement]);
    return announcement;
  }

  change(group: Group, id: string, fields: Fields): Announcement {
    // The fields are read completely before the assignment, so invalid input leaves the
    // announcement as it was. The id isn't among them and stays.
    return Object.assign(this.get(group, id), readAnnouncement(fields));
  }

  remove(group: Group, id: string): void {
    const removed = this.get(group, id);
    this.lists.set(
      group,
      this.listOf(group).filter((item) => item !== removed),
    );
  }

  /** All active ones, in their new order; drafts follow. */
  reorder(group: Group, orderedIds: unknown): void {
    const isActive = ({ status }: Announcement) => status === 'active';
    const [active, drafts] = [
      this.listOf(group).filter(isActive),
      this.listOf(group).filter((item) => !isActive(item)),
    ];
    // Ids match as text, so 3 and "3" are the same. Unknown ids and drafts fall out here, and
    // anything but an array counts as an empty order.
    const ordered = (Array.isArray(orderedIds) ? orderedIds : []).flatMap((id) =>
      active.filter((item) => String(item.id) === String(id)),
    );
    // The order must name each active announcement exactly once. With 1, 2 and 3 active, [1, 2] is
    // too short, and [1, 1, 2] has three entries but only two different ones; both are refused.
    if (new Set(ordered).size !== active.length || ordered.length !== active.length) {
      throw invalidRequest('The order names other announcements');
    }
    this.lists.set(group, [...ordered, ...drafts]);
  }

  private get(group: Group, id: string): Announcement {
    const announcement = this.listOf(group).find((item) => String(item.id) === id);
    if (!announcement) throw new ApiRefusal(404, ApiCode.missing, 'Announcement not found');
    return announcement;
  }
}

function readAnnouncement(fields: Fields): Omit<Announcement, 'id'> {
  // Both null and a missing field mean that it never expires.
  const expiresAt = fields.expiresAt == null ? null : textIn(fields, 'expiresAt');
  if (expiresAt !== null && Number.isNaN(Date.parse(expiresAt))) {
    throw invalidRequest('expiresAt is no time');
  }
  return {
    title: noteIn(fields, 'title'),
    content: noteIn(fields, 'content', 10_000),
    status: choiceIn(fields, 'status', ['active', 'draft']),
    expiresAt,
  };
}
