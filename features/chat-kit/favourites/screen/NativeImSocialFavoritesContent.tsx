/*
 * Shows the favourites of the service on one scrolling page: the folder card, then saved posts,
 * then kept items. A FavoriteDirectory holds the lists, the filter and the draft, and the page
 * draws itself from its state. Filtering happens here on what is already loaded, without a new
 * request. Two hooks built on the same directory supply the delete questions and the sending, so
 * their work shows in this state as well.
 */
import '@/ui/i18n/messages/favoriteFolders';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/messagingFavorites';
import { useEffect, useSyncExternalStore } from 'react';
import { type NativeScrollEvent, RefreshControl, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImScreenState } from '../../../messaging-kit/ImScreenState';
import { FavoriteDirectory, filterItems } from './FavoriteDirectory';
import { FavoriteItemCard } from './FavoriteItemCard';
import { FolderCard } from './FolderCard';
import { NativeImSocialFavoriteCard } from './NativeImSocialFavoriteCard';
import { NoFavorites } from './NoFavorites';
import { useNativeImFavoriteDirectoryActions } from './useNativeImFavoriteDirectoryActions';
import { useNativeImFavoriteForwarding } from './useNativeImFavoriteForwarding';

/**
 * How far from the end of the content, in layout units, the next page is asked for, so it can
 * arrive before the user gets there.
 */
const NEAR_END = 240;

/** The favourites that the service keeps: to be sorted into folders, and sent to friends. */
export function NativeImSocialFavoritesContent() {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { errorAccent, primaryBorder } = useBrandTokens();
  const isCurrent = useNativeImOperationScope('social-favorites');
  // The directory receives the same check that is passed beside it, so its answers count only as
  // long as that check holds.
  const directory = useScopedObject(isCurrent, () => new FavoriteDirectory(isCurrent));
  const state = useSyncExternalStore(directory.subscribe, directory.getState);
  const { folders, friends, filter, loading, error } = state;
  const actions = useNativeImFavoriteDirectoryActions(directory);
  const { sendItem, sendPost } = useNativeImFavoriteForwarding(directory);
  // Runs again when another directory is handed out, since a new one starts out empty. The void
  // matters: without it the arrow function would return the promise, and React expects a cleanup
  // function or nothing.
  useEffect(() => void directory.load(), [directory]);

  // Kept apart from state.items, because the folder card needs the full list for its counts.
  const items = filterItems(state.items, filter);
  // Not while loading, when empty lists only mean that no answer has come yet.
  const isEmpty = !loading && items.length === 0 && state.posts.length === 0;
  // Shared by every card: while one item is being worked on, busyId is set and sending is blocked
  // on all of them.
  const sending = { friends, disabled: state.busyId !== null };
  // Posts have no folder, so they appear only under 'all', while items follow the chosen filter.
  // The error line is itself the button for another load. The dialog for deletions is drawn last
  // and serves both the folder card and the items.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{
        gap: 12,
        padding: 14,
        paddingBottom: getFloatingTabBarContentInset(bottom),
      }}
      scrollEventThrottle={200}
      onScroll={({ nativeEvent }) => {
        // Fires many times near the end; loadMore itself turns away calls while a page is loading
        // or nothing is left.
        if (isNearEnd(nativeEvent)) void directory.loadMore();
      }}
      refreshControl={
        <RefreshControl
          colors={[primaryBorder]}
          refreshing={state.refreshing}
          onRefresh={() => void directory.load(true)}
        />
      }
    >
      <FolderCard
        folders={folders}
        items={state.items}
        filter={filter}
        draft={state.draft}
        onFilter={directory.setFilter}
        onDraft={directory.setDraft}
        onCreate={() => void directory.createFolder()}
        onDelete={actions.removeFolder}
      />
      {error ? (
        <Pressable className="min-h-[44px] justify-center" onPress={() => void directory.load()}>
          <Text role="alert" style={{ fontSize: 12, color: errorAccent }}>
            {`${error} · ${t('social.retry')}`}
          </Text>
        </Pressable>
      ) : null}
      {loading ? <ImScreenState compact loading message={t('social.favoriteLoading')} /> : null}
      {isEmpty ? <NoFavorites message={t('social.favoriteEmpty')} /> : null}
      {filter === 'all'
        ? state.posts.map((post) => (
            <NativeImSocialFavoriteCard
              key={post.id}
              title={t('social.feed')}
              content={post.content}
              mediaUrls={post.mediaUrls}
              {...sending}
              onSend={(friend) => void sendPost(post, friend)}
            />
          ))
        : null}
      {items.map((item) => (
        <FavoriteItemCard
          key={item.id}
          item={item}
          folders={folders}
          {...sending}
          onMove={(folderId) => void directory.moveItem(item, folderId)}
          onDelete={() => actions.removeItem(item)}
          onSend={(friend) => void sendItem(item, friend)}
        />
      ))}
      {state.loadingMore ? <Spinner size="small" /> : null}
      {actions.confirmationDialog}
    </ScrollView>
  );
}

function isNearEnd({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent): boolean {
  // With a view 800 high and content 2000 high, the limit is 1760, so this holds from an offset of
  // 960 on. Content shorter than the view meets it at offset 0.
  return layoutMeasurement.height + contentOffset.y >= contentSize.height - NEAR_END;
}
