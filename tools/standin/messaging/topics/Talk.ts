/*
 * Keeps the messages of one topic in a ChatLog and one ChatSide per person, and checks rights
 * before somebody reads, writes or recalls. Rights are not stored: rightsOf is asked again at each
 * check, so a change of membership or status counts from the next call. A new message goes from
 * write through send into the log, while recall and delete find theirs through require, which
 * first refuses those who may not read.
 */
import { randomUUID } from 'node:crypto';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { ChatLog, type ChatMessage, type Draft } from '../chats/ChatLog';
import { ChatSide } from '../chats/ChatSide';
import { refuseContent } from '../chats/contentRules';
import type { Person } from '../people/People';

type Rights = { canRead: boolean; canPost: boolean; manageContent: boolean };

/**
 * In milliseconds, 3,600,000 in all. The bound itself still counts: a sender may recall after
 * exactly an hour, but a millisecond later needs manageContent.
 */
const OWN_RECALL_TIME = 60 * 60_000;

/** What is said in one topic. Phones ask for it: nobody is told. */
export class Talk {
  readonly log: ChatLog;
  private readonly sides = new Map<Person, ChatSide>();

  constructor(
    readonly id: string,
    private readonly rightsOf: (person: Person) => Rights,
  ) {
    this.log = new ChatLog('GROUP', id);
  }

  get messages(): ChatMessage[] {
    return this.log.messages;
  }

  /**
   * Makes a side when it is first asked for and keeps it, so later calls meet the same one. No
   * rights are checked here; whoever calls it directly must have done that.
   */
  sideOf(person: Person): ChatSide {
    const side = this.sides.get(person) ?? new ChatSide(this.log, person, this.id);
    this.sides.set(person, side);
    return side;
  }

  requireReader(person: Person): ChatSide {
    if (!this.rightsOf(person).canRead) throw refuse('You may not read here');
    return this.sideOf(person);
  }

  /** Without a draft's own id: as another phone does. */
  write(person: Person, content: string | Draft['content'], objectName = 'RC:TxtMsg'): ChatMessage {
    const fields = typeof content === 'string' ? { content } : content;
    const draft = { clientMessageId: randomUUID(), objectName, content: fields };
    return this.send(person, draft, Date.now());
  }

  /** A message that comes again, because its answer was lost, is the one that is there. */
  send(person: Person, draft: Draft, sentAt: number): ChatMessage {
    // Comes before the rights, so that a retry still gets its stored message when the sender has
    // lost the right to post since then.
    const repeated = this.log.findRepeated(person.userId, draft.clientMessageId);
    if (repeated) return repeated;
    const side = this.requireReader(person);
    if (!this.rightsOf(person).canPost) throw refuse('You may not write here');
    refuseContent(side, draft);
    return this.log.append(person, draft, sentAt);
  }

  /** One's own messages for an hour, and all of them by those who look after the topic. */
  recall(person: Person, messageId: string, now = Date.now()): void {
    const message = this.require(person, messageId);
    const isOwn = message.senderId === person.userId && now - message.sentAt <= OWN_RECALL_TIME;
    if (!isOwn && !this.rightsOf(person).manageContent) throw refuse('It is too late');
    // A second recall passes the same checks but leaves the log as it is.
    if (!message.recalled) this.log.recall(message);
  }

  delete(person: Person, messageId: string): void {
    this.sideOf(person).delete(this.require(person, messageId));
  }

  read(person: Person, sequence: string): void {
    const number = Number(sequence);
    // Written as a negation so that NaN is refused too: 'abc' becomes NaN, and both comparisons
    // with it are false.
    if (!(number >= 1 && number <= this.log.lastSequence)) throw invalidRequest('No such message');
    this.requireReader(person).read(number);
  }

  private require(person: Person, messageId: string): ChatMessage {
    const message = this.requireReader(person).find(messageId);
    if (!message) throw new ApiRefusal(404, ApiCode.missing, 'Message not found');
    return message;
  }
}

function refuse(reason: string): ApiRefusal {
  return new ApiRefusal(403, ApiCode.permission, reason);
}
