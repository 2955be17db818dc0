/*
 * Acts as a second user directly on the server's state, with no network client in between. An
 * action finds the friend's side of a conversation, by default the one with whoever signed in
 * last, and hands it to the messenger; joining and leaving go to the group desk. Texts, replies
 * and files all end in the same send method, which builds the draft. With answers switched on, a
 * listener registered in the constructor echoes private messages after a short wait.
 */
import { randomUUID } from 'node:crypto';
import type { ChatMessage, Draft } from './chats/ChatLog';
import type { ChatSide } from './chats/ChatSide';
import type { Chats } from './chats/Chats';
import { type Messenger, requireMessage } from './chats/Messenger';
import type { GroupDesk } from './groups/GroupDesk';
import type { Groups } from './groups/Groups';
import type { MediaKind, MediaStore } from './media/MediaStore';
import type { People, Person } from './people/People';
import type { Relationships } from './people/Relationships';

export type FriendOptions = {
  /** A person's or group's id; whoever signed in last when absent. */
  in?: string;
  /** Of whom the message speaks; "all" for everybody. */
  mentions?: 'all' | string[];
  /** The server's time of the message. */
  at?: number;
  /** Somebody else who writes in the friend's place. */
  as?: Person;
};

const OBJECT_NAMES: Record<MediaKind, string> = {
  image: 'RC:ImgMsg',
  video: 'RC:SightMsg',
  audio: 'RC:HQVCMsg',
  file: 'RC:FileMsg',
};
const THINKING_TIME = 1000;

/** The second user: does on the same state what another phone would do. */
export class Friend {
  /** Greets whoever signs in, and answers private messages by itself. */
  answers = false;
  readonly person: Person;
  private readonly met = new Set<Person>();

  constructor(
    private readonly people: People,
    private readonly relationships: Relationships,
    private readonly chats: Chats,
    private readonly messenger: Messenger,
    private readonly groups: Groups,
    private readonly desk: GroupDesk,
    private readonly store: MediaStore,
  ) {
    this.person = people.add('Mei', 'friend');
    messenger.listen((message, side) => this.consider(message, side));
  }

  /** Everybody who signs in has a friend from the start. */
  meet(person: Person): void {
    // Signing in again stops here, so it brings neither a second friendship nor a second greeting.
    if (this.met.has(person)) return;
    this.met.add(person);
    this.relationships.befriend(this.person, person);
    this.relationships.noticeFollower(person, this.person);
    const greeting = 'Hello! Write to me, I answer. Write “call me”, and I call.';
    if (this.answers) this.write(greeting, { in: person.userId });
  }

  write(text: string, options: FriendOptions = {}): ChatMessage {
    return this.send('RC:TxtMsg', { content: text, ...mentionIn(text, options) }, options);
  }

  reply(messageId: string, text: string, options: FriendOptions = {}): ChatMessage {
    const { content, senderId } = requireMessage(this.sideIn(options.in), messageId);
    const referenceMessage = {
      content: content.content,
      senderUserId: senderId,
      messageUId: messageId,
      messageType: 2,
    };
    const reply = { content: text, referenceMessage, ...mentionIn(text, options) };
    return this.send('RC:ReferenceMsg', reply, options);
  }

  sendFile(
    kind: MediaKind,
    name: string,
    mimeType: string,
    bytes: Buffer,
    options: FriendOptions = {},
  ): ChatMessage {
    // The bytes go to the store first, because the message carries only the id they get there,
    // under both file and mediaId.
    const { id } = this.store.add({ owner: this.person, kind, name, mimeType, bytes });
    const content = { file: id, mediaId: id, name, size: bytes.length };
    return this.send(OBJECT_NAMES[kind], content, options);
  }

  /** Whatever a client may send, fair or not. */
  send(objectName: string, content: Draft['content'], options: FriendOptions = {}): ChatMessage {
    // Each call gets a fresh client id. ChatLog recognises a repeat by its sender and this id, so
    // the same text written twice stays two messages.
    const draft = { clientMessageId: randomUUID(), objectName, content };
    return this.messenger.send(this.sideIn(options.in, options.as), draft, options.at);
  }

  recall(messageId: string, where?: string): void {
    this.messenger.recall(this.sideIn(where), messageId);
  }

  react(messageId: string, key: string, where?: string): void {
    this.messenger.react(this.sideIn(where), messageId, key, false);
  }

  /** Everything that is there. */
  read(where?: string): void {
    const side = this.sideIn(where);
    // The log numbers its messages from 1, so its last sequence is that of the newest message, or
    // 0 while it is empty.
    side.read(side.log.lastSequence);
  }

  messages(where?: string): ChatMessage[] {
    return this.sideIn(where).messages;
  }

  unread(where?: string): number {
    return this.sideIn(where).unread;
  }

  join(groupId: string): void {
    this.desk.join(this.person, this.groups.get(groupId));
  }

  leave(groupId: string): void {
    this.desk.leave(this.person, this.groups.get(groupId));
  }

  private sideIn(where = this.people.latest?.userId, person = this.person): ChatSide {
    if (!where) throw new Error('Nobody has signed in to messages yet');
    // The id alone tells the kind of conversation: one that starts with "g" is taken for a group,
    // any other for a person. Ids of people therefore must not start with "g".
    return this.chats.side(person, where.startsWith('g') ? 'GROUP' : 'PERSON', where);
  }

  private consider({ senderId, objectName, content }: ChatMessage, side: ChatSide): void {
    // Only the friend's own side of a private chat counts. Skipping what the friend wrote keeps an
    // echo from answering itself, and a call summary is posted by Calls, not written by somebody.
    const isForMe = side.person === this.person && side.log.type === 'PERSON';
    const isWritten = objectName !== 'ZANT:CallSummary' && senderId !== this.person.userId;
    if (!this.answers || !isForMe || !isWritten) return;
    // A text "Hi" is echoed as “Hi”?, and a file without text by its name. The timer is
    // unreferenced, so a waiting answer doesn't keep the process running.
    setTimeout(() => {
      this.read(senderId);
      this.write(`“${content.content ?? content.name ?? '…'}”?`, { in: senderId });
    }, THINKING_TIME).unref();
  }
}

function mentionIn(text: string, { mentions }: FriendOptions) {
  if (!mentions) return {};
  // Everybody is told as type 0 with an empty list, named people as type 1 with their ids.
  const userIdList = mentions === 'all' ? [] : mentions;
  return {
    mentionedInfo: { type: mentions === 'all' ? 0 : 1, userIdList, mentionedContent: text },
  };
}
