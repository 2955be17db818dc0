/*
 * Draws one notice of the live inbox: who went on air, the title, the time, and whether it is
 * still unread. The host's profile is read from the session store by the notice's creator, so the
 * row can improve its name and picture when that profile arrives. Pressing and marking are left to
 * the page.
 */
import '@/ui/i18n/messages/liveInbox';
import '@/ui/i18n/messages/messagingHome';
import { StyleSheet, View } from 'react-native';
import type { ImLiveNotice } from '@/im/requests/liveInbox';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';
import { useNativeImTimeFormatter } from '../../messaging-kit/useNativeImTimeFormatter';
import { hostNameOf } from './hostNameOf';

interface LiveNoticeRowProps {
  notice: ImLiveNotice;
  /**
   * Puts a spinner where the unread dot would be.
   */
  isBeingRead: boolean;
  /**
   * Set for all rows at once while the page is marking, not just for the one being read.
   */
  disabled: boolean;
  onPress: () => void;
}

export function LiveNoticeRow({ notice, isBeingRead, disabled, onPress }: LiveNoticeRowProps) {
  const t = useT();
  const formatter = useNativeImTimeFormatter();
  const { errorAccent, sheetBorder } = useBrandTokens();
  // Selects this one host's profile, which may be undefined; the name and picture below have to
  // cope with that.
  const profile = useNativeImSelector(({ profiles }) => profiles.get(notice.creatorUserId));
  const name = hostNameOf(profile) || t('social.liveInboxHostFallback');
  // A title made of spaces counts as missing and gives way to the general one.
  const title = notice.name.trim() || t('social.liveInboxTitle');
  const summary = t('social.liveInboxSummary', { name });
  const isUnread = notice.readAt === null;
  // An array, so that a notice already read adds neither a word nor a stray comma to the label.
  const unread = isUnread ? [t('social.liveInboxUnread', { count: 1 })] : [];
  return (
    <Pressable
      accessibilityLabel={[title, summary, ...unread].join(', ')}
      disabled={disabled}
      className="min-h-[88px] flex-row items-center gap-[12px] px-[16px] py-[12px] active:opacity-70"
      onPress={onPress}
    >
      <ImAvatar
        userId={notice.creatorUserId}
        name={name}
        uri={recordText(profile, 'portraitUri')}
        fallbackAddress={recordText(profile, 'address')}
        size={42}
      />
      <View className="min-w-0 flex-1">
        <Text numberOfLines={2} className={cn(isUnread && 'font-bold')}>
          {title}
        </Text>
        <Text size="sm" numberOfLines={1} className="text-fg-secondary">
          {summary}
        </Text>
        <Text size="sm" className="text-fg-muted">
          {formatter.exact(Date.parse(notice.time))}
        </Text>
      </View>
      {isBeingRead ? (
        <Spinner size="small" />
      ) : isUnread ? (
        <View style={[styles.dot, { backgroundColor: errorAccent }]} />
      ) : null}
      <View style={[styles.divider, { backgroundColor: sheetBorder }]} />
    </Pressable>
  );
}

/**
 * The divider begins where the text does: 16 of padding, 42 of avatar and 12 of gap make 70. The
 * dot's radius of 4 is more than half of its 7, so it is round.
 */
const styles = StyleSheet.create({
  dot: { width: 7, height: 7, borderRadius: 4 },
  divider: {
    position: 'absolute',
    left: 70,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
  },
});
