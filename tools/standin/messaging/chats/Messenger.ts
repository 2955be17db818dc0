/*
 * Carries out a person's action in a conversation: checks it, changes the log or the side, and
 * tells those who take part. New messages go to the postman and then to the listeners, once for
 * each side. Recalls and reactions go out as controls, which the listeners do not hear, and a
 * deletion sends out nothing. Sending applies the rules for content and writers before it posts,
 * while posting directly leaves them out.
 */
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import type { Groups } from '../groups/Groups';
import type { People } from '../people/People';
import type { PrivatePermissions } from '../people/PrivatePermissions';
import type { ChatMessage, Draft } from './ChatLog';
import type { ChatSide } from './ChatSide';
import type { Chats } from './Chats';
import { refuseContent, SERVICE_TYPES } from './contentRules';
import type { Postman } from './Postman';

type Listener = (message: ChatMessage, side: ChatSide) => void;

/** Does what people do in their conversations, and tells everybody concerned. */
export class Messenger {
  private readonly listeners: Listener[] = [];

  constructor(
    private readonly conditions: Conditions,
    private readonly people: People,
    private readonly permissions: PrivatePermissions,
    private readonly groups: Groups,
    private readonly chats: Chats,
    private readonly postman: Postman,
  ) {}

  /** Hears of every new message, once for each person who gets it. */
  listen(listener: Listener): void {
    this.listeners.push(listener);
  }

  /** A message that comes again, because its answer was lost, is the one that is there. */
  send(side: ChatSide, draft: Draft, sentAt = this.conditions.now()): ChatMessage {
    // This comes before the other checks, so a retry is answered even if its sender may no longer
    // write, and it neither counts against a private chat's limit nor runs into slow mode.
    const repeated = side.log.findRepeated(side.person.userId, draft.clientMessageId);
    if (repeated) {
      // Compared as text, so the order of keys counts: {a, b} and {b, a} are two different
      // contents, and the second is refused with 409.
      if (JSON.stringify(repeated.content) === JSON.stringify(draft.content)) return repeated;
      throw new ApiRefusal(409, ApiCode.refused, 'The id belongs to another message');
    }
    // Content is checked first because requireWriter may change private permissions, and a message
    // refused for its content must not have that effect.
    refuseContent(side, draft);
    this.requireWriter(side);
    return this.post(side, draft, sentAt);
  }

  /** Without asking whether its sender may write. */
  post(side: ChatSide, draft: Draft, sentAt = this.conditions.now()): ChatMessage {
    const message = side.log.append(side.person, draft, sentAt);
    // A sender who belongs to the conversation is among these sides and gets the message too.
    for (const each of this.chats.sidesOf(side.log)) {
      this.postman.bring(message, each);
      for (const listener of this.listeners) listener(message, each);
    }
    return message;
  }

  /** One's own messages, and in a group others' by those who look after its content. */
  recall(side: ChatSide, messageId: string): void {
    const message = requireMessage(side, messageId);
    const { userId } = side.person;
    if (message.senderId !== userId) {
      if (side.log.type !== 'GROUP') throw new ApiRefusal(403, ApiCode.permission, 'Not yours');
      this.groups.get(side.log.id).requireManager(userId, 'content');
    }
    // A second recall succeeds quietly and sends no second control.
    if (message.recalled) return;
    side.log.recall(message);
    this.tellAll(side, { objectName: 'RC:RcCmd', content: { messageUId: messageId } });
  }

  delete(side: ChatSide, messageId: string): void {
    side.delete(requireMessage(side, messageId));
  }

  react(side: ChatSide, messageId: string, key: string, remove: boolean): void {
    const { reactions, recalled } = requireMessage(side, messageId);
    if (recalled) throw invalidRequest('The message was recalled');
    // The reactors are a set, so one person counts once for each key however often they react. The
    // set stays under its key even when the last reactor has gone.
    const reactors = reactions.get(key) ?? new Set();
    if (remove) reactors.delete(side.person.userId);
    else reactors.add(side.person.userId);
    reactions.set(key, reactors);
    this.tellAll(side, { objectName: 'reaction.change', content: { messageId } });
  }

  private tellAll(side: ChatSide, control: Parameters<Postman['control']>[4]): void {
    // Each receiver has their own targetId: in a private chat it names the other person, so one
    // shared value would be wrong for one of the two.
    for (const { person, targetId } of this.chats.sidesOf(side.log)) {
      this.postman.control(person, side.person.userId, side.log.type, targetId, control);
    }
  }

  private requireWriter({ person, log, targetId }: ChatSide): void {
    if (log.type === 'PERSON') {
      const receiver = this.people.get(targetId);
      const isFirstAnswer = this.permissions.takeMessage(person, receiver);
      if (isFirstAnswer) this.postman.announcePrivateChange(receiver);
    }
    const group = log.type === 'GROUP' ? this.groups.get(targetId) : null;
    const now = this.conditions.now();
    if (group && !group.canWrite(person.userId, now)) {
      throw new ApiRefusal(403, ApiCode.permission, 'You may not write in this group');
    }
    // Searched in the whole log and not in the side, so clearing or deleting messages does not
    // shorten the wait. Service messages do not count. A last message at 10,000 ms and a time of
    // 14,000 ms hand isTooSoon 4,000.
    const last = log.messages.findLast(
      ({ senderId, objectName }) => senderId === person.userId && !SERVICE_TYPES.has(objectName),
    );
    if (group && last && group.isTooSoon(person.userId, now - last.sentAt)) {
      throw new ApiRefusal(403, ApiCode.permission, 'Slow mode is on');
    }
  }
}

/**
 * Looks only among what the side shows, so a message that this person has deleted or cleared away
 * is answered with 404, as an unknown id is.
 */
export function requireMessage(side: ChatSide, messageId: string): ChatMessage {
  const message = side.find(messageId);
  if (!message) throw new ApiRefusal(404, ApiCode.missing, 'Message not found');
  return message;
}
