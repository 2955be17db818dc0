/*
 * Applies a group's clear position and deleted ids to messages in memory: one function makes a
 * filter for a page, the other drops what is gone from `messageIndex`.
 */
import type { ImTransportMessage } from '@/im/model/transportMessage';
import type { ImGroupHistoryChanges } from '@/im/storage/history/types';
import { indexedMessages, messageIndex } from './rememberMessage';

type Removal = Pick<ImGroupHistoryChanges, 'clearSequence' | 'deletedIds'>;

/** Whether a message of the group lies behind its last clear. */
export function isVisibleInGroup({ clearSequence }: Pick<Removal, 'clearSequence'>) {
  return ({ messageSeq = 0 }: ImTransportMessage) => messageSeq > clearSequence;
}

export function removeIndexedGroupChanges(targetId: string, changes: Removal): void {
  const deletedIds = new Set(changes.deletedIds);
  for (const { messageUId, messageSeq = 0 } of indexedMessages('group', targetId)) {
    // Without a sequence a message counts as 0 and can go by its id only, though
    // `isVisibleInGroup` hides it.
    const isCleared = messageSeq > 0 && messageSeq <= changes.clearSequence;
    if (messageUId && (isCleared || deletedIds.has(messageUId))) messageIndex.delete(messageUId);
  }
}
