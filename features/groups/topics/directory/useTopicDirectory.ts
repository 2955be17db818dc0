/*
 * Gathers the state and actions of the topic list: reading pages, searching, collapsed sections,
 * ordering and opening topics. The page from the topics hook goes through the order hook, which
 * swaps in its draft while ordering, and everything shown is derived from what comes out. Errors
 * of the order, of loading more and of the first read are merged into one notice with one retry.
 */
import { router } from 'expo-router';
import { useEffect, useMemo, useState } from 'react';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { useGroupTopics } from '@/im/session/topics/useGroupTopics';
import { useLatest } from '@/im/session/useLatest';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { canOpenGroupTopic } from '../../../chat-kit/groupTopics';
import { useCommunityDraftGuard } from '../../useCommunityDraftGuard';
import { prefetchTopicPictures } from '../prefetchTopicPictures';
import { useGroupTopicCollapsedSections } from '../useGroupTopicCollapsedSections';
import { directoryItems, listedTopics, orderingItems } from './directoryItems';
import { useGroupTopicOrder } from './useGroupTopicOrder';

const NO_TOPICS: readonly GroupTopic[] = [];

export type TopicDirectory = ReturnType<typeof useTopicDirectory>;

/** All topics of a group that the user can open or manage, and how those who may put them in order. */
export function useTopicDirectory(groupId: string) {
  const topics = useGroupTopics(groupId, { stableDirectory: true });
  const { access, resource, more } = topics;
  // Below, the page is taken from this result and not from topics; otherwise moves in the draft
  // wouldn't show. A saved order goes back through resource.setValue.
  const order = useGroupTopicOrder(groupId, access, topics.page, resource.setValue);
  const guard = useCommunityDraftGuard(order.dirty, order.busy);
  const userId = useNativeImSelector(({ payload }) => payload?.userId);
  const { collapsed, toggle } = useGroupTopicCollapsedSections(userId, groupId);
  const [searching, setSearching] = useState(false);
  // The topic whose place is being picked, or null when none is.
  const [positionId, setPositionId] = useState<string | null>(null);
  // Holds the dismissed error itself rather than a flag, so a different error still shows.
  const [dismissed, setDismissed] = useState<string | null>(null);

  const { page, children, ordering, busy: saving } = order;
  const listed = useMemo(() => (page ? listedTopics(page.items) : NO_TOPICS), [page]);
  useEffect(() => prefetchTopicPictures(listed), [listed]);
  // Place of a topic among the movable ones, the same count that a move takes. Topics that can't
  // move have no entry.
  const orderIndexes = useMemo(
    () => new Map(children.map(({ topicId }, index) => [topicId, index])),
    [children],
  );

  const reading = resource.busy || more.busy;
  const error = order.error ?? more.error ?? resource.error;
  // While an order is edited or saved, neither reload nor loadMore starts: a saved draft replaces
  // the whole page, so topics loaded meanwhile would be lost from it.
  const isFree = !ordering && !saving;
  const reload = () => {
    if (!isFree) return;
    for (const task of [order, more]) task.setError(null);
    setDismissed(null);
    void resource.refresh();
  };
  const save = () => {
    // The next attempt may fail with the same error, which would stay hidden if the dismissal
    // remained.
    setDismissed(null);
    void order.save();
  };
  const loadMore = () => {
    if (isFree) void topics.loadMore();
  };
  const edit = (topic: GroupTopic) => {
    // The default topic has no way to its settings from here, even for those who may operate it.
    if (!access.current() || !topic.canOperate || topic.legacyDefault) return;
    const params = { groupId, topicId: topic.topicId };
    router.push({ pathname: '/im/groups/[groupId]/topics/[topicId]/settings', params });
  };
  const open = (topic: GroupTopic) => {
    if (!access.current()) return;
    // A topic that can't be opened leads to its settings instead, if the user may operate it.
    if (!canOpenGroupTopic(topic)) return edit(topic);
    const params = { groupId, topicId: topic.topicId };
    router.dismissTo({ pathname: '/im/groups/[groupId]', params });
  };
  return {
    page,
    listed,
    items: useMemo(
      () => (ordering ? orderingItems(listed) : directoryItems(listed, collapsed)),
      [ordering, listed, collapsed],
    ),
    collapsed,
    toggleSection: toggle,
    searching,
    setSearching,
    ordering,
    saving,
    reading,
    isLoadingMore: more.busy,
    orderIndexes,
    orderTotal: children.length,
    canManage: page?.canCreate === true || listed.some(({ canOperate }) => canOperate),
    canOrder: page?.canCreate === true && listed.some(({ legacyDefault }) => !legacyDefault),
    beginOrder: order.begin,
    cancelOrder: order.cancel,
    saveOrder: save,
    position: ordering ? children.find(({ topicId }) => topicId === positionId) : undefined,
    closePosition: () => setPositionId(null),
    // The picker closes in any case, also when no topic was picked and nothing moves.
    moveToPosition: (index: number) => {
      if (positionId) order.move(positionId, index);
      setPositionId(null);
    },
    notice: error === null || error === dismissed ? null : error,
    isOrderConflict: order.error === 'community.conflict',
    dismissNotice: () => setDismissed(error),
    // Repeats what failed. In ordering that is the save; otherwise a failed next page is loaded
    // again, except after a conflict, where the list is read from the start.
    retry: () => {
      if (ordering) save();
      else if (more.error && more.error !== 'community.conflict') loadMore();
      else reload();
    },
    reload,
    loadMore,
    guardDialog: guard.dialog,
    // Rows are drawn anew only for what they show.
    onOpen: useLatest(open),
    onEdit: useLatest(edit),
    onSelectPosition: useLatest(setPositionId),
    onMoveOrder: useLatest(order.move),
  };
}
