import type { Person } from '../people/People';
import type { ChatLog, ChatMessage } from './ChatLog';

/** One person's side of a conversation: what they see of it, and how far they have read. */
export class ChatSide {
  readSequence = 0;
  clearedSequence = 0;
  /** When a private chat's history was cleared, and when it was taken off the list; ISO times. */
  historyClearedAt: string | null = null;
  removedAt: string | null = null;
  pinned = false;
  muted = false;
  /** Whoever takes a conversation off the list finds it there again with the next message. */
  private removedSequence = 0;
  private readonly deleted = new Set<ChatMessage>();

  constructor(
    readonly log: ChatLog,
    readonly person: Person,
    /** What this person calls the conversation: in a private chat the other one. */
    readonly targetId: string,
  ) {}

  /** The oldest first. */
  get messages(): ChatMessage[] {
    return this.log.messages.filter(
      (message) => message.sequence > this.clearedSequence && !this.deleted.has(message),
    );
  }

  get latest(): ChatMessage | undefined {
    return this.messages.at(-1);
  }

  get isListed(): boolean {
    const { latest } = this;
    return latest !== undefined && latest.sequence > this.removedSequence;
  }

  get unread(): number {
    return this.unreadMessages().length;
  }

  get mentions(): number {
    return this.unreadMessages().filter((message) => mentions(message, this.person.userId)).length;
  }

  find(messageId: string): ChatMessage | undefined {
    return this.messages.find((message) => message.messageId === messageId);
  }

  isDeleted(message: ChatMessage): boolean {
    return this.deleted.has(message);
  }

  /** Marks never go back: two devices report theirs in any order. */
  read(sequence: number): void {
    this.readSequence = Math.max(this.readSequence, sequence);
  }

  delete(message: ChatMessage): void {
    this.deleted.add(message);
    this.log.note(message, this.person.userId);
  }

  clear(): void {
    this.clearedSequence = this.log.lastSequence;
  }

  remove(): void {
    this.removedSequence = this.log.lastSequence;
  }

  restore(): void {
    this.removedSequence = 0;
  }

  private unreadMessages(): ChatMessage[] {
    return this.messages.filter(
      (message) =>
        message.sequence > this.readSequence &&
        message.senderId !== this.person.userId &&
        !message.recalled &&
        !isJoinNotice(message),
    );
  }
}

function mentions({ content }: ChatMessage, userId: string): boolean {
  const info = content.mentionedInfo as { type?: number; userIdList?: string[] } | undefined;
  return info?.type === 0 || (info?.type === 1 && info.userIdList?.includes(userId) === true);
}

/** People coming into a group are no news to catch up with. */
function isJoinNotice({ objectName, content }: ChatMessage): boolean {
  return objectName === 'RC:GrpNtf' && content.operation === 'GroupJoin';
}
