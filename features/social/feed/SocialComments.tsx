/*
 * Lists the comments of one post above a field for writing a new one. Comments, draft and running
 * requests live in a store made by createSocialComments; this component subscribes to it, loads it
 * once mounted, and turns presses and scrolling into calls on it. Deleting and reporting first go
 * through the ask dialog of the owner. The store reports created and deleted comments back, which
 * lets the owner adjust the count on the post.
 */
import '@/ui/i18n/messages/messageActions';
import '@/ui/i18n/messages/socialComments';
import '@/ui/i18n/messages/socialPosts';
import { FlashList } from '@shopify/flash-list';
import Send from 'lucide-react-native/icons/send';
import { useEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import type { ImMentionTarget } from '@/im/model/social/mentionTarget';
import type { ImSocialComment } from '@/im/model/social/socialPost';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { createSocialComments } from '@/im/session/social/socialComments';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useAppToast } from '@/ui/toast/useAppToast';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { AuthorRow } from './AuthorRow';
import { isNearEnd } from './isNearEnd';
import { LongText } from './LongText';
import { MentionChips } from './MentionChips';
import { styles } from './socialStyles';

interface SocialCommentsProps {
  postId: number;
  /**
   * Handed on to the store; the feed leaves it out, the page of a single post passes its own.
   */
  scope?: ImRequestScope;
  currentSocialUid: string;
  following: readonly ImMentionTarget[];
  onCommentCreated: (postId: number) => void;
  onCommentDeleted: (postId: number) => void;
  onError: (text: string) => void;
  /** Of the page below: nothing in a sheet knows whether the page is in front. */
  ask: ReturnType<typeof useNativeImConfirmation>['showNativeImConfirmation'];
}

/**
 * How close to the end, in layout units, scrolling must come before more comments are asked for.
 */
const NEAR_END = 120;
const AVATAR = 30;

export function SocialComments(props: SocialCommentsProps) {
  const { postId, scope, following, onCommentCreated, onCommentDeleted, onError, ask } = props;
  const t = useT();
  const toast = useAppToast();
  // The post id is part of the name, so the comments of two posts never share an operation scope.
  const isCurrent = useNativeImOperationScope(`social-comments:${postId}`);
  const list = useScopedObject(isCurrent, () =>
    createSocialComments(postId, {
      isCurrent,
      scope,
      // The store's callbacks carry no post id that is used here; the id is added for the owner,
      // which may show many posts.
      onCreated: () => onCommentCreated(postId),
      onDeleted: () => onCommentDeleted(postId),
      onError: (message) => {
        // The sheet covers the line in which its owner shows errors.
        toast.show({ message, action: 'error' });
        // The owner still gets the message, so it can go on showing it after the sheet is closed.
        onError(message);
      },
    }),
  );
  // A new snapshot draws the list and the field again. pendingIds is a set of comment ids, so
  // several comments can be under way at once, each with its own spinner.
  const state = useSyncExternalStore(list.subscribe, list.getSnapshot);
  const { comments, draft, mentioned, loading, loadingMore, busy, pendingIds } = state;
  // Runs after the first render and again only if another store takes the place of this one. void
  // keeps the effect from returning the result of load, which React would take for a cleanup
  // function.
  useEffect(() => void list.load(), [list]);

  // Nothing is deleted until the dialog is confirmed. Its success needs no toast, unlike that of a
  // report.
  const askToDelete = (comment: ImSocialComment) =>
    ask({
      title: t('social.commentDeleteTitle'),
      message: t('social.commentDeleteConfirm'),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.commentConfirmDelete'),
      onConfirm: () => void list.remove(comment),
    });
  const report = async (comment: ImSocialComment) => {
    // A falsy result ends here without the thanks; a failure reaches the user through onError, if
    // the store calls it.
    if (!(await list.report(comment))) return;
    toast.show({
      title: t('social.reportSubmittedTitle'),
      message: t('social.reportSubmitted'),
      action: 'success',
    });
  };
  // destructive is switched off for a report, because the dialog's confirm button is not about
  // losing anything.
  const askToReport = (comment: ImSocialComment) =>
    ask({
      title: t('social.commentReportTitle'),
      message: t('social.commentReportConfirm'),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.reportConfirmSubmit'),
      destructive: false,
      onConfirm: () => void report(comment),
    });
  // The list is replaced by a spinner during the first load only; later pages use loadingMore and
  // a spinner in the footer, which keeps the scroll position. The list takes the free height, so
  // that chips and field stay at the bottom.
  return (
    <>
      <View className="min-h-0 flex-1">
        {loading ? (
          <Spinner size="small" />
        ) : (
          <FlashList
            data={comments}
            extraData={[pendingIds, props.currentSocialUid]}
            keyExtractor={({ id }) => id}
            renderItem={({ item }) => {
              // Depends on currentSocialUid, which is not part of the item; extraData names it, so
              // that rows are drawn anew when the uid changes.
              const isOwn = item.authorSocialUid === props.currentSocialUid;
              return (
                <CommentRow
                  comment={item}
                  isOwn={isOwn}
                  busy={pendingIds.has(item.id)}
                  onAction={isOwn ? askToDelete : askToReport}
                />
              );
            }}
            ListEmptyComponent={
              <Text className="py-[24px] text-center text-fg-muted">
                {t('social.commentsEmpty')}
              </Text>
            }
            ListFooterComponent={loadingMore ? <Spinner size="small" /> : null}
            keyboardShouldPersistTaps="handled"
            maintainVisibleContentPosition={{ disabled: true }}
            scrollEventThrottle={200}
            onScroll={({ nativeEvent }) => {
              // Scrolling reports many times near the end, at most about every 200 ms, so loadMore
              // is called repeatedly and has to cope with that.
              if (isNearEnd(nativeEvent, NEAR_END)) void list.loadMore();
            }}
          />
        )}
      </View>
      <MentionChips following={following} mentioned={mentioned} onToggle={list.toggleMention} />
      <CommentField
        text={draft}
        busy={busy}
        disabled={loading}
        onWrite={list.write}
        onSend={() => void list.submit()}
      />
    </>
  );
}

