/*
 * Shows a single post with the same card and comments sheet as the feed, but from a store of its
 * own made by createSocialPost. The store holds the post, its loading and error flags and the list
 * of followed accounts; only whether the comments are open is kept in the component. Loading
 * starts on mount, and the followed accounts are fetched when the comments are first asked for and
 * at each later opening.
 */
import '@/ui/i18n/messages/socialPosts';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { createSocialPost } from '@/im/session/social/socialPost';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { NativeImSocialCommentsSheet } from './NativeImSocialCommentsSheet';
import { NativeImSocialPostCard } from './NativeImSocialPostCard';
import { SocialErrorRow } from './SocialErrorRow';
import { styles } from './socialStyles';
import { useCurrentSocialUid } from './useCurrentSocialUid';
import { usePostQuestions } from './usePostQuestions';

/** One post with its comments, from each coming to the front until the next leaving. */
export function SocialPostPage({ postId }: { postId: number }) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const currentSocialUid = useCurrentSocialUid();
  const { askToDelete, askToReport, confirmationDialog } = usePostQuestions();
  // Bound to the post id, so work begun for one post is kept apart from that for another.
  const isCurrent = useNativeImOperationScope(`social-post:${postId}`);
  const page = useScopedObject(isCurrent, () => createSocialPost(postId, isCurrent));
  const state = useSyncExternalStore(page.subscribe, page.getSnapshot);
  // One busy flag stands for everything done to the post, so it is passed to the card three times:
  // the author button spins and the bar is blocked, whichever action runs.
  const { post, following, loading, busy, unavailable, error } = state;
  const [areCommentsOpen, setCommentsOpen] = useState(false);
  // Without a post there is nothing to comment on. Clearing the flag, rather than merely hiding
  // the sheet, keeps it from opening by itself when a post is loaded again later.
  if (areCommentsOpen && !post) setCommentsOpen(false);
  // Loads again whenever a new store replaces the old one, as that one starts without this page's
  // data.
  useEffect(() => void page.load(), [page]);

  const openComments = () => {
    setCommentsOpen(true);
    // Not awaited: the sheet opens at once, and the mention chips appear when the accounts arrive.
    void page.loadFollowing();
  };
  // The store knows its one post, so the card's callbacks drop the post they are given and pass on
  // the mark alone. The sheet also gets page.scope, which ties its requests to this page.
  return (
    <>
      <ScrollView
        contentContainerStyle={[
          styles.page,
          { paddingBottom: getFloatingTabBarContentInset(bottom) },
        ]}
      >
        {loading ? <Spinner size="small" /> : null}
        {unavailable ? <ImScreenState compact message={t('social.postUnavailable')} /> : null}
        {error ? <SocialErrorRow error={error} onRetry={() => void page.load()} /> : null}
        {post ? (
          <NativeImSocialPostCard
            post={post}
            currentSocialUid={currentSocialUid}
            deleting={busy}
            reporting={busy}
            busy={busy}
            onToggle={(_post, mark) => void page.toggle(mark)}
            onDelete={() => askToDelete(page.remove)}
            onReport={() => askToReport(page.report)}
            onComments={openComments}
          />
        ) : null}
      </ScrollView>
      <NativeImSocialCommentsSheet
        postId={areCommentsOpen && post ? post.id : null}
        scope={page.scope}
        currentSocialUid={currentSocialUid}
        following={following}
        onClose={() => setCommentsOpen(false)}
        onCommentCreated={() => page.changeCommentCount(1)}
        onCommentDeleted={() => page.changeCommentCount(-1)}
        onError={page.setError}
      />
      {confirmationDialog}
    </>
  );
}
