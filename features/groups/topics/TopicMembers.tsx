/*
 * Shows the members of one topic as a scrolling list under a title and a privacy hint. All data
 * and actions come from the controller: its page gives the rows, and its error and busy flags
 * decide what stands below them. Coming near the end asks the controller for more, and a press on
 * a row goes to its openProfile.
 */
import '@/ui/i18n/messages/groupTopicLists';
import { FlatList } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { CommunityError } from '../CommunityError';
import { CommunityLoading } from '../CommunityLoading';
import { CommunityNotice } from '../CommunityNotice';
import { TopicMemberRow } from './TopicMemberRow';
import type { GroupTopicMembersController } from './useGroupTopicMembersController';

interface TopicMembersProps {
  title: string;
  controller: GroupTopicMembersController;
}

export function TopicMembers({ title, controller }: TopicMembersProps) {
  // An error wins over busy in the footer, and the empty notice needs a page without an error, so
  // a list that hasn't loaded doesn't claim to have no members.
  const { page, busy, error, currentUserId, loadMore, retry, openProfile } = controller;
  const t = useT();
  return (
    <FlatList
      data={page?.members}
      keyExtractor={({ userId }) => userId}
      className="flex-1"
      contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: 16 }}
      initialNumToRender={12}
      maxToRenderPerBatch={10}
      updateCellsBatchingPeriod={50}
      windowSize={7}
      removeClippedSubviews
      onEndReachedThreshold={0.35}
      onEndReached={() => {
        // After a failure the end of the list is still in view, and scrolling there could repeat
        // the failing request. Until the error is gone, only the footer's retry asks again.
        if (!error) void loadMore();
      }}
      ListHeaderComponent={
        <Box className="gap-[4px] py-[12px]">
          <Text numberOfLines={1} className="font-semibold">
            {title}
          </Text>
          <Text size="xs" className="text-fg-muted">
            {t('groupTopicMembers.privacyHint')}
          </Text>
        </Box>
      }
      ListEmptyComponent={
        page && !error ? <CommunityNotice message={t('groupTopicMembers.empty')} /> : null
      }
      ListFooterComponent={
        error ? (
          <CommunityError error={error} retry={() => void retry()} />
        ) : busy ? (
          <CommunityLoading />
        ) : null
      }
      renderItem={({ item: member }) => (
        <TopicMemberRow
          member={member}
          isOwn={member.userId === currentUserId}
          onPress={openProfile}
        />
      )}
    />
  );
}
