/*
 * Answers a request for history with one page. Without a cursor it filters the side's messages by
 * sequence or time and takes the newest of them; with one it asks the group's log for changes.
 * Group pages carry the cursor for the next request, which holds the generation, the group, the
 * person and a position in the log's changes.
 */
import { ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { type Fields, textIn, wholeIn } from '../fields';
import type { ChatSide } from './ChatSide';
import { describeMessage } from './envelopes';

const CURSOR_REFUSED = 40003;
const POSITIONS = ['beforeSeq', 'beforeSentAt', 'afterCursor'];

/** The newest page, one before a message or time, or what changed in a group since a cursor. */
export function readHistory(side: ChatSide, fields: Fields, generation: number) {
  const limit = wholeIn(fields, 'limit', 1, 100);
  if (POSITIONS.filter((name) => fields[name] !== undefined).length > 1) {
    throw invalidRequest('A page has one position');
  }
  if (fields.afterCursor !== undefined) {
    const position = openCursor(textIn(fields, 'afterCursor', 4096), side, generation);
    return readChanges(side, position, limit, generation);
  }
  const older = side.messages.filter(isBefore(fields));
  // Messages are held oldest first: of the sequences 1 to 5 with a limit of 2, slice takes 4 and
  // 5, and reverse gives 5, 4. As 5 is more than 2, hasMore is true.
  const page = older.slice(-limit).reverse();
  return {
    messages: page.map((message) => describeMessage(message, side)),
    hasMore: older.length > page.length,
    ...(side.log.type === 'GROUP' && positionOf(side, side.log.changeCount, generation)),
  };
}

function isBefore(fields: Fields): (message: { sequence: number; sentAt: number }) => boolean {
  if (fields.beforeSeq !== undefined) {
    const bound = wholeIn(fields, 'beforeSeq', 1, Number.MAX_SAFE_INTEGER);
    // The bound itself is left out, so the lowest sequence of one page can be passed as beforeSeq
    // for the next without a repeat.
    return ({ sequence }) => sequence < bound;
  }
  if (fields.beforeSentAt === undefined) return () => true;
  const bound = Date.parse(textIn(fields, 'beforeSentAt'));
  if (Number.isNaN(bound)) throw invalidRequest('beforeSentAt is no time');
  return ({ sentAt }) => sentAt < bound;
}

function readChanges(side: ChatSide, since: number, limit: number, generation: number) {
  if (side.log.type !== 'GROUP') throw invalidRequest('Only groups have cursors');
  // Cleared messages are filtered out after the limit was applied, so a page may be short or empty
  // while hasMore is true. The position comes from the log, so the next cursor still moves past
  // them.
  const { messages, position, hasMore } = side.log.changesSince(since, side.person.userId, limit);
  return {
    messages: messages
      .filter(({ sequence }) => sequence > side.clearedSequence)
      .map((message) => describeMessage(message, side)),
    hasMore,
    ...positionOf(side, position, generation),
  };
}

function positionOf(side: ChatSide, position: number, generation: number) {
  const cursor = JSON.stringify([generation, side.log.id, side.person.userId, position]);
  return {
    nextAfterCursor: Buffer.from(cursor).toString('base64url'),
    clearSequence: String(side.clearedSequence),
  };
}

/** A cursor serves the person and the group it was made for. */
function openCursor(cursor: string, side: ChatSide, generation: number): number {
  const position = readPosition(cursor);
  // The cursor is built again for this side and compared whole. One made in generation 1 differs
  // once the generation is 2, as does one of another group or person.
  if (positionOf(side, position, generation).nextAfterCursor === cursor) return position;
  throw new ApiRefusal(400, CURSOR_REFUSED, 'Unknown history position');
}

function readPosition(cursor: string): number {
  const text = Buffer.from(cursor, 'base64url').toString('utf8');
  // Takes the digits before the closing bracket: a text ending in ,7] gives 7.
  return Number(/,(\d+)\]$/.exec(text)?.[1]);
}
