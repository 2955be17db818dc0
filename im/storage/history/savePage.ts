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
      upper: before || Math.max(clock.now(), ...times) + 1,
    });
  }
  if (groupHead && !groupHead.current()) throw historyChanged();
}

/**
 * The server no longer has what lies within the page's time and isn't on it. What shares the time of its
 * first or last message may lie on the neighbouring page.
 */
async function hideMissing(
  conversation: Conversation,
  messages: readonly ArchivedMessage[],
  times: readonly number[],
): Promise<void> {
  await conversation.run(
    `UPDATE im_history SET hidden = 1, body = NULL
     WHERE ${OF_CONVERSATION} AND sent_at > ?4 AND sent_at < ?5
       AND id NOT IN (SELECT value FROM json_each(?6))`,
    Math.min(...times),
    Math.max(...times),
    JSON.stringify(messages.map((message) => message.messageUId)),
  );
}

async function hideUntil(conversation: Conversation, time: number): Promise<void> {
  await conversation.run(
    `UPDATE im_history SET hidden = 1, body = NULL WHERE ${OF_CONVERSATION} AND sent_at <= ?4`,
    time,
  );
}
