/*
 * Lays a dimmed layer with a card over the screen: moving logo, title, changing hint and dots. It
 * holds no state of its own; `visible` mounts or removes everything, and with that starts or stops
 * the timers and animations of the parts. Only the title reaches a screen reader, since the other
 * parts hide themselves.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import '@/ui/i18n/messages/txScan';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { RotatingHint } from './RotatingHint';
import { ScanDots } from './ScanDots';
import { ScanLogo } from './ScanLogo';

interface TxScanLoadingProps {
  visible: boolean;
  /**
   * Becomes part of the message keys: 'sign' reads browser.txScan.sign.title and
   * browser.txScan.sign.hints. A further type needs both messages, and its hints separated by line
   * breaks.
   */
  type: 'sign' | 'transaction';
}

/** Covers the screen while a request is checked for risks; only the caller can end it. */
export default function TxScanLoading({ visible, type }: TxScanLoadingProps) {
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  // Must stay below the hooks: React needs the same hooks in the same order whether or not the
  // overlay is visible.
  if (!visible) return null;
  return (
    <Layer name="dialog">
      <Animated.View
        entering={FadeIn}
        exiting={FadeOut}
        style={[styles.scrim, { backgroundColor: brand.overlayScrim }]}
      >
        <View
          accessibilityViewIsModal
          accessibilityLiveRegion="polite"
          style={[styles.card, { backgroundColor: brand.cancelSurface }]}
        >
          <ScanLogo />
          <Text
            accessibilityRole="header"
            className="text-center font-medium"
            style={[styles.title, { color: text.primary }]}
          >
            {t(`browser.txScan.${type}.title`)}
          </Text>
          <RotatingHint hints={t(`browser.txScan.${type}.hints`)} />
          <ScanDots />
        </View>
      </Animated.View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  scrim: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: {
    width: '80%',
    alignItems: 'center',
    gap: 12,
    borderRadius: 20,
    paddingTop: 36,
    paddingBottom: 24,
    paddingHorizontal: 20,
    boxShadow: '0px 8px 24px rgba(0,0,0,0.18)',
  },
  title: { fontSize: 14, lineHeight: 20, marginTop: 16 },
});
