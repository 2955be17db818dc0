/*
 * Turns a Talk into what a phone receives: a message, a page of history or the unread count. Only
 * describeTalkHistory checks that the person may read; callers of the other two must have done so.
 * Its cursors count different things: "before:" holds the sequence of a message, "after:" a
 * position among the changes of the log.
 */
import { isRecord } from '../../http';
import { ApiRefusal } from '../../wallet-core/envelope';
import type { ChatMessage } from '../chats/ChatLog';
import { describeMessage } from '../chats/envelopes';
import { type Fields, textIn, wholeIn } from '../fields';
import type { Person } from '../people/People';
import type { Talk } from './Talk';

const CURSOR_REFUSED = 40003;

export function describeTalkMessage(
  talk: Talk,
  message: ChatMessage,
  person: Person,
  conversationType: string,
) {
  const { content, ...described } = describeMessage(message, talk.sideOf(person));
  // quoteIn is spread last, so that a quote built from the log replaces the referenceMessage that
  // came with the message.
  return {
    ...described,
    conversationType,
    sequence: String(message.sequence),
    content: { ...content, ...quoteIn(talk, content) },
  };
}

/** The newest page, one before a message, or what has changed since a position. */
export function describeTalkHistory(talk: Talk, person: Person, fields: Fields) {
  const side = talk.requireReader(person);
  const limit = wholeIn(fields, 'limit', 1, 100);
  const type = textIn(fields, 'conversationType');
  const describe = (message: ChatMessage) => describeTalkMessage(talk, message, person, type);
  const marks = {
    clearSequence: String(side.clearedSequence),
    readSequence: String(side.readSequence),
  };
  // If both cursors are given, this one decides and beforeCursor is not looked at.
  if (fields.afterCursor !== undefined) {
    const since = openCursor(fields, 'afterCursor');
    const page = talk.log.changesSince(since, person.userId, limit);
    return {
      messages: page.messages.map(describe),
      hasMore: page.hasMore,
      nextAfterCursor: `after:${page.position}`,
      ...marks,
    };
  }
  // Without a cursor every sequence lies below Infinity, which gives the newest page.
  const bound = fields.beforeCursor === undefined ? Infinity : openCursor(fields, 'beforeCursor');
  const older = side.messages.filter(({ sequence }) => sequence < bound);
  // With messages 1 to 5 in order and a limit of 2, the slice is 4, 5 and the page 5, 4. The
  // cursor then says "before:4", and the next page is 3, 2.
  const page = older.slice(-limit).reverse();
  const hasMore = older.length > page.length;
  return {
    messages: page.map(describe),
    hasMore,
    ...(hasMore && { nextBeforeCursor: `before:${page.at(-1)?.sequence}` }),
    nextAfterCursor: `after:${talk.log.changeCount}`,
    ...marks,
  };
}

/** As the list of topics tells of it. */
export function describeUnread(talk: Talk, person: Person) {
  const { unread, latest } = talk.sideOf(person);
  return {
    hasUnread: unread > 0,
    unreadCount: unread,
    ...(latest && { latest: describeMessage(latest, talk.sideOf(person)) }),
  };
}

/** An answer names the message that it answers; what that said is for the service to tell. */
function quoteIn(talk: Talk, { referenceMessage }: Record<string, unknown>) {
  // Nothing to add for a message that answers none; its content stays as it is.
  if (!isRecord(referenceMessage)) return {};
  const { messageUId } = referenceMessage;
  const answered = talk.messages.find(({ messageId }) => messageId === messageUId);
  if (!answered) return { referenceMessage: { messageUId, unavailable: true } };
  const { senderId: senderUserId, content, recalled } = answered;
  // A recalled message gives away none of its text. Otherwise content is preferred, and name
  // serves for messages that have no content field.
  const text = recalled ? '' : (content.content ?? content.name ?? '');
  return { referenceMessage: { messageUId, senderUserId, content: text, recalled } };
}

function openCursor(fields: Fields, name: 'afterCursor' | 'beforeCursor'): number {
  // Without a match exec gives null, and the empty array leaves position undefined, which leads to
  // the refusal. Digits are all that may follow the colon, so no sign or fraction gets through.
  const [, position] = /^(?:after|before):(\d+)$/.exec(textIn(fields, name)) ?? [];
  if (position === undefined) throw new ApiRefusal(400, CURSOR_REFUSED, 'Unknown history position');
  return Number(position);
}
