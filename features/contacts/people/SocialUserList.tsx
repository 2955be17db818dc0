/*
 * Shows the people who follow the user or whom the user follows, with buttons to follow and block,
 * and can show recent followers below the pending friend applications. useSocialUsers supplies the
 * pages and the list object through which all loading and toggling goes. The people are then
 * named, filtered or sorted here, and joined with presence and live status row by row. As
 * filtering can leave too few rows to scroll, the component also asks for further pages by itself.
 */
import '@/ui/i18n/messages/contactRecommendation';
import '@/ui/i18n/messages/groupSettings';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/relationships';
import '@/ui/i18n/messages/socialUsers';
import { FlashList } from '@shopify/flash-list';
import Users from 'lucide-react-native/icons/users';
import { useEffect } from 'react';
import { RefreshControl, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImRecord } from '@/im/requests/answers';
import { readNativeImPresence } from '@/im/session/caches/presence';
import { useNativeImPresenceSnapshot } from '@/im/session/caches/useNativeImPresenceSnapshot';
import { useNativeImContactRemarks } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImCalendarNow } from '@/im/session/useNativeImCalendarNow';
import { useT } from '@/ui/i18n/t';
import { useNativeImLiveUsers } from '../../chat-kit/useNativeImLiveStatus';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { recordText } from '../../messaging-kit/recordText';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { useNativeImTimeFormatter } from '../../messaging-kit/useNativeImTimeFormatter';
import { FriendApplications } from './FriendApplications';
import { pendingIncomingFriendRequestUsers } from './pendingApplications';
import { SocialUserRow } from './SocialUserRow';
import type { SocialUsersMode } from './SocialUsers';
import { namePeople, newFollowersAmong, sortPeople } from './shownPeople';
import { useFriendApplicationDecision } from './useFriendApplicationDecision';
import { useSocialUsers } from './useSocialUsers';

interface SocialUserListProps {
  mode: SocialUsersMode;
  /** Only those who are new, with those who would like to be friends above them. */
  recentFollowers: boolean;
}

/** The height from which the next page loads before the end of the list. */
const END = 180;
/**
 * An estimate for judging whether the rows fill the window; the list itself isn't given it.
 */
const ROW_HEIGHT = 76;

