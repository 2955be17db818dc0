/*
 * Draws the sheet with a group's members, a search field and the paging controls, for one of three
 * purposes set by mode. Typing only reports the query; the pages come in from outside and change
 * with it. Each row is given the one action that fits the mode and the viewer's rights, and a
 * press is handed on with the member and the name shown. More pages load by scrolling in the
 * unfiltered list, and by the button at the end in every case.
 */
import '@/ui/i18n/messages/messagingComposer';
import '@/ui/i18n/messages/groupMembers';
import '@/ui/i18n/messages/groupSettings';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  groupMemberName,
  isValidGroupMemberSearchQuery,
  orderGroupMemberPage,
} from '@/im/model/groups/groupMembers';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { GroupMemberActionRequest } from '../../members/groupMemberAction';
import type { GroupRights } from '../groupRights';
import { useSheetRoom } from '../useSheetRoom';
import { GroupMemberRow, MEMBER_ROW_HEIGHT } from './GroupMemberRow';
import {
  findMemberAction,
  type MembersSheetMode,
  type MemberViewer,
  mayGiveTitles,
} from './memberActions';
import { useNativeImCachedPresence } from './useNativeImCachedPresence';
import type { NativeImGroupMemberPages } from './useNativeImGroupMemberPages';

interface NativeImGroupMembersSheetProps extends MemberViewer {
  /** What the list is for. */
  mode: MembersSheetMode;
  /**
   * As typed, spaces included; the checks below differ in whether they trim it.
   */
  query: string;
  onQueryChange: (query: string) => void;
  group: ImGroupRecord;
  pages: NativeImGroupMemberPages;
  /** By user id. */
  profiles: ReadonlyMap<string, ImRecord>;
  rights: GroupRights;
  /**
   * Disables the buttons in the rows, not the search or the paging.
   */
  busy: boolean;
  /** Why the last action failed. */
  error: string | null;
  onClose: () => void;
  onMember: (userId: string) => void;
  onAction: (request: GroupMemberActionRequest) => void;
  onTitles: (member: ImGroupMember, name: string) => void;
}

const TITLES = {
  all: 'social.groupMembers',
  admins: 'social.groupManageAdmins',
  remove: 'social.groupRemoveMembers',
} as const;
const MAX_SHARE = 0.8;
/**
 * Room kept for what stands above and around the list. In a window 800 high the sheet gets at most
 * 640, which leaves 508 for the list, or 460 with a hint.
 */
const AROUND_LIST = 132;
const HINT_HEIGHT = 48;

