/*
 * Paints the decoration of the balance card in layers: a brand gradient, rings over it and, if the
 * theme asks for one, a second gradient on top. It takes no touches and is hidden from screen
 * readers.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { CARD_RADIUS } from '@/ui/theme/layout';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { useAssetHomeTheme } from '../look/assetHomeTheme';

/** Rings that grow out of the card's lower right corner. */
const RINGS = [64, 104, 144, 184];

/** The picture behind the total: the brand's colours, so that it follows every theme. */
export function BalanceCardBackdrop() {
  const { gradientFrom, gradientTo } = useBrandTokens();
  const theme = useAssetHomeTheme();
  // The order of the children is the order of painting, so the scrim also covers the rings. These
  // are centred on the drawing's corner at 200,200, which leaves a quarter of each visible. The
  // largest reaches 184 plus half its stroke, 191, and still fits into 200.
  return (
    <View pointerEvents="none" aria-hidden style={[StyleSheet.absoluteFill, styles.frame]}>
      <LinearGradient
        colors={[gradientFrom, gradientTo]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <Svg width={200} height={200} style={styles.rings}>
        {RINGS.map((radius) => (
          <Circle
            key={radius}
            cx={200}
            cy={200}
            r={radius}
            fill="none"
            stroke={theme.summaryText}
            strokeOpacity={0.12}
            strokeWidth={14}
          />
        ))}
      </Svg>
      {theme.summaryShowScrim ? (
        <LinearGradient
          colors={[theme.summaryGradientFrom, theme.summaryGradientTo]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
    </View>
  );
}

/**
 * The frame clips to the card's own radius; without that the gradients would show square corners
 * over the rounded card.
 */
const styles = StyleSheet.create({
  frame: { borderRadius: CARD_RADIUS, overflow: 'hidden' },
  rings: { position: 'absolute', right: 0, bottom: 0 },
});
