/*
 * Draws a small bordered label whose text and border share one accent colour, on the page's
 * background.
 */
import '@/ui/i18n/messages/liveStage';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { useLiveSelfSeatAccent } from './useLiveSelfSeatAccent';

/** "You", on the viewer's own seat. */
export function NativeImLiveSelfSeatTag({ compact = false }: { compact?: boolean }) {
  const t = useT();
  const color = useLiveSelfSeatAccent();
  const { pageBg } = useBrandTokens();
  // Compact makes only the type smaller, 8 points on a line of 11 instead of 9 on 13; border and
  // padding stay the same.
  return (
    <View style={[styles.tag, { borderColor: color, backgroundColor: pageBg }]}>
      <Text
        bold
        numberOfLines={1}
        style={{ color, fontSize: compact ? 8 : 9, lineHeight: compact ? 11 : 13 }}
      >
        {t('social.liveSeatSelf')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: { borderWidth: StyleSheet.hairlineWidth, borderRadius: 6, paddingHorizontal: 3 },
});
