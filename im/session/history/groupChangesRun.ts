/*
 * Merges each delta of a group into two places: a running copy, which is returned, and the store,
 * where screens see it. The store refuses writes once the load is stale, while the copy goes on
 * and the result tells how the run ended. The conversation's record is changed in the same batch,
 * from the copy that already holds the delta.
 */
import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { type ImGroupSyncResult, syncImGroupHistory } from '@/im/transport/syncGroupHistory';
import { changeNativeImConversation } from '../conversationRecord';
import type { HistoryLoad } from './historyLoad';
import { toHistoryMessages } from './historyMessages';
import type { HistoryView } from './historyView';
import { type GroupChanges, mergeChanges, survivesChanges } from './pageMerge';
import { readThroughChanges } from './readThroughChanges';

type Messages = readonly NativeImMessage[];

interface GroupSync {
  readonly result: ImGroupSyncResult;
  /** With all changes so far. */
  readonly messages: Messages;
  /** Whether the service has more of them. */
  readonly hasMore: boolean;
}

/** Brings a group up to date with what happened since it was last read. `base` stands for an empty list. */
export async function runGroupChanges(
  load: HistoryLoad,
  base: Messages,
  view: HistoryView,
): Promise<GroupSync> {
  const { targetId, key, owner, retiredUserIds, isCurrent } = load;
  let messages = view.messagesOf(key) ?? base;
  // Stays false when no delta arrives; otherwise the last delta decides.
  let hasMore = false;
  const sync = () =>
    syncImGroupHistory(targetId, owner.userId, isCurrent, (delta) => {
      const { clearSequence, deletedIds } = delta;
      const news = toHistoryMessages(delta.messages, owner.userId, retiredUserIds);
      const changes = { messages: news, clearSequence, deletedIds };
      // A function, because it is applied to the running copy and again to the list that the store
      // holds when it is written.
      const merge = (list: Messages) => mergeChanges(list, changes, view.readAnchor(load));
      hasMore = delta.hasMore;
      // Comes before the batch, since `withChanges` takes the end of this copy as a candidate for
      // the latest message.
      messages = merge(messages);
      view.batch(() => {
        view.showMessages(load, base, merge);
        view.changeConversations(load, (held) =>
          changeNativeImConversation(
            held,
            key,
            (record) => record && withChanges(record, changes, messages),
          ),
        );
      });
      view.showSenders(load, news);
    });
  const result = await readThroughChanges(sync, isCurrent);
  return { result, messages, hasMore };
}

/** The latest message and the open mentions, as far as the changes leave them. */
function withChanges(
  record: NativeImConversation,
  changes: GroupChanges,
  messages: Messages,
): NativeImConversation {
  const survives = survivesChanges(changes);
  const { latest: held, unreadMentions, mentionCount } = record;
  const kept = held && survives(held) ? [held] : [];
  // A recalled message can't become the latest, except where it is the held latest itself, which
  // then shows as recalled.
  const news = changes.messages.filter(({ id, recalled }) => !recalled || id === held?.id);
  // The end of the list fills in when the held one is gone: if m5 was deleted and the list ends
  // with m4, m4 becomes the latest. Without candidates it is undefined.
  const latest = mergeNativeImMessages(kept, [...messages.slice(-1), ...news]).at(-1);
  // The same object tells that nothing changed; open mentions still have to be checked.
  if (latest === held && !unreadMentions?.length) return record;

  const recalledIds = new Set(
    changes.messages.flatMap(({ id, recalled }) => (recalled ? [id] : [])),
  );
  const openMentions = unreadMentions?.filter((one) => survives(one) && !recalledIds.has(one.id));
  // With three listed mentions of which one stays open, 2 are removed and a count of 5 becomes 3.
  // The count never falls below 0.
  const removed = (unreadMentions?.length ?? 0) - (openMentions?.length ?? 0);
  return {
    ...record,
    latest,
    raw: latest === held && !latest?.recalled ? record.raw : undefined,
    unreadMentions: removed > 0 ? openMentions : unreadMentions,
    mentionCount: Math.max(0, mentionCount - removed),
  };
}
