import { type Conversation, OF_CONVERSATION } from './conversation';

/** Also for messages that were never stored: a copy may still be on its way. */
export async function writeTombstone(
  conversation: Conversation,
  messageUId: string,
  kind: 'recall' | 'delete',
): Promise<void> {
  await conversation.run(
    `INSERT INTO im_history (owner, type, target, id, sent_at, recalled, hidden)
     VALUES (?1, ?2, ?3, ?4, 0, ?5, ?6)
     ON CONFLICT (owner, type, target, id) DO UPDATE SET
       body = NULL,
       recalled = MAX(recalled, excluded.recalled),
       hidden = MAX(hidden, excluded.hidden)`,
    messageUId,
    kind === 'recall' ? 1 : 0,
    kind === 'delete' ? 1 : 0,
  );
}

/**
 * A recall by the other person of a private chat: it reaches what they wrote, never the user's own. It leaves
 * nothing for a message that isn't stored, as nobody knows yet whose that is.
 */
export async function takeBackOthers(
  conversation: Conversation,
  messageUId: string,
): Promise<void> {
  await conversation.run(
    `UPDATE im_history SET body = NULL, recalled = 1
     WHERE ${OF_CONVERSATION} AND id = ?4 AND json_extract(body, '$.senderUserId') = target`,
    messageUId,
  );
}
