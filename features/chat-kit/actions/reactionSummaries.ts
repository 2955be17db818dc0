import { isOnService } from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { type ImRecord, recordsIn } from '@/im/requests/answers';

/** One of the things that people react with, and how many did. */
export interface ImMessageReaction {
  readonly id: string;
  readonly count: number;
  /** The user is among them. */
  readonly mine: boolean;
}

/** The same list for all, so that no row is drawn anew for it. */
export const NO_REACTIONS: readonly ImMessageReaction[] = [];
const MAX_ID_LENGTH = 8;
const MAX_SHOWN = 12;

export function canHaveReactions(message: NativeImMessage): boolean {
  return isOnService(message) && !message.system && !message.recalled;
}

/** The reactions to each message of an answer; what doesn't fit is left out. */
export function readReactionSummaries(
  answer: ImRecord,
): ReadonlyMap<unknown, readonly ImMessageReaction[]> {
  const summaries = recordsIn(answer, 'summaries');
  return new Map(summaries.map((summary) => [summary.messageId, readReactions(summary)]));
}

function readReactions(summary: ImRecord): readonly ImMessageReaction[] {
  const reactions = recordsIn(summary, 'reactions').flatMap(({ key, count, reacted }) => {
    const isId = typeof key === 'string' && key !== '' && key.length <= MAX_ID_LENGTH;
    const isCounted = typeof count === 'number' && Number.isSafeInteger(count) && count > 0;
    return isId && isCounted && typeof reacted === 'boolean'
      ? { id: key, count, mine: reacted }
      : [];
  });
  return reactions.length > 0 ? reactions : NO_REACTIONS;
}

/** Those with most people, and the user's own, in their order: a row can't hold hundreds. */
export function shownReactions(
  reactions: readonly ImMessageReaction[],
): readonly ImMessageReaction[] {
  if (reactions.length <= MAX_SHOWN) return reactions;
  const byCount = [...reactions].sort((one, other) => other.count - one.count);
  const most = new Set(byCount.slice(0, MAX_SHOWN));
  return reactions.filter((reaction) => reaction.mine || most.has(reaction));
}

/** The list after the user has reacted, or has taken that back. */
export function applyOwnReaction(
  reactions: readonly ImMessageReaction[],
  id: string,
  wasMine: boolean,
): readonly ImMessageReaction[] {
  if (!wasMine && !reactions.some((reaction) => reaction.id === id)) {
    return [...reactions, { id, count: 1, mine: true }];
  }
  const step = wasMine ? -1 : 1;
  return reactions
    .map((reaction) =>
      reaction.id === id ? { id, count: reaction.count + step, mine: !wasMine } : reaction,
    )
    .filter(({ count }) => count > 0);
}
