/*
 * Draws the head line of a post or comment: avatar, name over uid, an optional date, and one small
 * button at the end. Everything comes in through props and nothing is kept here. The button calls
 * onAction for both of its uses, so the caller must choose the deed that fits isOwn; here that
 * flag only picks the icon. While busy, a spinner takes the icon's place and presses are ignored.
 */
import Flag from 'lucide-react-native/icons/flag';
import Trash from 'lucide-react-native/icons/trash-2';
import { View } from 'react-native';
import type { ImSocialAuthor } from '@/im/model/social/socialPost';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { styles } from './socialStyles';

interface AuthorRowProps {
  author: ImSocialAuthor;
  avatarSize: number;
  /**
   * Ready to show, as it is not formatted here. Left out or empty, no date element is drawn:
   * comments pass none, and a post without a creation time passes ''.
   */
  date?: string;
  /** Authors delete what they wrote, everybody else reports it. */
  isOwn: boolean;
  /**
   * Read out by screen readers, since the button shows an icon and no text.
   */
  actionLabel: string;
  /** The action is under way. */
  busy: boolean;
  onAction: () => void;
}

/** Who wrote a post or a comment, and the one thing that may be done against it. */
export function AuthorRow(props: AuthorRowProps) {
  const { author, avatarSize, date, isOwn, busy } = props;
  const { authorSocialUid, authorName, authorPortraitUri, selectedAvatarFrame } = author;
  const { errorAccent } = useBrandTokens();
  return (
    <View className="flex-row items-center gap-[10px]">
      <ImAvatar
        size={avatarSize}
        name={authorName}
        uri={authorPortraitUri}
        frameKey={selectedAvatarFrame}
      />
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1} style={styles.name}>
          {authorName}
        </Text>
        <Text numberOfLines={1} className="text-fg-muted" style={styles.uid}>
          {authorSocialUid}
        </Text>
      </View>
      {date ? (
        <Text className="text-fg-muted" style={styles.date}>
          {date}
        </Text>
      ) : null}
      <Pressable
        accessibilityLabel={props.actionLabel}
        accessibilityState={{ busy, disabled: busy }}
        disabled={busy}
        hitSlop={6}
        className="active:opacity-70"
        style={styles.smallButton}
        onPress={props.onAction}
      >
        {busy ? (
          <Spinner size="small" />
        ) : isOwn ? (
          <Icon as={Trash} size={16} color={errorAccent} />
        ) : (
          <Icon as={Flag} size={16} className="text-fg-muted" />
        )}
      </Pressable>
    </View>
  );
}
