import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { FadingView } from '@/ui/toolkit/Appearing';
import { Icon } from '@/ui/toolkit/Icon';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { Pressable } from '@/ui/toolkit/Pressable';

interface MediaScreenProps {
  title: string;
  onClose: () => void;
  /** Beneath the picture or film, and no wider than this. */
  footer: ReactNode;
  footerWidth: number;
  children: ReactNode;
}

/** One picture or film over everything else. */
export function MediaScreen(props: MediaScreenProps) {
  const { title, onClose, footer, footerWidth, children } = props;
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  const { top, right, bottom, left } = useSafeAreaInsets();
  const insets = { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left };
  return (
    <Layer name="dialog" onDismiss={onClose}>
      <FadingView
        accessibilityViewIsModal
        role="dialog"
        style={[styles.screen, insets, { backgroundColor: brand.pageBg }]}
      >
        <View style={styles.header}>
          <Text
            accessibilityRole="header"
            numberOfLines={1}
            className="font-semibold"
            style={styles.title}
          >
            {title}
          </Text>
          <Pressable accessibilityLabel={t('social.close')} onPress={onClose} style={styles.close}>
            <Icon as={X} size={22} color={text.primary} />
          </Pressable>
        </View>
        <View style={styles.stage}>{children}</View>
        <View style={[styles.footer, { maxWidth: footerWidth }]}>{footer}</View>
      </FadingView>
    </Layer>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 16,
    paddingRight: 6,
  },
  title: { flex: 1, fontSize: 15, lineHeight: 22 },
  close: {
    width: MIN_TOUCH_TARGET_SIZE,
    height: MIN_TOUCH_TARGET_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  stage: { flex: 1, overflow: 'hidden' },
  footer: { width: '100%', alignSelf: 'center', gap: 8, padding: 16 },
});
