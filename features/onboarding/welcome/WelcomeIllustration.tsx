/*
 * Draws a decorative picture of the wallet logo inside two rings, with network icons placed on
 * them by angle. The rings are centred by the frame's alignment, while each icon gets its top and
 * left from planetStyle. The whole picture is hidden from screen readers.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { Network } from '@/config/network';
import { LogoMark } from '@/ui/glyphs/LogoMark';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';

/**
 * The outer ring is 204 high, which leaves 8 above and below it.
 */
const HEIGHT = 220;
/**
 * Both rings are diameters, so the code halves them to get a radius.
 */
const INNER_RING = 132;
const OUTER_RING = 204;

/** Where the chains stand around the logo, as angles on their ring. */
const PLANETS: readonly { network: Network; ring: number; angle: number; size: number }[] = [
  { network: Network.ETHEREUM, ring: INNER_RING, angle: -150, size: 34 },
  { network: Network.BSC, ring: INNER_RING, angle: 20, size: 30 },
  { network: Network.TRON, ring: OUTER_RING, angle: -35, size: 30 },
  { network: Network.PI, ring: OUTER_RING, angle: 155, size: 36 },
  { network: Network.BASE, ring: OUTER_RING, angle: 60, size: 26 },
];

/** One wallet in the middle of many chains. */
export function WelcomeIllustration() {
  const brand = useBrandTokens();
  return (
    <View aria-hidden style={styles.frame}>
      <LinearGradient
        colors={[rgbaFromHex(brand.gradientFrom, 0.22), rgbaFromHex(brand.gradientTo, 0)]}
        style={[styles.ring, ringStyle(OUTER_RING)]}
      />
      <View
        style={[
          styles.ring,
          styles.line,
          ringStyle(OUTER_RING),
          { borderColor: brand.sheetBorder },
        ]}
      />
      <View
        style={[
          styles.ring,
          styles.line,
          ringStyle(INNER_RING),
          { borderColor: brand.sheetBorder },
        ]}
      />
      <LogoMark size={72} />
      {PLANETS.map(({ network, ring, angle, size }) => (
        <View key={network} style={[styles.planet, planetStyle(ring, angle, size)]}>
          <NetworkIcon network={network} size={size} />
        </View>
      ))}
    </View>
  );
}

/**
 * Half the diameter as the corner radius turns the square into a circle.
 */
function ringStyle(diameter: number) {
  return { width: diameter, height: diameter, borderRadius: diameter / 2 };
}

/**
 * Angles are in degrees from the right-hand side. As top grows downwards, a positive angle lies
 * below the centre and a negative one above it. Half the size is taken off so that the middle of
 * the icon, not its corner, sits on the ring.
 */
function planetStyle(ring: number, angle: number, size: number) {
  const radians = (angle * Math.PI) / 180;
  // Ethereum, with ring 132, angle -150 and size 34, gets top 110 - 33 - 17 = 60 and left of about
  // 102 - 57 - 17 = 28.
  return {
    top: HEIGHT / 2 + (ring / 2) * Math.sin(radians) - size / 2,
    left: OUTER_RING / 2 + (ring / 2) * Math.cos(radians) - size / 2,
  };
}

const styles = StyleSheet.create({
  frame: {
    width: OUTER_RING,
    height: HEIGHT,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  ring: { position: 'absolute' },
  line: { borderWidth: StyleSheet.hairlineWidth },
  planet: { position: 'absolute' },
});
