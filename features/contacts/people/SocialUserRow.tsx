/*
 * Draws one person in a list of followers or followed people. The row keeps no state of its own:
 * what it shows and allows is worked out from the person record at each render. Following and the
 * menu go up to the parent through callbacks, while the profile and the private chat are opened
 * here through the router. FollowControl takes label, tone and pressability from followControlOf
 * and turns the tone into a theme colour.
 */
import '@/ui/i18n/messages/contactLists';
import '@/ui/i18n/messages/messageSearch';
import '@/ui/i18n/messages/relationships';
import '@/ui/i18n/messages/socialUsers';
import { router } from 'expo-router';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { getImPublicUid } from '@/im/model/imQrCode';
import type { ImRecord } from '@/im/requests/answers';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';
import { type FollowTone, followControlOf } from './followControl';
import type { SocialUsersMode } from './SocialUsers';

interface SocialUserRowProps {
  person: ImRecord;
  name: string;
  mode: SocialUsersMode;
  /** When they followed the user, if that is to be told. */
  followedAt?: string;
  isLive: boolean;
  /**
   * Null becomes undefined on its way to ImAvatar, while false passes unchanged, since ?? replaces
   * only null and undefined.
   */
  online: boolean | null;
  /** A change for them is being sent. */
  busy: boolean;
  onFollow: (person: ImRecord, name: string) => void;
  onMore: (person: ImRecord) => void;
}

/**
 * Memo compares props shallowly, so a redraw is spared only while the parent passes the same
 * record and the same callbacks. Since onFollow and onMore are given the person, one function can
 * serve all rows.
 */
export const SocialUserRow = memo(function SocialUserRow(props: SocialUserRowProps) {
  const { person, name, mode, followedAt, busy } = props;
  const t = useT();
  const { sheetBorder } = useBrandTokens();
  const userId = recordText(person, 'userId');
  const isReachable = person.following === true || person.follower === true;
  // Chat needs an id, no block and a follow in at least one direction. Somebody with follower true
  // and following false gets the button; with blocked true as well it goes away. Comparing with
  // true makes a missing field count as no.
  const canChat = userId !== '' && person.blocked !== true && isReachable;
  return (
    <View className="min-h-[76px] flex-row items-center gap-[10px] px-[16px] py-[12px]">
      <Pressable
        accessibilityLabel={t('social.contactsUpgradeViewProfile', { name })}
        disabled={userId === ''}
        onPress={() => router.push({ pathname: '/im/social/user/[userId]', params: { userId } })}
      >
        <ImAvatar
          userId={userId}
          name={name}
          uri={recordText(person, 'portraitUri')}
          fallbackAddress={recordText(person, 'address')}
          frameKey={recordText(person, 'selectedAvatarFrame')}
          size={40}
          isLive={props.isLive}
          online={props.online ?? undefined}
        />
      </Pressable>
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={1} className="text-fg-muted" style={styles.detail}>
          {getImPublicUid(person)}
        </Text>
        {followedAt === undefined ? null : (
          <Text numberOfLines={2} className="text-fg-muted" style={styles.detail}>
            {t('social.contactsFollowedYou', { time: followedAt }).trim()}
          </Text>
        )}
      </View>
      <FollowControl
        person={person}
        mode={mode}
        busy={busy}
        onPress={() => props.onFollow(person, name)}
      />
      {canChat ? (
        <Pressable
          accessibilityLabel={t('social.messageUser', { name })}
          accessibilityHint={t('social.openPrivateChat')}
          className="h-[44px] w-[36px] items-center justify-center active:opacity-70"
          onPress={() => router.push({ pathname: '/im/private/[userId]', params: { userId } })}
        >
          <Icon as={MessageCircle} size={20} className="text-fg-secondary" />
        </Pressable>
      ) : null}
      <Pressable
        accessibilityLabel={t('social.moreUserActions', { name })}
        className="h-[44px] w-[28px] items-center justify-center active:opacity-70"
        onPress={() => props.onMore(person)}
      >
        <Icon as={Ellipsis} size={18} className="text-fg-muted" />
      </Pressable>
      <View style={[styles.divider, { backgroundColor: sheetBorder }]} />
    </View>
  );
});

interface FollowControlProps {
  person: ImRecord;
  mode: SocialUsersMode;
  busy: boolean;
  onPress: () => void;
}

function FollowControl({ person, mode, busy, onPress }: FollowControlProps) {
  const t = useT();
  const color = useToneColors();
  // In following mode a person with following true and friend false gives null, so nothing is
  // drawn; in followers mode the same person gets a button.
  const control = followControlOf(person, mode);
  if (!control) return null;
  const label = t(control.labelKey);
  const text = (
    <Text
      size="sm"
      numberOfLines={2}
      className="text-center font-semibold"
      style={{ color: color[control.tone] }}
    >
      {label}
    </Text>
  );
  if (!control.isButton) return text;
  // For somebody already followed the visible label names the relationship, so the spoken label
  // names the unfollowing that a press leads to.
  return (
    <Pressable
      accessibilityLabel={person.following === true ? t('social.confirmUnfollow') : label}
      disabled={busy}
      className="min-h-[44px] min-w-[56px] max-w-[80px] items-center justify-center active:opacity-70"
      style={{ opacity: busy ? 0.45 : 1 }}
      onPress={onPress}
    >
      {text}
    </Pressable>
  );
}

/**
 * The Record type makes the compiler demand a colour for each FollowTone, so a new tone must be
 * added here too.
 */
function useToneColors(): Record<FollowTone, string> {
  const { warningText, safetyAccent, accentHighlight } = useBrandTokens();
  const { secondary } = useTextTokens();
  return { warning: warningText, safe: safetyAccent, plain: secondary, accent: accentHighlight };
}

/**
 * The divider is absolute and so takes no width or gap in the row. Its left of 68 lies close to
 * where the name starts: 16 padding, 40 avatar and 10 gap make 66.
 */
const styles = StyleSheet.create({
  name: { fontSize: 13, lineHeight: 19 },
  detail: { fontSize: 10, lineHeight: 15 },
  divider: {
    position: 'absolute',
    left: 68,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
  },
});