/** All members of a group, to be looked up and looked after. Open for as long as it is drawn. */
export function NativeImGroupMembersSheet(props: NativeImGroupMembersSheetProps) {
  const { mode, query, group, pages, profiles, currentUserId, busy, error } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const onlineOf = useNativeImCachedPresence();
  // The smaller of the two limits wins: the share of the window or the room the sheet has.
  const maxHeight = Math.min(useWindowDimensions().height * MAX_SHARE, useSheetRoom());

  // Only the full list without a search is put in order for the viewer. Search results and the
  // other modes keep the order in which the pages hold them.
  const isWhole = mode === 'all' && query.trim() === '';
  const members = isWhole ? orderGroupMemberPage(pages.members, currentUserId) : pages.members;
  // Just one hint is shown, and the search limit goes before the cut-off window. Pressing it
  // refreshes the pages.
  const hint = pages.limitReached
    ? 'social.groupMemberPageBudget'
    : pages.windowed
      ? 'social.groupMemberWindowHint'
      : null;
  // Stops at an empty page, since the list doesn't grow and its end would stay in reach, and after
  // an error, so that a failing request isn't repeated by scrolling. A search never loads this
  // way, not even one of spaces only; the button at the end remains for all of these.
  const loadOnScroll = () => {
    const { hasMore, emptyPage, loading, loadingMore, error: hasFailed } = pages;
    const isIdle = !emptyPage && !loading && !loadingMore && !hasFailed;
    if (query === '' && hasMore && isIdle) pages.loadMore();
  };
  // Can become very small or negative on a low screen; the list is therefore given the height of
  // at least one row.
  const room = maxHeight - AROUND_LIST - (hint ? HINT_HEIGHT : 0);
  return (
    <SheetShell isOpen scrollable={false} contentStyle={{ maxHeight }} onClose={props.onClose}>
      <SheetHeader title={t(TITLES[mode])} onClose={props.onClose} noBorder />
      <View className="gap-[8px] px-[16px]">
        <Input>
          <InputField
            value={query}
            placeholder={t('social.groupSearchLoadedMembers')}
            accessibilityLabel={t('social.groupSearchLoadedMembers')}
            autoCorrect={false}
            maxLength={256}
            style={styles.search}
            onChangeText={props.onQueryChange}
          />
        </Input>
        {hint ? (
          <Pressable
            className="min-h-[40px] justify-center active:opacity-70"
            onPress={pages.refresh}
          >
            <Text size="xs" className="text-fg-muted">
              {t(hint)}
            </Text>
          </Pressable>
        ) : null}
        {error ? (
          <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
            {error}
          </Text>
        ) : null}
      </View>
      <FlatList
        data={members}
        keyExtractor={({ userId }) => userId}
        style={{ maxHeight: Math.max(MEMBER_ROW_HEIGHT, room) }}
        contentContainerStyle={styles.list}
        keyboardShouldPersistTaps="handled"
        initialNumToRender={12}
        maxToRenderPerBatch={12}
        windowSize={5}
        getItemLayout={(_, index) => ({
          index,
          length: MEMBER_ROW_HEIGHT,
          offset: MEMBER_ROW_HEIGHT * index,
        })}
        onEndReachedThreshold={0.4}
        onEndReached={loadOnScroll}
        ListEmptyComponent={
          <Text className="py-[20px] text-center text-fg-secondary">
            {t(emptyKey(query, pages))}
          </Text>
        }
        ListFooterComponent={<MorePages pages={pages} />}
        renderItem={({ item: member }) => {
          const { userId } = member;
          // Worked out once, so the row and the sheet opened from it show the same name.
          const name = groupMemberName(member, profiles.get(userId), '');
          // With no action, or no onTitles, the row leaves that button out. Titles are offered
          // only in 'all', so the admins and remove lists keep to their purpose.
          return (
            <GroupMemberRow
              member={member}
              profile={profiles.get(userId)}
              name={name}
              online={onlineOf(member)}
              isOwn={userId === currentUserId}
              officialGroup={group.official === true}
              busy={busy}
              action={findMemberAction(mode, group, props.rights, props, member)}
              onPress={() => props.onMember(userId)}
              onAction={(action) => props.onAction({ action, member, name })}
              onTitles={
                mode === 'all' && mayGiveTitles(group, member)
                  ? () => props.onTitles(member, name)
                  : undefined
              }
            />
          );
        }}
      />
    </SheetShell>
  );
}

/**
 * One button for both the next page and a new try; loadMore serves either.
 */
function MorePages({ pages }: { pages: NativeImGroupMemberPages }) {
  const t = useT();
  const { hasMore, error, loadingMore } = pages;
  // An error alone is enough to show it: when the very first page fails, hasMore is false, and
  // without the button there would be no way to try again here.
  if (!hasMore && !error) return null;
  const label = loadingMore
    ? 'social.socialListLoadingMore'
    : error
      ? 'common.retry'
      : 'common.loadMore';
  return (
    <AppButton text={t(label)} variant="outline" disabled={loadingMore} onPress={pages.loadMore} />
  );
}

/**
 * Says why the list is empty. The order counts: a query that isn't valid is named first, whatever
 * the pages are doing, then a running load. Only after that does an empty list mean that nothing
 * was found, or, in a search with hasMore set, that nothing was found yet.
 */
function emptyKey(query: string, { loading, hasMore }: NativeImGroupMemberPages) {
  if (!isValidGroupMemberSearchQuery(query)) return 'social.groupSearchLength';
  if (loading) return 'social.groupMembersLoading';
  return query && hasMore ? 'social.groupSearchMoreMembers' : 'social.groupNoMatchingMembers';
}

/**
 * The list has no padding at the top, because getItemLayout puts row 0 at offset 0; any added
 * there would shift all the computed positions.
 */
const styles = StyleSheet.create({
  search: { fontSize: 13 },
  list: { paddingHorizontal: 16, paddingBottom: 8 },
});
