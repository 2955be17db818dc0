/*
 * Keeps in memory what each person was told of live rooms and gives it out in pages. New notices
 * go in front, and the paging relies on that order: a cursor is the id of the last notice shown,
 * and the next page starts right behind it.
 */
import type { Conditions } from '../../conditions';
import type { Person } from '../people/People';
import { type LiveRoom, typeOf } from './LiveRoom';

type LiveNotice = {
  readonly id: string;
  readonly room: LiveRoom;
  readonly time: number;
  readAt: number | null;
};

/** What people were told of live rooms, the latest first. */
export class LiveInbox {
  /** Older services have none. */
  isOffered = true;
  private readonly notices = new Map<Person, LiveNotice[]>();
  private lastId = 0;

  constructor(private readonly conditions: Conditions) {}

  add(person: Person, room: LiveRoom): void {
    // One counter serves all people and isn't reset by clear, so no id comes twice.
    this.lastId += 1;
    const notice = { id: String(this.lastId), room, time: this.conditions.now(), readAt: null };
    this.notices.set(person, [notice, ...this.of(person)]);
  }

  unreadOf(person: Person): number {
    return this.of(person).filter(({ readAt }) => readAt === null).length;
  }

  read(person: Person, ids: readonly string[]): void {
    for (const notice of this.of(person)) {
      // A notice keeps the time of its first reading. Ids from other people's lists have no
      // effect, as just this person's notices are looked through.
      if (ids.includes(notice.id)) notice.readAt ??= this.conditions.now();
    }
  }

  clear(): void {
    this.notices.clear();
  }

  /** The page after the notice that the cursor names. */
  page(person: Person, cursor: string | undefined, limit: number) {
    const all = this.of(person);
    // With notices 5, 4, 3, 2 and a limit of 2, cursor '4' is at index 1, so the page starts at
    // index 2 and shows 3 and 2. An unknown cursor gives -1 + 1 = 0, the first page.
    const start = cursor ? all.findIndex(({ id }) => id === cursor) + 1 : 0;
    const shown = all.slice(start, start + limit);
    const hasMore = all.length > start + limit;
    return {
      items: shown.map(describe),
      unreadCount: this.unreadOf(person),
      nextCursor: hasMore ? (shown.at(-1)?.id ?? null) : null,
    };
  }

  private of(person: Person): readonly LiveNotice[] {
    return this.notices.get(person) ?? [];
  }
}

function describe({ id, room, time, readAt }: LiveNotice) {
  return {
    id,
    roomId: room.id,
    name: room.name,
    type: typeOf(room),
    creatorUserId: room.host.userId,
    time: new Date(time).toISOString(),
    readAt: readAt === null ? null : new Date(readAt).toISOString(),
  };
}
