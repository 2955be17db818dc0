import type { ImTransportMessage } from '@/im/model/transportMessage';
import { clock } from '@/platform/clock/clock';
import type { SqliteValue } from '@/platform/sqlite/types';
import { type Conversation, OF_CONVERSATION } from './conversation';
import { type ArchivedMessage, readBody } from './messageBody';
import { lowestCovered, readSpans } from './spans';

/** A late copy may have moved a row's time without touching its body. */
interface Row {
  readonly message: ArchivedMessage;
  readonly sentAt: number;
}

const VISIBLE = `SELECT body, sent_at FROM im_history
  WHERE ${OF_CONVERSATION} AND hidden = 0 AND body IS NOT NULL`;
const NEWEST_FIRST = 'ORDER BY sent_at DESC, id DESC';

/** Newest first. Null when the server may have messages in between that aren't stored. */
export async function readPage(
  conversation: Conversation,
  before: number,
  limit: number,
): Promise<ImTransportMessage[] | null> {
  const bound = before || clock.now() + 1;
  const rows = await readNewest(conversation, bound, limit);
  const reached = rows.length < limit ? 0 : (rows.at(-1)?.sentAt ?? 0);
  const isComplete = lowestCovered(await readSpans(conversation), bound) <= reached;
  return isComplete ? rows.map(({ message }) => message) : null;
}

/**
 * The newest messages without gaps, newest first. Those that came one by one since may have a gap before
 * them: they must not hide what is whole.
 */
export async function readWindow(
  conversation: Conversation,
  limit: number,
): Promise<ImTransportMessage[]> {
  const spans = await readSpans(conversation);
  const end = Math.max(...spans.map(({ upper }) => upper));
  const span = spans.find(({ upper }) => upper === end);
  if (!span) return [];
  const rows = await readNewest(conversation, end, limit);
  return rows.filter(({ sentAt }) => sentAt >= span.lower).map(({ message }) => message);
}

/** Up to `limit` older messages, newest first, then as many from the anchor on, oldest first. */
export async function readAround(
  conversation: Conversation,
  anchorId: string,
  limit: number,
): Promise<ImTransportMessage[]> {
  const anchor = `(SELECT sent_at, id FROM im_history WHERE ${OF_CONVERSATION} AND id = ?4)`;
  const isVisible = await conversation.rows(`${VISIBLE} AND id = ?4`, anchorId);
  if (isVisible.length === 0) return [];
  const older = `${VISIBLE} AND (sent_at, id) < ${anchor} ${NEWEST_FIRST} LIMIT ?5`;
  const newer = `${VISIBLE} AND (sent_at, id) >= ${anchor} ORDER BY sent_at, id LIMIT ?5`;
  const rows = [
    ...(await readRows(conversation, older, anchorId, limit)),
    ...(await readRows(conversation, newer, anchorId, limit)),
  ];
  return rows.map(({ message }) => message);
}

/**
 * More than `limit` when several share the last one's time: the next page is asked for by that time, and
 * would leave them out.
 */
async function readNewest(
  conversation: Conversation,
  bound: number,
  limit: number,
): Promise<Row[]> {
  const rows = await readRows(
    conversation,
    `${VISIBLE} AND sent_at < ?4 ${NEWEST_FIRST} LIMIT ?5`,
    bound,
    limit,
  );
  const last = rows.at(-1);
  if (!last || rows.length < limit) return rows;
  const twins = await readRows(
    conversation,
    `${VISIBLE} AND sent_at = ?4 AND id < ?5 ${NEWEST_FIRST}`,
    last.sentAt,
    last.message.messageUId,
  );
  return [...rows, ...twins];
}

async function readRows(
  conversation: Conversation,
  sql: string,
  ...values: readonly SqliteValue[]
): Promise<Row[]> {
  const rows = await conversation.rows(sql, ...values);
  return rows.map(([body, sentAt]) => ({
    message: readBody(body, conversation.scope),
    sentAt: Number(sentAt),
  }));
}
