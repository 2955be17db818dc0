/*
 * Searches a group's topics by text and region and shows the results a page at a time. The search
 * hook holds the inputs, the results and the paging, while the panel draws them and sends changes
 * back. Typing just updates the text; the search button submits it. A press on a result checks
 * access and then goes to the group's route with that topic.
 */
import { router } from 'expo-router';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { GroupTopicAudience } from '../../../chat-kit/GroupTopicAudience';
import { GroupTopicAvatar } from '../../../chat-kit/GroupTopicAvatar';
import { canOpenGroupTopic } from '../../../chat-kit/groupTopics';
import { CommunityError } from '../../CommunityError';
import { CommunityField } from '../../CommunityField';
import { CommunityLoading } from '../../CommunityLoading';
import { PageButtons } from '../PageButtons';
import { GroupTopicRegionField } from '../region/GroupTopicRegionField';
import { useTopicSearch } from './useTopicSearch';

interface GroupTopicSearchPanelProps {
  groupId: string;
  onClose: () => void;
}

/**
 * Enforced by the field while typing, so longer text doesn't reach the search from here.
 */
const MAX_TEXT = 80;

export function GroupTopicSearchPanel({ groupId, onClose }: GroupTopicSearchPanelProps) {
  const t = useT();
  const search = useTopicSearch(groupId);
  // Without results there is neither an empty message nor page buttons: `results?.items.length ===
  // 0` is false for undefined, so "no results" appears for an empty answer and not before one.
  // While busy, the region, submit and page buttons are locked, but the text can still be edited
  // and the panel closed.
  const { access, results, busy, previous, next } = search;
  const open = (topic: GroupTopic) => {
    // Asked at the press and not while drawing, as access may have ended since the results came. A
    // press that is refused does nothing.
    if (!access.current() || !canOpenGroupTopic(topic)) return;
    // The path has a slot for groupId alone, so the router carries topicId as a query parameter.
    // Pushing keeps the current screen on the stack, and going back returns to it.
    const params = { groupId, topicId: topic.topicId };
    router.push({ pathname: '/im/groups/[groupId]', params });
  };
  return (
    <Box className="gap-[16px]">
      <CommunityField
        label={t('groupTopicProfile.searchChannels')}
        value={search.text}
        maxLength={MAX_TEXT}
        onChangeText={search.setText}
      />
      <GroupTopicRegionField
        groupId={groupId}
        region={search.region}
        disabled={busy}
        onChange={search.setRegion}
      />
      <Box className="flex-row gap-[8px]">
        <AppButton
          className="flex-1"
          text={t('groupTopicProfile.searchChannels')}
          disabled={busy}
          onPress={search.submit}
        />
        <AppButton
          variant="outline"
          className="flex-1"
          text={t('common.close')}
          onPress={onClose}
        />
      </Box>
      <CommunityError error={search.error} retry={search.refresh} />
      {busy ? <CommunityLoading /> : null}
      {results?.items.length === 0 ? (
        <Text className="text-fg-secondary">{t('groupTopicProfile.noSearchResults')}</Text>
      ) : null}
      {results?.items.map((topic) => (
        <SearchResult key={topic.topicId} topic={topic} onPress={() => open(topic)} />
      ))}
      {results ? <PageButtons disabled={busy} previous={previous} next={next} /> : null}
    </Box>
  );
}

function SearchResult({ topic, onPress }: { topic: GroupTopic; onPress: () => void }) {
  const t = useT();
  // Both the profile and its region may be missing; the empty object lets the names come out
  // undefined and not throw.
  const { subdivisionName, cityName } = topic.profile?.region ?? {};
  // Filtering first keeps the dot away from a missing name: with both there is "Region · City",
  // with one just that name, and with neither an empty string, for which no line is drawn.
  const place = [subdivisionName, cityName].filter(Boolean).join(' · ');
  return (
    <Pressable
      accessibilityHint={topic.canJoin ? t('groupTopics.joinToRead') : undefined}
      className="min-h-[56px] flex-row items-center gap-[12px] active:opacity-70"
      onPress={onPress}
    >
      <Box className="w-[32px] items-center">
        <GroupTopicAvatar topic={topic} />
      </Box>
      <Box className="flex-1">
        <Text bold numberOfLines={1}>
          {topic.title}
        </Text>
        <GroupTopicAudience topic={topic} />
        {place ? (
          <Text size="xs" numberOfLines={2} className="text-fg-muted">
            {place}
          </Text>
        ) : null}
      </Box>
    </Pressable>
  );
}
