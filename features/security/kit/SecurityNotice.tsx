import '@/ui/i18n/messages/securityNotice';
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';

const SIDE_GAP = 16;
const BACK_BUTTON_WIDTH = 44;

/**
 * Tells over every page that something happened to the account which nobody has looked at. It covers what
 * lies at the top right there, so whoever has pressed it sees it again only when there is more.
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
    <View pointerEvents="box-none" style={[styles.place, { top: top + 8 }]}>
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
    // On narrow phones it would lie over the header's back button.
    left: SIDE_GAP + BACK_BUTTON_WIDTH,
    right: SIDE_GAP,
    alignItems: 'flex-end',
  },
});
