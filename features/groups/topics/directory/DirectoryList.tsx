/*
 * Draws the topic directory as one flat list in which section headings and topic rows are mixed,
 * followed by a foot with notices and the button for more. The items arrive ready made, each with
 * its key, kind and place in the card, so rendering just picks a component by kind. Folding,
 * ordering and opening are all passed on to the directory object.
 */
import { FlashList } from '@shopify/flash-list';
import { MAX_GROUP_TOPICS } from '@/im/session/topics/groupTopicList';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { CommunityNotice } from '../../CommunityNotice';
import { useTopicPageBottom } from '../GroupTopicPage';
import { GroupTopicSectionHeading } from '../GroupTopicSectionHeading';
import { GroupTopicDirectoryRow } from './GroupTopicDirectoryRow';
import type { TopicDirectory } from './useTopicDirectory';

/**
 * The item type lets FlashList reuse a heading's view for headings and a row's for rows. Keeping
 * the visible position is turned off, so the list doesn't adjust its scroll offset when rows move
 * or fold.
 */
export function DirectoryList({ directory }: { directory: TopicDirectory }) {
  // A topic that is missing from orderIndexes can't be moved; its row gets -1 and shows no move
  // buttons.
  const { items, page, collapsed, ordering, saving, orderIndexes, orderTotal } = directory;
  const paddingBottom = useTopicPageBottom();
  return (
    <FlashList
      data={items}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ paddingHorizontal: 16, paddingBottom }}
      maintainVisibleContentPosition={{ disabled: true }}
      ListFooterComponent={<DirectoryFoot directory={directory} />}
      renderItem={({ item }) =>
        item.kind === 'section' ? (
          <Box className="bg-brand-action-surface">
            <GroupTopicSectionHeading
              section={item.section}
              expanded={!collapsed.has(item.section.id)}
              onToggle={directory.toggleSection}
            />
          </Box>
        ) : (
          <GroupTopicDirectoryRow
            topic={item.topic}
            showDivider={item.showDivider}
            isFirst={item.isFirst}
            isLast={item.isLast}
            ordering={ordering}
            orderBusy={saving}
            canCreateOrder={page?.canCreate === true}
            orderIndex={orderIndexes.get(item.topic.topicId) ?? -1}
            orderTotal={orderTotal}
            onOpen={directory.onOpen}
            onEdit={directory.onEdit}
            onSelectPosition={directory.onSelectPosition}
            onMoveOrder={directory.onMoveOrder}
          />
        )
      }
    />
  );
}

function DirectoryFoot({ directory }: { directory: TopicDirectory }) {
  const t = useT();
  // The empty notice also appears when the group's default topic is the only one listed, and for
  // an empty list, because `every` is true of no items.
  const { listed, page, ordering, saving, isLoadingMore, loadMore } = directory;
  // Once the loaded topics reach MAX_GROUP_TOPICS, a notice naming that bound replaces the button,
  // even though the page reports more. Before a page exists the count is 0.
  const isFull = (page?.items.length ?? 0) >= MAX_GROUP_TOPICS;
  return (
    <Box className="gap-[12px] pt-[12px]">
      {listed.every(({ legacyDefault }) => legacyDefault) ? (
        <CommunityNotice message={t('groupTopics.empty')} />
      ) : null}
      {page?.hasMore && !isFull ? (
        <AppButton
          variant="outline"
          text={t('community.loadMore')}
          loading={isLoadingMore}
          disabled={ordering || saving}
          onPress={loadMore}
        />
      ) : null}
      {page?.hasMore && isFull ? (
        <CommunityNotice message={t('community.listBound', { count: MAX_GROUP_TOPICS })} />
      ) : null}
    </Box>
  );
}
