/*
 * Draws one notice of the inbox as a pressable row with a bell, title and translated body. Whether
 * it has been read decides three things together: the bold title, the dot at the end and an extra
 * phrase in the accessibility label. The row keeps no state; opening is left to onPress.
 */
import '@/ui/i18n/messages/tabs';
import Bell from 'lucide-react-native/icons/bell';
import { StyleSheet, View } from 'react-native';
import type { NativeImBusinessNotificationInboxItem } from '@/im/session/nativeImState';
import { useT } from '@/ui/i18n/t';
import { translateBusinessNotificationBody } from '@/ui/i18n/translateSystemMessage';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ActivityNoticeRowProps {
  notice: NativeImBusinessNotificationInboxItem;
  onPress: () => void;
}

export function ActivityNoticeRow({ notice, onPress }: ActivityNoticeRowProps) {
  const t = useT();
  const { errorAccent, sheetBorder } = useBrandTokens();
  const { title, body, readAt } = notice;
  // Only undefined means unread; any other value, even 0, counts as read.
  const isUnread = readAt === undefined;
  // A list, so that the label gets a comma only when there is something to add: a read notice
  // titled Mei is announced as "Mei", an unread one as "Mei, " and the unread phrase.
  const unread = isUnread ? [t('social.contactsUnread', { count: 1 })] : [];
  return (
    <Pressable
      accessibilityLabel={[title, ...unread].join(', ')}
      className="min-h-[82px] flex-row items-center gap-[12px] px-[16px] py-[12px] active:opacity-70"
      onPress={onPress}
    >
      <View className="h-[42px] w-[42px] items-center justify-center rounded-[12px] bg-brand-action-surface">
        <Icon as={Bell} size={18} className="text-brand-accent" />
      </View>
      <View className="min-w-0 flex-1">
        <Text numberOfLines={2} bold={isUnread}>
          {title}
        </Text>
        <Text size="sm" numberOfLines={2} className="text-fg-secondary">
          {translateBusinessNotificationBody(body)}
        </Text>
      </View>
      {isUnread ? <View style={[styles.dot, { backgroundColor: errorAccent }]} /> : null}
      <View style={[styles.divider, { backgroundColor: sheetBorder }]} />
    </Pressable>
  );
}

/**
 * The divider starts at 70 to line up with the text: 16 of padding, 42 for the icon box and 12 of
 * gap. Those three are set as classes in the row, so a change there has to be carried over here.
 * Being absolute, the line takes no part in the row's flex layout.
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
