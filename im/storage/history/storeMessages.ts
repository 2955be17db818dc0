import { ImMessageType, ImSentStatus } from '@/im/model/imEnums';
import { type Conversation, OF_CONVERSATION } from './conversation';
import { readGroupPosition } from './groupPosition';
import { type ArchivedMessage, writeBody } from './messageBody';

/**
 * What is hidden stays so, and a recalled message takes nothing but the copy that tells of its recall:
 * late copies of either are no news.
 */
const STORE = `
  INSERT INTO im_history (owner, type, target, id, sent_at, body, recalled)
  SELECT ?1, ?2, ?3, value ->> 0, value ->> 1, value ->> 2, value ->> 3 FROM json_each(?4) WHERE true
  ON CONFLICT (owner, type, target, id) DO UPDATE SET
    body = CASE WHEN hidden = 1 OR recalled > excluded.recalled THEN body ELSE excluded.body END,
    recalled = MAX(recalled, excluded.recalled),
    sent_at = excluded.sent_at`;

/** Stores what the conversation's clears let through; unsent messages are none of the archive's. */
export async function storeMessages(
  conversation: Conversation,
  messages: readonly ArchivedMessage[],
): Promise<void> {
  if (messages.length === 0) return;
  const clearedAt = await readClearedAt(conversation);
  const clearSequence = (await readGroupPosition(conversation))?.clearSequence ?? 0;
  const rows = messages.flatMap((message) => {
    const { messageUId, sentTime, messageSeq = 0, messageType, sentStatus } = message;
    const isUnsent = sentStatus === ImSentStatus.SENDING || sentStatus === ImSentStatus.FAILED;
    const isCleared = sentTime <= clearedAt || (messageSeq > 0 && messageSeq <= clearSequence);
    if (isUnsent || isCleared) return [];
    const recalled = messageType === ImMessageType.RECALL ? 1 : 0;
    return [[messageUId, sentTime, writeBody(message), recalled]];
  });
  if (rows.length > 0) await conversation.run(STORE, JSON.stringify(rows));
}

export async function readClearedAt(conversation: Conversation): Promise<number> {
  const [row] = await conversation.rows(
    `SELECT cleared_at FROM im_history_clears WHERE ${OF_CONVERSATION}`,
  );
  return Number(row?.[0] ?? 0);
}
