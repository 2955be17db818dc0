/*
 * Draws one post as a card: author row, text, media, and a bar with like, comments and save. The
 * card holds no state; the counts and marks come from the post, and each press is handed to the
 * parent together with that post. The parent must then pass a changed post for the card to show
 * the result. AuthorRow and LongText are shared with the comment rows.
 */
import '@/ui/i18n/messages/socialPosts';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Heart from 'lucide-react-native/icons/heart';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { memo } from 'react';
import { View } from 'react-native';
import type { ImSocialPost } from '@/im/model/social/socialPost';
import type { SocialPostMark } from '@/im/session/social/toggleSocialPost';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { NativeImSocialMedia } from '../../chat-kit/NativeImSocialMedia';
import { AuthorRow } from './AuthorRow';
import { LongText } from './LongText';
import { styles } from './socialStyles';

interface NativeImSocialPostCardProps {
  post: ImSocialPost;
  currentSocialUid: string;
  /**
   * Shown in place of the icon on one's own post only; on another's post the button follows
   * reporting instead.
   */
  deleting: boolean;
  reporting: boolean;
  /** Nothing else can be done with it meanwhile. */
  busy?: boolean;
  onDelete: (post: ImSocialPost) => void;
  onReport: (post: ImSocialPost) => void;
  /**
   * Called with 'like' or 'favorite', for switching on as well as off; the receiver has to work
   * out the direction.
   */
  onToggle: (post: ImSocialPost, mark: SocialPostMark) => void;
  onComments: (post: ImSocialPost) => void;
}

const AVATAR = 34;

/**
 * memo compares the props one by one with Object.is. A new like count is therefore seen only if
 * post is a new object, not when the old one is altered in place.
 */
export const NativeImSocialPostCard = memo(function NativeImSocialPostCard(
  props: NativeImSocialPostCardProps,
) {
  // Blocks the three buttons of the bar. It is separate from deleting and reporting, so a parent
  // that leaves it out keeps the bar usable while the author button spins.
  const { post, busy = false } = props;
  const t = useT();
  const language = useLanguage();
  // Picks the label, the spinner flag and the callback of the author button together, so that
  // these can't disagree.
  const isOwn = post.authorSocialUid === props.currentSocialUid;
  // Each media address serves as a React key and must be unique, hence the Set: [a, b, a] draws a
  // and b, in the order of first appearance. The key on LongText closes an opened text when the
  // list reuses this card for another post.
  return (
    <View className="bg-brand-action-surface" style={styles.card}>
      <AuthorRow
        author={post}
        avatarSize={AVATAR}
        date={post.createdAt === null ? '' : new Date(post.createdAt).toLocaleDateString(language)}
        isOwn={isOwn}
        actionLabel={t(isOwn ? 'social.postDeleteTitle' : 'social.postReportTitle')}
        busy={isOwn ? props.deleting : props.reporting}
        onAction={() => (isOwn ? props.onDelete(post) : props.onReport(post))}
      />
      {post.content ? <LongText key={post.id} text={post.content} style={styles.content} /> : null}
      {[...new Set(post.mediaUrls)].map((url) => (
        <View key={url} style={styles.medium}>
          <NativeImSocialMedia uri={url} />
        </View>
      ))}
      <View className="flex-row justify-between border-t-hairline border-brand-safety-card-border">
        <PostAction
          icon={Heart}
          label={t('social.postLike')}
          count={post.likeCount}
          isOn={post.liked}
          busy={busy}
          onPress={() => props.onToggle(post, 'like')}
        />
        <PostAction
          icon={MessageCircle}
          label={t('social.comments')}
          count={post.commentCount}
          busy={busy}
          onPress={() => props.onComments(post)}
        />
        <PostAction
          icon={Bookmark}
          label={t('social.postSave')}
          count={post.favoriteCount}
          isOn={post.favorited}
          busy={busy}
          onPress={() => props.onToggle(post, 'favorite')}
        />
      </View>
    </View>
  );
});

interface PostActionProps {
  icon: IconGlyph;
  label: string;
  count: number;
  /** Left out for what can't be switched on. */
  isOn?: boolean;
  busy: boolean;
  onPress: () => void;
}

/**
 * Icon and count in one button. The count is added to the spoken label, as in "Like, 3", since the
 * label replaces the inner text for screen readers.
 */
function PostAction({ icon, label, count, isOn, busy, onPress }: PostActionProps) {
  const { accentHighlight } = useBrandTokens();
  const { secondary } = useTextTokens();
  // An undefined isOn falls to the secondary colour just as false does, but leaves the pressed
  // state unset, so the comments button isn't presented as a toggle.
  const color = isOn ? accentHighlight : secondary;
  return (
    <Pressable
      accessibilityLabel={`${label}, ${count}`}
      aria-pressed={isOn}
      accessibilityState={{ selected: isOn, disabled: busy }}
      disabled={busy}
      className="active:opacity-70 disabled:opacity-50"
      style={styles.action}
      onPress={onPress}
    >
      <Icon as={icon} size={17} color={color} />
      <Text size="sm" style={{ color }}>
        {count}
      </Text>
    </Pressable>
  );
}
