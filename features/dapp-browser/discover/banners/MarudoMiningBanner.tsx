/*
 * Draws the banner as a gradient card with a planet and a column of text: wordmark, title,
 * subtitle and something that looks like a button. The texts come from the banner and the colours
 * from one shared palette. Nothing in here handles a press, so the whole card acts as one target.
 */
import { LinearGradient } from 'expo-linear-gradient';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import type { DiscoverBanner } from '../discoverFeed';
import { MarudoPlanet } from './MarudoPlanet';
import { marudoMiningBannerColors as colors } from './marudoMiningBannerColors';

/** The mining service's banner, drawn by the app. The slide around it takes the press. */
export function MarudoMiningBanner({ banner }: { banner: DiscoverBanner }) {
  // The planet comes first so that the text is painted over it. The text column takes no touches,
  // which leaves them to the slide around the card. Without an action label the button shows just
  // its arrow.
  return (
    <LinearGradient
      colors={[colors.surface, colors.background]}
      start={{ x: 1, y: 0 }}
      end={{ x: 0, y: 1 }}
      style={styles.card}
    >
      <MarudoPlanet />
      <View pointerEvents="none" style={styles.copy}>
        <View style={styles.wordmark}>
          <View style={styles.square} />
          <Text className="text-[11px] font-bold tracking-[2px]" style={{ color: colors.accent }}>
            MARUDO
          </Text>
        </View>
        <Text className="text-[24px] font-bold leading-[30px]" style={{ color: colors.title }}>
          {banner.title}
        </Text>
        {banner.subtitle ? (
          <Text className="text-[14px] leading-[20px]" style={{ color: colors.description }}>
            {banner.subtitle}
          </Text>
        ) : null}
        <View style={styles.action}>
          {banner.actionLabel ? (
            <Text className="shrink text-[15px] font-bold" style={{ color: colors.onAccent }}>
              {banner.actionLabel}
            </Text>
          ) : null}
          <Icon as={ChevronRight} size={18} color={colors.onAccent} />
        </View>
      </View>
    </LinearGradient>
  );
}

/**
 * `flexGrow` lets the card fill a taller slide and still grow with long texts. The copy keeps to
 * 67% of the inner width, so 300 points leave 201 for text and the rest for the drawing. The
 * button's `maxWidth`, together with the label's `shrink`, keeps the arrow inside the column when
 * the label is long.
 */
const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    justifyContent: 'center',
    padding: 14,
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.edge,
  },
  copy: { width: '67%', alignItems: 'flex-start', gap: 6 },
  wordmark: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  square: { width: 5, height: 5, backgroundColor: colors.accent },
  action: {
    maxWidth: '100%',
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    marginTop: 4,
    paddingHorizontal: 14,
    borderRadius: 10,
    backgroundColor: colors.accent,
  },
});