export function SocialUserList({ mode, recentFollowers }: SocialUserListProps) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  // Used twice: to judge whether the list is short, and to turn END into the fraction of the
  // visible length that FlashList expects. At a height of 800 that is 180 / 800 = 0.225.
  const { height } = useWindowDimensions();
  const presence = useNativeImPresenceSnapshot(useNativeImAccountKey());
  const { remarks } = useNativeImContactRemarks();
  const applications = useNativeImSelector((state) => state.friendApplications);
  const { list, users, loading, loadingMore, hasMore, message, ...state } = useSocialUsers(
    mode,
    recentFollowers,
  );
  // Live status is asked for only once there is somebody to show it for.
  const liveUsers = useNativeImLiveUsers(users.length > 0);
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const { decidingId, error, decide } = useFriendApplicationDecision(list.update);
  const describeFollow = useFollowTimes(recentFollowers);

  // Naming comes first, since a remark can replace the name that people are sorted by. Recent
  // followers skip that sorting and are picked with the applications in view.
  const named = namePeople(users, remarks);
  const people = recentFollowers ? newFollowersAmong(named, applications) : sortPeople(named);
  const hasApplications =
    recentFollowers && pendingIncomingFriendRequestUsers(applications).size > 0;

  // Whoever is left out leaves room, and what can't be scrolled would never ask for the rest.
  const isShort = people.length * ROW_HEIGHT < height;
  // With a window of 800, ten people make 760 and another page is wanted; eleven make 836 and it
  // stops. A message blocks this too, or a failed load would be repeated at once without end.
  const canFill = isShort && hasMore && !loading && !loadingMore && message === null;
  // Runs again for a further page because canFill turns false while one loads and true afterwards
  // if the list is still short.
  useEffect(() => {
    if (canFill) void list.loadMore();
  }, [canFill, list]);

  const follow = (person: ImRecord, name: string) => {
    const run = () => void list.toggle(person, 'follow');
    // Following happens at once; only unfollowing asks first. Anything but true, a missing value
    // included, counts as not following.
    if (person.following !== true) return run();
    showNativeImConfirmation({
      title: t('social.unfollowTitle', { name }),
      message: t('social.unfollowConfirm'),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.confirmUnfollow'),
      onConfirm: run,
    });
  };
  const block = (person: ImRecord) => {
    // The same choice sets the wording and, by comparison with BLOCK, whether the dialog looks
    // destructive.
    const texts = person.blocked === true ? UNBLOCK : BLOCK;
    showNativeImConfirmation({
      title: t(texts.title),
      message: t(texts.message),
      cancelLabel: t('common.cancel'),
      confirmLabel: t(texts.action),
      destructive: texts === BLOCK,
      // One toggle serves both directions; the wording of the dialog has no say in which way it
      // goes.
      onConfirm: () => void list.toggle(person, 'block'),
    });
  };

  // Applications count as content: they are drawn in the list's header, so the list must be there
  // even when it has no people.
  const isEmpty = people.length === 0 && !hasApplications;
  // canFill belongs here because, between an empty page and the effect that asks for the next,
  // neither loading flag is set. Without it the "nobody" text would flash up in between.
  const isWaiting = isEmpty && (loading || loadingMore || canFill);
  return (
    <View className="flex-1">
      {message ? <ImInlineNotice message={message} onRetry={() => void list.retry()} /> : null}
      {isWaiting ? <ImScreenState loading message={t('social.contactsLoading')} /> : null}
      {isEmpty && !isWaiting && message === null ? (
        <ImScreenState
          icon={Users}
          message={t(mode === 'followers' ? 'social.noFollowers' : 'social.noFollowing')}
        />
      ) : null}
      {isEmpty ? null : (
        <FlashList
          data={people}
          keyExtractor={({ person }) => recordText(person, 'socialUid')}
          renderItem={({ item }) => (
            <SocialUserRow
              person={item.person}
              name={item.name}
              mode={mode}
              followedAt={describeFollow(item.person)}
              isLive={liveUsers.has(recordText(item.person, 'userId'))}
              online={readNativeImPresence(presence, {
                userId: recordText(item.person, 'userId'),
                socialUid: recordText(item.person, 'socialUid'),
              })}
              busy={state.busyUid === item.person.socialUid}
              onFollow={follow}
              onMore={block}
            />
          )}
          ListHeaderComponent={
            recentFollowers ? (
              <FriendApplications
                decidingId={decidingId}
                error={error}
                onDecide={(userId, action) => void decide(userId, action)}
              />
            ) : null
          }
          ListFooterComponent={
            loadingMore ? (
              <ImScreenState loading compact message={t('social.socialListLoadingMore')} />
            ) : null
          }
          refreshControl={
            <RefreshControl refreshing={state.refreshing} onRefresh={() => void list.refresh()} />
          }
          onEndReached={() => void list.loadMore()}
          onEndReachedThreshold={END / height}
          // Else whoever stands at the last name stays at the end, which loads page after page.
          maintainVisibleContentPosition={{ disabled: true }}
          contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
        />
      )}
      {confirmationDialog}
    </View>
  );
}

/** When somebody followed the user; undefined where that isn't told. */
function useFollowTimes(isTold: boolean): (person: ImRecord) => string | undefined {
  // Both hooks run even when no times are told, as React needs the same hooks on each render.
  const formatter = useNativeImTimeFormatter();
  const now = useNativeImCalendarNow();
  return (person) =>
    isTold
      ? formatter.separator(Date.parse(recordText(person, 'followedAt')), now).trim()
      : undefined;
}

/**
 * Message keys, not texts; as const keeps them literal so that t can check them.
 */
const BLOCK = {
  title: 'social.blockTitle',
  message: 'social.blockConfirm',
  action: 'social.confirmBlock',
} as const;
const UNBLOCK = {
  title: 'social.unblockTitle',
  message: 'social.unblockConfirm',
  action: 'social.confirmUnblock',
} as const;
