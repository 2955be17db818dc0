/*
 * Puts the feed together: the composer and status messages as list header, the post cards below,
 * and over them the pill for new posts, the comments sheet and the confirmation dialog. Posts,
 * flags, error text and the id of the post with open comments share one state from
 * useNativeImSocialFeed; it is changed through feed.change and actions. Deleting and reporting
 * pass through usePostQuestions first. The list stays mounted while loading or empty, so the
 * composer can be used in either case.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/socialFeed';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useRef } from 'react';
import { RefreshControl, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImSocialPost } from '@/im/model/social/socialPost';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { SocialPostMark } from '@/im/session/social/toggleSocialPost';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { isNearEnd } from './isNearEnd';
import { NativeImSocialCommentsSheet } from './NativeImSocialCommentsSheet';
import { NativeImSocialComposer } from './NativeImSocialComposer';
import { NativeImSocialPostCard } from './NativeImSocialPostCard';
import { NewPostsPill } from './NewPostsPill';
import { SocialErrorRow } from './SocialErrorRow';
import { useCurrentSocialUid } from './useCurrentSocialUid';
import { useFollowing } from './useFollowing';
import { useNativeImSocialFeed } from './useNativeImSocialFeed';
import { usePostQuestions } from './usePostQuestions';

/**
 * Larger than in the comments, as cards are taller than comment rows; the next page is asked for
 * 240 units before the end.
 */
const NEAR_END = 240;

/** Everybody's posts, below the form for a new one. */
export function SocialFeed() {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const list = useRef<FlashListRef<ImSocialPost>>(null);
  const { state, feed, actions, load } = useNativeImSocialFeed();
  // Only one post at a time can be shown as being deleted and one as being reported, as each of
  // these is a single id.
  const { posts, loading, deletingId, reportingId } = state;
  const following = useFollowing();
  const currentSocialUid = useCurrentSocialUid();
  const { askToDelete, askToReport, confirmationDialog } = usePostQuestions();
  // An error of the messaging session as a whole, not of the feed's own requests.
  const sessionError = useNativeImSelector(({ error }) => error);

  // The feed's own error goes first. The session's error is turned into text only when state.error
  // is null or undefined; without either, the result is falsy and no error row is drawn.
  const error =
    state.error ?? (sessionError && messagingErrorText(sessionError, 'social.unableToLoad'));
  // Shared by the composer and the comments sheet, so an error of either replaces the one shown in
  // the header.
  const setError = (text: string) => feed.change({ error: text });
  // One function each for all rows: a row is drawn anew for another post only.
  const toggle = (post: ImSocialPost, mark: SocialPostMark) => void actions.toggle(post, mark);
  // The question gets a function, not a running request: actions.remove starts only when that
  // function is called. It holds on to the post that was pressed, even if the list changes while
  // the dialog is open.
  const remove = (post: ImSocialPost) => askToDelete(() => actions.remove(post));
  const report = (post: ImSocialPost) => askToReport(() => actions.report(post));
  // Opening is a state change only. The sheet sees a post id that isn't null, and its onClose sets
  // the id back to null.
  const openComments = ({ id }: ImSocialPost) => feed.change({ openPostId: id });
  // Scrolls up first, since the new posts will stand at the top and a reader far down would not
  // see them arrive. At that moment the list may not be mounted, hence the optional call.
  const showNew = () => {
    list.current?.scrollToOffset({ offset: 0, animated: true });
    // The same call as pulling down the list makes; the retry row calls load without the flag.
    load(true);
  };
  // The sheet's callbacks move the count on the card by 1 or -1, so the feed need not be loaded
  // again after a comment. The bottom padding follows the floating tab bar, which would otherwise
  // cover the last card.
  return (
    <View className="min-h-0 flex-1">
      <FlashList
        ref={list}
        data={posts}
        extraData={[currentSocialUid, deletingId, reportingId]}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => (
          <View className="pb-[12px]">
            <NativeImSocialPostCard
              post={item}
              currentSocialUid={currentSocialUid}
              deleting={item.id === deletingId}
              reporting={item.id === reportingId}
              onToggle={toggle}
              onDelete={remove}
              onReport={report}
              onComments={openComments}
            />
          </View>
        )}
        ListHeaderComponent={
          <View className="gap-[12px] pb-[12px]">
            <NativeImSocialComposer
              following={following}
              onPublished={actions.showPublished}
              onError={setError}
            />
            {error ? <SocialErrorRow error={error} onRetry={() => load()} /> : null}
            {loading ? <ImScreenState compact loading message={t('social.feedLoading')} /> : null}
            {!loading && posts.length === 0 ? (
              <ImScreenState compact message={t('social.feedEmpty')} />
            ) : null}
          </View>
        }
        ListFooterComponent={state.loadingMore ? <Spinner size="small" /> : null}
        refreshControl={
          <RefreshControl refreshing={state.refreshing} onRefresh={() => load(true)} />
        }
        keyboardShouldPersistTaps="handled"
        // Else one's own new post would come in above what is seen.
        maintainVisibleContentPosition={{ disabled: true }}
        scrollEventThrottle={200}
        onScroll={({ nativeEvent }) => {
          // Called for each reported scroll position near the end, so loadMore has to bear being
          // called while a page is already on its way.
          if (isNearEnd(nativeEvent, NEAR_END)) void feed.loadMore();
        }}
        contentContainerStyle={{
          padding: 14,
          paddingBottom: getFloatingTabBarContentInset(bottom),
        }}
      />
      {state.hasNewPosts ? <NewPostsPill onPress={showNew} /> : null}
      <NativeImSocialCommentsSheet
        postId={state.openPostId}
        currentSocialUid={currentSocialUid}
        following={following}
        onClose={() => feed.change({ openPostId: null })}
        onCommentCreated={(postId) => actions.changeCommentCount(postId, 1)}
        onCommentDeleted={(postId) => actions.changeCommentCount(postId, -1)}
        onError={setError}
      />
      {confirmationDialog}
    </View>
  );
}
