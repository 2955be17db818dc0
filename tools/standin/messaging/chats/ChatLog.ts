import { randomUUID } from 'node:crypto';
import { describeSender } from '../people/describePerson';
import type { Person } from '../people/People';

export type ChatType = 'PERSON' | 'GROUP' | 'CHATROOM';

export type Draft = {
  clientMessageId: string;
  objectName: string;
  content: Record<string, unknown>;
};

export type ChatMessage = Draft & {
  readonly messageId: string;
  readonly sequence: number;
  readonly senderId: string;
  readonly senderDisplay: ReturnType<typeof describeSender>;
  readonly sentAt: number;
  recalled: boolean;
  /** Who reacted, by the reaction's key. */
  readonly reactions: Map<string, Set<string>>;
};

/** What somebody who was away has to hear of; `only` when it concerns one person. */
type Change = { message: ChatMessage; only: string | null };

/** The messages of one conversation, the oldest first, and what became of them. */
export class ChatLog {
  readonly messages: ChatMessage[] = [];
  private readonly changes: Change[] = [];

  constructor(
    readonly type: ChatType,
    /** Of the conversation itself; people know it by a target id of their own. */
    readonly id: string,
  ) {}

  get lastSequence(): number {
    return this.messages.length;
  }

  get changeCount(): number {
    return this.changes.length;
  }

  append(sender: Person, draft: Draft, sentAt: number): ChatMessage {
    const message: ChatMessage = {
      ...draft,
      messageId: randomUUID().replaceAll('-', ''),
      sequence: this.messages.length + 1,
      senderId: sender.userId,
      senderDisplay: describeSender(sender, sentAt),
      sentAt,
      recalled: false,
      reactions: new Map(),
    };
    this.messages.push(message);
    this.note(message);
    return message;
  }

  /** The same message sent again after its answer was lost. */
  findRepeated(senderId: string, clientMessageId: string): ChatMessage | undefined {
    return this.messages.find(
      (message) => message.senderId === senderId && message.clientMessageId === clientMessageId,
    );
  }

  recall(message: ChatMessage): void {
    message.recalled = true;
    this.note(message);
  }

  note(message: ChatMessage, only: string | null = null): void {
    this.changes.push({ message, only });
  }

  /** What changed for a person since a position, each message once, the oldest change first. */
  changesSince(position: number, userId: string, limit: number) {
    const lastOf = new Map<ChatMessage, number>();
    for (const [index, { message, only }] of this.changes.entries()) {
      if (index >= position && (only === null || only === userId)) lastOf.set(message, index);
    }
    const due = [...lastOf].sort(([, one], [, other]) => one - other);
    const taken = due.slice(0, limit);
    const hasMore = due.length > limit;
    return {
      messages: taken.map(([message]) => message),
      position: hasMore ? (taken.at(-1)?.[1] ?? 0) + 1 : this.changes.length,
      hasMore,
    };
  }
}
