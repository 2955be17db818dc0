/*
 * Brings a group's stored history forward by a page of changes, or sets it back to be read from
 * the head. Both ways start only from the cursor the caller expects, and ask `isCurrent` before
 * writing and again at the end. That late throw undoes the writes only if the caller runs
 * everything in one transaction.
 */
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { type Conversation, OF_CONVERSATION } from './conversation';
import { readGroupPosition, requireGroup, writeGroupPosition } from './groupPosition';
import { historyChanged } from './historyChanged';
import { readBody, requireScope } from './messageBody';
import { deleteSpans, extendNewestSpan } from './spans';
import { storeMessages } from './storeMessages';
import type { ImGroupHistoryChanges, IsCurrent } from './types';

/** Stores one page of changes behind the expected cursor; gives those of its messages that can be seen. */
export async function saveGroupDelta(
  conversation: Conversation,
  expectedCursor: string,
  page: readonly ImTransportMessage[],
  changes: ImGroupHistoryChanges,
  isCurrent: IsCurrent,
): Promise<ImTransportMessage[]> {
  requireGroup(conversation);
  const known = await readGroupPosition(conversation);
  if (!isCurrent() || known?.cursor !== expectedCursor) throw historyChanged();
  const messages = requireScope(page, conversation.scope);
  // Goes before the messages: `storeMessages` reads the clear sequence back from the position, and
  // the tombstones keep deleted messages of this same page hidden.
  await writeGroupPosition(conversation, known, changes);
  await storeMessages(conversation, messages);
  // The upper end is exclusive: a newest message sent at 5000 gives 5001. An empty page gives 0,
  // which extends nothing.
  await extendNewestSpan(
    conversation,
    Math.max(0, ...messages.map(({ sentTime }) => sentTime + 1)),
  );
  const stored = await conversation.rows(
    `SELECT body FROM im_history WHERE ${OF_CONVERSATION} AND hidden = 0 AND body IS NOT NULL
       AND id IN (SELECT value FROM json_each(?4))`,
    JSON.stringify(messages.map((message) => message.messageUId)),
  );
  if (!isCurrent()) throw historyChanged();
  return stored.map(([body]) => readBody(body, conversation.scope));
}

/** Has the group read from its head again, without its stored messages if they are to drop. */
export async function resetGroupPosition(
  conversation: Conversation,
  expectedCursor: string,
  drop: boolean,
  isCurrent: IsCurrent,
): Promise<boolean> {
  requireGroup(conversation);
  const known = await readGroupPosition(conversation);
  if (!isCurrent() || known?.cursor !== expectedCursor) return false;
  await conversation.run(
    `UPDATE im_group_history_positions SET cursor = '', has_more = 0 WHERE ${OF_CONVERSATION}`,
  );
  if (drop) {
    // Hidden and recalled rows stay, so that late copies can't bring their content back.
    await conversation.run(
      `DELETE FROM im_history WHERE ${OF_CONVERSATION} AND hidden = 0 AND recalled = 0`,
    );
    // Spans left behind would let `readPage` take the emptied time for complete.
    await deleteSpans(conversation);
  }
  if (!isCurrent()) throw historyChanged();
  return true;
}