interface CommentRowProps {
  comment: ImSocialComment;
  isOwn: boolean;
  /** It is being deleted or reported. */
  busy: boolean;
  onAction: (comment: ImSocialComment) => void;
}

/**
 * One comment: its author row without a date, and its text below. onAction already fits isOwn when
 * it arrives, and only the comment is added to it here.
 */
function CommentRow({ comment, isOwn, busy, onAction }: CommentRowProps) {
  const t = useT();
  // FlashList reuses a row for another comment, and state inside it would survive. The key on
  // LongText gives each comment a fresh one, so a text opened in one row doesn't leave the next
  // one open.
  return (
    <View className="gap-[6px] py-[8px]">
      <AuthorRow
        author={comment}
        avatarSize={AVATAR}
        isOwn={isOwn}
        actionLabel={t(isOwn ? 'social.commentDeleteTitle' : 'social.commentReportTitle')}
        busy={busy}
        onAction={() => onAction(comment)}
      />
      <LongText key={comment.id} text={comment.content} style={styles.comment} />
    </View>
  );
}

interface CommentFieldProps {
  text: string;
  /** A comment is being sent. */
  busy: boolean;
  /**
   * True during the first load. It blocks sending but not writing, so a draft can be started at
   * once.
   */
  disabled: boolean;
  onWrite: (text: string) => void;
  onSend: () => void;
}

/**
 * The text is held by the store and comes back through props with each change, so nothing typed is
 * lost when this field is drawn anew.
 */
function CommentField({ text, busy, disabled, onWrite, onSend }: CommentFieldProps) {
  const t = useT();
  // Blank text can't be sent: "  " trims to '' and keeps the button off, while " hi " passes and
  // goes on untrimmed by this check. Being busy blocks a second press from sending the same
  // comment twice.
  const isSendable = !busy && !disabled && text.trim() !== '';
  return (
    <View className="flex-row items-center gap-[8px] border-t-hairline border-brand-safety-card-border pt-[8px]">
      <Input className="min-h-[44px] min-w-0 flex-1">
        <InputField
          accessibilityLabel={t('social.feedCommentHint')}
          placeholder={t('social.feedCommentHint')}
          value={text}
          onChangeText={onWrite}
          style={{ fontSize: 14 }}
        />
      </Input>
      <Pressable
        accessibilityLabel={t('social.feedCommentAction')}
        accessibilityState={{ busy, disabled: !isSendable }}
        disabled={!isSendable}
        className="min-h-[44px] min-w-[44px] items-center justify-center active:opacity-70 disabled:opacity-50"
        onPress={onSend}
      >
        {busy ? (
          <Spinner size="small" />
        ) : (
          <Icon as={Send} size={20} className="text-brand-accent" />
        )}
      </Pressable>
    </View>
  );
}
