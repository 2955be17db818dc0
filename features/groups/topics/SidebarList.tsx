/*
 * Shows the sections and their topics as one flat list, in which a row is either a heading or a
 * topic. The folded sections decide which rows there are, the sidebar brings the data, and
 * reaching the end asks for more. A new selection is scrolled into view once.
 */
import { useEffect, useRef } from 'react';
import { FlatList } from 'react-native';
import { GENERAL_TOPIC } from '@/im/model/groups/groupTopics';
import { MAX_GROUP_TOPICS } from '@/im/session/topics/groupTopicList';
import { GroupTopicSectionHeading } from './GroupTopicSectionHeading';
import { GroupTopicSidebarRow } from './GroupTopicSidebarRow';
import { SidebarFooter } from './SidebarFooter';
import { type SidebarRow, sidebarRows } from './sidebarTopics';
import { useGroupTopicCollapsedSections } from './useGroupTopicCollapsedSections';
import type { TopicSidebar } from './useTopicSidebar';

export interface SidebarListProps {
  sidebar: TopicSidebar;
  groupId: string;
  selectedId: string;
  viewerId: string | undefined;
  bottomInset: number;
  onSelect: (topicId: string) => void;
}

export function SidebarList(props: SidebarListProps) {
  const { sidebar, groupId, selectedId, viewerId, onSelect } = props;
  const { page, sections, pinnedIds, resource, more } = sidebar;
  const { collapsed, toggle } = useGroupTopicCollapsedSections(viewerId, groupId);
  const rows = sidebarRows(sections, collapsed);
  const list = useScrollToSelection(rows, selectedId);
  // An error stops paging until it is cleared; otherwise each arrival at the end would send the
  // failed request again. The limit on topics holds even if the service has more.
  const canLoadMore =
    page?.hasMore === true && page.items.length < MAX_GROUP_TOPICS && more.error === null;
  return (
    <FlatList
      ref={list}
      data={rows}
      keyExtractor={({ key }) => key}
      initialNumToRender={12}
      maxToRenderPerBatch={10}
      windowSize={5}
      contentContainerStyle={{ paddingBottom: props.bottomInset + 12 }}
      onEndReachedThreshold={0.4}
      onEndReached={() => {
        // The end can be reached several times during one load, so nothing is asked while either
        // source is busy.
        if (canLoadMore && !more.busy && !resource.busy) void sidebar.loadMore();
      }}
      onScrollToIndexFailed={({ index, averageItemLength }) =>
        list.current?.scrollToOffset({ offset: index * averageItemLength, animated: false })
      }
      ListFooterComponent={<SidebarFooter sidebar={sidebar} canLoadMore={canLoadMore} />}
      renderItem={({ item: { section, topic } }) =>
        section ? (
          <GroupTopicSectionHeading
            section={section}
            expanded={!collapsed.has(section.id)}
            active={section.topics.some(({ topicId }) => topicId === selectedId)}
            onToggle={toggle}
          />
        ) : (
          <GroupTopicSidebarRow
            id={topic.topicId}
            title={topic.title}
            topic={topic}
            nested
            selected={topic.topicId === selectedId}
            pinned={pinnedIds.has(topic.topicId)}
            onSelect={onSelect}
          />
        )
      }
    />
  );
}

/** Once for each selection: afterwards the list is the user's. */
function useScrollToSelection(rows: readonly SidebarRow[], selectedId: string) {
  const list = useRef<FlatList<SidebarRow>>(null);
  const shownId = useRef<string>(undefined);
  useEffect(() => {
    if (shownId.current === selectedId) return;
    // Relies on a topic's row having the topic's id as its key.
    const index = rows.findIndex(({ key }) => key === selectedId);
    // A topic not among the rows is not marked as shown, so the effect tries again when the rows
    // change, for instance after another page. The general chat is drawn outside this list and
    // needs no scrolling, so it is marked at once.
    if (index === -1 && selectedId !== GENERAL_TOPIC) return;
    shownId.current = selectedId;
    if (index !== -1) {
      // Puts the row a fifth of the way down. If it lies beyond what has been measured, the list's
      // failure handler jumps to an estimate instead: index 30 at an average of 50 gives 1500.
      list.current?.scrollToIndex({ index, viewPosition: 0.2, animated: false });
    }
  }, [rows, selectedId]);
  return list;
}
