/*
 * Shows the user's notices about live rooms as a list that can be refreshed, paged and marked as
 * read. The inbox hook owns the data and the requests; the page turns its flags into what is
 * disabled, spinning or said. Opening a notice first marks it as read and then goes to its room.
 * An inbox that is unavailable replaces the whole list, whereas other errors appear above the
 * notices, or in their place if there are none.
 */
import '@/ui/i18n/messages/common';
import '@/ui/i18n/messages/liveInbox';
import '@/ui/i18n/messages/messagingHome';
import { FlashList } from '@shopify/flash-list';
import { router } from 'expo-router';
import { RefreshControl, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImLiveNotice } from '@/im/requests/liveInbox';
import { useNativeImLiveInbox } from '@/im/session/live/useNativeImLiveInbox';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImDetailHeader } from '../../messaging-kit/ImDetailHeader';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { LiveNoticeRow } from './LiveNoticeRow';

export function LiveInboxPage() {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { errorAccent } = useBrandTokens();
  const isCurrent = useNativeImOperationScope('live-inbox-navigation');
  const inbox = useNativeImLiveInbox();
  const { items, loaded, error, busy, readingId, readingAll, nextCursor } = inbox;
  // One marking at a time: while a notice or the whole inbox is being marked, the rows, the header
  // button and the footer are all disabled.
  const isMarking = readingId !== null || readingAll;
  const refresh = () => void inbox.refresh();
  // The room opens only if marking succeeded. The scope is checked after the wait, since the user
  // may have moved on meanwhile and shouldn't be pulled into a room.
  const open = async (notice: ImLiveNotice) => {
    const { roomId } = notice;
    if (!(await inbox.read(notice)) || !isCurrent()) return;
    router.push({ pathname: '/im/live/[roomId]', params: { roomId } });
  };

  // Also off while a page loads and when nothing is unread.
  const isReadAllOff = inbox.unreadCount === 0 || busy || isMarking;
  // Made before the early return below, because both screens carry it.
  const header = (
    <ImDetailHeader
      title={t('social.liveInboxTitle')}
      compact
      right={
        <Pressable
          accessibilityLabel={t('social.liveInboxReadAll')}
          disabled={isReadAllOff}
          className="min-h-[44px] justify-center active:opacity-70"
          onPress={() => void inbox.readAll()}
        >
          <Text
            bold
            className={isReadAllOff ? 'text-fg-muted' : 'text-brand-accent'}
            style={{ fontSize: 13, lineHeight: 18 }}
          >
            {t(readingAll ? 'social.liveInboxReadingAll' : 'social.liveInboxReadAll')}
          </Text>
        </Pressable>
      }
    />
  );
  if (inbox.unavailable) {
    return (
      <>
        {header}
        <ImScreenState message={t('social.liveInboxUnavailable')} onRetry={refresh} />
      </>
    );
  }
  // Without an error this stays falsy, and the empty list falls back to its own words. A failed
  // marking reads differently from a failed load.
  const errorText =
    error && t(error === 'read' ? 'social.liveInboxReadFailed' : 'social.liveInboxLoadFailed');
  // `extraData` makes the list draw its rows again when marking starts or ends, though `items` may
  // be the same array. The error line above the notices refreshes when pressed. In an empty list
  // the spinner gives way to the error, which then offers a retry. The footer exists only while
  // there is a next cursor, and the pull indicator stays hidden during the first load, which the
  // empty state already shows.
  return (
    <>
      {header}
      <FlashList
        data={items}
        extraData={isMarking}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <LiveNoticeRow
            notice={item}
            isBeingRead={readingId === item.id}
            disabled={isMarking}
            onPress={() => void open(item)}
          />
        )}
        ListHeaderComponent={
          errorText && items.length > 0 ? (
            <Pressable
              className="min-h-[44px] justify-center px-[16px] active:opacity-70"
              onPress={refresh}
            >
              <Text size="sm" role="alert" style={{ color: errorAccent }}>
                {errorText}
              </Text>
            </Pressable>
          ) : null
        }
        ListEmptyComponent={
          <View className="min-h-[280px] justify-center">
            <ImScreenState
              compact
              loading={!loaded && !error}
              message={errorText ?? t(loaded ? 'social.liveInboxEmpty' : 'common.loading')}
              onRetry={error ? refresh : undefined}
            />
          </View>
        }
        ListFooterComponent={
          nextCursor === null ? null : (
            <Pressable
              disabled={busy || isMarking}
              className="min-h-[52px] items-center justify-center active:opacity-70"
              onPress={() => void inbox.loadMore()}
            >
              {busy ? (
                <Spinner size="small" />
              ) : (
                <Text size="sm" className="font-semibold text-brand-accent">
                  {t('social.liveInboxLoadMore')}
                </Text>
              )}
            </Pressable>
          )
        }
        refreshControl={<RefreshControl refreshing={busy && loaded} onRefresh={refresh} />}
        contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
      />
    </>
  );
}
