import { type Conversation, OF_CONVERSATION } from './conversation';

/**
 * A stretch of time without gaps: every message of the server sent at or after `lower` and before `upper`
 * is stored. Those of one conversation neither overlap nor touch.
 */
interface Span {
  readonly lower: number;
  readonly upper: number;
}

export async function readSpans(conversation: Conversation): Promise<readonly Span[]> {
  const rows = await conversation.rows(
    `SELECT lower_at, upper_at FROM im_history_ranges WHERE ${OF_CONVERSATION}`,
  );
  return rows.map(([lower, upper]) => ({ lower: Number(lower), upper: Number(upper) }));
}

/** The start of the span that holds all from `time` on downwards; `time` itself when there is none. */
export function lowestCovered(spans: readonly Span[], time: number): number {
  return spans.find((span) => span.lower < time && span.upper >= time)?.lower ?? time;
}

/** Joins the new span with all that overlap or touch it. */
export async function recordSpan(conversation: Conversation, added: Span): Promise<void> {
  const joined = (await readSpans(conversation)).filter(
    (span) => span.upper >= added.lower && span.lower <= added.upper,
  );
  for (const span of joined) {
    await conversation.run(
      `DELETE FROM im_history_ranges WHERE ${OF_CONVERSATION} AND upper_at = ?4`,
      span.upper,
    );
  }
  await conversation.run(
    'INSERT INTO im_history_ranges (owner, type, target, lower_at, upper_at) VALUES (?1, ?2, ?3, ?4, ?5)',
    Math.min(added.lower, ...joined.map((span) => span.lower)),
    Math.max(added.upper, ...joined.map((span) => span.upper)),
  );
}

/** What followed the newest span without a gap belongs to it. */
export async function extendNewestSpan(conversation: Conversation, upper: number): Promise<void> {
  const newest = Math.max(0, ...(await readSpans(conversation)).map((span) => span.upper));
  if (upper <= newest) return;
  await conversation.run(
    `UPDATE im_history_ranges SET upper_at = ?5 WHERE ${OF_CONVERSATION} AND upper_at = ?4`,
    newest,
    upper,
  );
}

export async function deleteSpans(conversation: Conversation): Promise<void> {
  await conversation.run(`DELETE FROM im_history_ranges WHERE ${OF_CONVERSATION}`);
}
