import { clock } from '@/platform/clock/clock';
import { type Conversation, OF_CONVERSATION } from './conversation';
import { deleteSpans } from './spans';
import { readClearedAt } from './storeMessages';

const CLOCK_ERROR_MS = 2000;

/** Removes what was sent up to the given time, for good; without one, all that is there. */
export async function clearUntil(
  conversation: Conversation,
  clearedAt: number | undefined,
): Promise<void> {
  const time = clearedAt ?? (await timeOfAll(conversation));
  if ((await readClearedAt(conversation)) >= time) return;
  await conversation.run(
    `INSERT INTO im_history_clears (owner, type, target, cleared_at) VALUES (?1, ?2, ?3, ?4)
     ON CONFLICT (owner, type, target) DO UPDATE SET cleared_at = excluded.cleared_at`,
    time,
  );
  await conversation.run(`DELETE FROM im_history WHERE ${OF_CONVERSATION} AND sent_at <= ?4`, time);
  await deleteSpans(conversation);
}

/**
 * Up to the newest message that is there. The clock is right to a second or two only: by its time, what
 * people write just afterwards would be gone for good.
 */
async function timeOfAll(conversation: Conversation): Promise<number> {
  const [row] = await conversation.rows(
    `SELECT MAX(sent_at) FROM im_history WHERE ${OF_CONVERSATION}`,
  );
  return Number(row?.[0] ?? 0) || clock.now() - CLOCK_ERROR_MS;
}
