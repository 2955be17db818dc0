import type { ImTransportMessage } from '@/im/model/transportMessage';
import { clock } from '@/platform/clock/clock';
import { type Conversation, OF_CONVERSATION } from './conversation';
import { readGroupPosition, writeGroupPosition } from './groupPosition';
import { historyChanged } from './historyChanged';
import { type ArchivedMessage, requireScope } from './messageBody';
import { recordSpan } from './spans';
import { storeMessages } from './storeMessages';
import type { SavePageOptions } from './types';

/** Stores what the server gave for the time before `before`; 0 stands for the newest page. */
export async function savePage(
  conversation: Conversation,
  before: number,
  limit: number,
  page: readonly ImTransportMessage[],
  { groupHead, emptyBefore, exhausted = page.length < limit }: SavePageOptions,
): Promise<void> {
  const messages = requireScope(page, conversation.scope);
  if (groupHead) {
    const known = await readGroupPosition(conversation);
    if (before !== 0 || !groupHead.current() || known?.cursor) throw historyChanged();
    await writeGroupPosition(conversation, known, groupHead);
  }
  await storeMessages(conversation, messages);

  const times = messages.map((message) => message.sentTime).filter((time) => time > 0);
  if (times.length > 0) await hideMissing(conversation, messages, times);
  else if (emptyBefore !== undefined) await hideUntil(conversation, emptyBefore);

  if (exhausted || times.length > 0) {
    await recordSpan(conversation, {
      lower: exhausted ? 0 : Math.min(...times),
      // Not up to now: what was sent while the page was on its way isn't on it.
      upper: before || (times.length > 0 ? Math.max(...times) : clock.now()) + 1,
    });
  }
  if (groupHead && !groupHead.current()) throw historyChanged();
}

/**
 * The server no longer has what lies within the page's time and isn't on it. What shares the time of its
 * first or last message may lie on the neighbouring page, and so may what has a number outside the page's:
 * times needn't follow the numbers to the millisecond.
 */
async function hideMissing(
  conversation: Conversation,
  messages: readonly ArchivedMessage[],
  times: readonly number[],
): Promise<void> {
  const numbers = messages.flatMap(({ messageSeq }) => messageSeq || []);
  await conversation.run(
    `UPDATE im_history SET hidden = 1, body = NULL
     WHERE ${OF_CONVERSATION} AND sent_at > ?4 AND sent_at < ?5
       AND id NOT IN (SELECT value FROM json_each(?6))
       AND COALESCE(json_extract(body, '$.messageSeq') BETWEEN ?7 AND ?8, 1)`,
    Math.min(...times),
    Math.max(...times),
    JSON.stringify(messages.map((message) => message.messageUId)),
    numbers.length > 0 ? Math.min(...numbers) : null,
    numbers.length > 0 ? Math.max(...numbers) : null,
  );
}

async function hideUntil(conversation: Conversation, time: number): Promise<void> {
  await conversation.run(
    `UPDATE im_history SET hidden = 1, body = NULL WHERE ${OF_CONVERSATION} AND sent_at <= ?4`,
    time,
  );
}
