/*
 * Keeps one log per conversation and, for each person who takes part, one side with that person's
 * view, both made on first use. Asking for a side first checks that the person has a place there,
 * then finds or makes the log, then the side. Delivery goes the other way, from a log to the sides
 * of those who belong to it now, and a person's list is gathered from the logs in the same way.
 */
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import type { Groups } from '../groups/Groups';
import type { People, Person } from '../people/People';
import { ChatLog, type ChatType } from './ChatLog';
import { Chatrooms } from './Chatrooms';
import { ChatSide } from './ChatSide';

const MOST_LISTED = 100;

/** All conversations, each with the sides of those who take part. */
export class Chats {
  readonly rooms = new Chatrooms();
  /** Positions handed out under an earlier number are refused. */
  cursorGeneration = 1;
  private readonly logs = new Map<string, ChatLog>();
  private readonly sides = new Map<string, ChatSide>();

  constructor(
    private readonly people: People,
    private readonly groups: Groups,
  ) {}

  /** As the service does when it has tidied up its history. */
  refuseCursors(): void {
    this.cursorGeneration += 1;
  }

  side(person: Person, type: ChatType, targetId: string): ChatSide {
    // The check comes before anything is stored, so a refused request leaves no empty log or side
    // behind.
    this.requirePlace(person, type, targetId);
    const log = this.logOf(person, type, targetId);
    const key = keyOf(log, person);
    const known = this.sides.get(key) ?? new ChatSide(log, person, targetId);
    this.sides.set(key, known);
    return known;
  }

  /** Also of a group that the person has left. */
  keptSide(person: Person, type: ChatType, targetId: string): ChatSide {
    // A kept side is found by its key alone, which skips the membership check. A group without
    // such a side, and the other types, go through the checked way.
    const kept = type === 'GROUP' && this.sides.get(keyOf({ type, id: targetId }, person));
    return kept || this.side(person, type, targetId);
  }

  /** The sides of everybody who gets this conversation's messages now. */
  sidesOf({ type, id }: ChatLog): ChatSide[] {
    if (type === 'PERSON') {
      // The id was joined from two sorted user ids, so each one's target is the other. This relies
      // on user ids having no colon in them.
      const [one = '', other = ''] = id.split(':');
      return [
        this.side(this.people.get(one), type, other),
        this.side(this.people.get(other), type, one),
      ];
    }
    const members = this.groups.find(id)?.members.keys() ?? [];
    const userIds = type === 'GROUP' ? members : this.rooms.listenersOf(id);
    return [...userIds].map((userId) => this.side(this.people.get(userId), type, id));
  }

  /** What a person's list shows: pinned ones first, then by the newest message. */
  listOf(person: Person): ChatSide[] {
    // An empty chat counts as time 0. It breaks ties only: a pinned side against an unpinned one
    // is already decided by the difference of 1.
    const timeOf = ({ latest }: ChatSide) => latest?.sentAt ?? 0;
    return [...this.logs.values()]
      .filter(({ type }) => type !== 'CHATROOM')
      .flatMap((log) => this.sidesOf(log))
      .filter((side) => side.person === person && side.isListed)
      .sort(
        (one, other) => Number(other.pinned) - Number(one.pinned) || timeOf(other) - timeOf(one),
      )
      .slice(0, MOST_LISTED);
  }

  private requirePlace({ userId }: Person, type: ChatType, targetId: string): void {
    if (type === 'PERSON' && this.people.get(targetId).userId === userId) {
      throw invalidRequest('Nobody writes to themselves');
    }
    if (type === 'GROUP') this.groups.get(targetId).requireMember(userId);
    if (type === 'CHATROOM' && !this.rooms.listenersOf(targetId).has(userId)) {
      throw new ApiRefusal(403, ApiCode.permission, 'Join the room first');
    }
  }

  private logOf({ userId }: Person, type: ChatType, targetId: string): ChatLog {
    // Sorting leads both people to one log: u2 writing to u1 and u1 writing to u2 both reach
    // PERSON:u1:u2.
    const id = type === 'PERSON' ? [userId, targetId].sort().join(':') : targetId;
    const log = this.logs.get(`${type}:${id}`) ?? new ChatLog(type, id);
    this.logs.set(`${type}:${id}`, log);
    return log;
  }
}

function keyOf({ type, id }: Pick<ChatLog, 'type' | 'id'>, { userId }: Person): string {
  return `${type}:${id}:${userId}`;
}
