import '@/ui/i18n/messages/securityNotice';
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';

const SIDE_GAP = 16;
/** Room for the header of any page; on home, also for the buttons beside the account's name. */
const HEADER_HEIGHT = 76;

/**
 * Tells over every page that something happened to the account which nobody has looked at. It covers what
 * lies below the header there, so whoever has pressed it sees it again only when there is more.
 */
export function SecurityNotice({ unreadCount }: { unreadCount: number | undefined }) {
  const t = useT();
  const { top } = useSafeAreaInsets();
  const [pressedAt, setPressedAt] = useState(0);
  if (unreadCount === undefined) return null;
  if (unreadCount < pressedAt) setPressedAt(unreadCount);
  if (unreadCount <= pressedAt) return null;
  const title = t('accountSecurity.events');
  const unread = t('accountSecurity.unread', { count: unreadCount });
  return (
    <View pointerEvents="box-none" style={[styles.place, { top: top + HEADER_HEIGHT + 8 }]}>
      <Pressable
        accessibilityLabel={title}
        accessibilityValue={{ text: unread }}
        className="min-h-[44px] max-w-[280px] justify-center rounded-[12px] border border-brand-safety-card-border bg-brand-cancel-surface px-[12px] py-[4px] active:opacity-80"
        onPress={() => {
          setPressedAt(unreadCount);
          router.navigate('/config/security-events');
        }}
      >
        <Text className="text-[12px] font-semibold text-fg-primary">{`${title} · ${unread}`}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: SIDE_GAP,
    right: SIDE_GAP,
    alignItems: 'flex-end',
  },
});
