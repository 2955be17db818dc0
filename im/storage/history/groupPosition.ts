import { ImConversationType } from '@/im/model/imEnums';
import { type Conversation, OF_CONVERSATION } from './conversation';
import { scopeInvalid } from './messageBody';
import { writeTombstone } from './tombstone';
import type { ImGroupHistoryChanges, ImGroupHistoryPosition } from './types';

/** Null for a group that wasn't followed yet, and for private chats. */
export async function readGroupPosition(
  conversation: Conversation,
): Promise<ImGroupHistoryPosition | null> {
  if (conversation.scope.type !== ImConversationType.GROUP) return null;
  const [row] = await conversation.rows(
    `SELECT cursor, clear_seq, has_more FROM im_group_history_positions WHERE ${OF_CONVERSATION}`,
  );
  if (!row) return null;
  const [cursor, clearSequence, hasMore] = row;
  return { cursor: String(cursor), clearSequence: Number(clearSequence), hasMore: hasMore === 1 };
}

export function requireGroup(conversation: Conversation): void {
  if (conversation.scope.type !== ImConversationType.GROUP) throw scopeInvalid();
}

/** Takes over the position, and hides what the server deleted or cleared on the way to it. */
export async function writeGroupPosition(
  conversation: Conversation,
  known: ImGroupHistoryPosition | null,
  changes: ImGroupHistoryChanges,
): Promise<void> {
  requireGroup(conversation);
  for (const id of changes.deletedIds) await writeTombstone(conversation, id, 'delete');
  // What an earlier clear reached is hidden already, and such messages are refused since.
  if (changes.clearSequence > (known?.clearSequence ?? 0)) {
    await conversation.run(
      `UPDATE im_history SET hidden = 1, body = NULL
       WHERE ${OF_CONVERSATION} AND json_extract(body, '$.messageSeq') BETWEEN 1 AND ?4`,
      changes.clearSequence,
    );
  }
  await conversation.run(
    `INSERT INTO im_group_history_positions (owner, type, target, cursor, clear_seq, has_more)
     VALUES (?1, ?2, ?3, ?4, ?5, ?6)
     ON CONFLICT (owner, type, target) DO UPDATE SET
       cursor = excluded.cursor,
       clear_seq = MAX(clear_seq, excluded.clear_seq),
       has_more = excluded.has_more`,
    changes.cursor,
    changes.clearSequence,
    changes.hasMore ? 1 : 0,
  );
}
