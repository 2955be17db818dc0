import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Ellipse, G, RadialGradient, Stop } from 'react-native-svg';
import { DrawnShapes } from '../icons/DappPicture';
import { MARUDO_MASCOT } from '../icons/dappPictures';
import { marudoMiningBannerColors as colors } from './marudoMiningBannerColors';

/** The mascot on a glowing planet: one ring behind it, one in front. */
export function MarudoPlanet() {
  const glow = useId();
  return (
    <View aria-hidden pointerEvents="none" style={styles.artwork}>
      <Svg width="100%" height="100%" viewBox="0 0 150 180">
        <Defs>
          <RadialGradient id={glow} cx="50%" cy="50%" r="50%">
            <Stop offset="0" stopColor={colors.accent} stopOpacity={0.2} />
            <Stop offset="1" stopColor={colors.accent} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={75} cy={90} r={75} fill={`url(#${glow})`} />
        <Ring tilt={28} opacity={0.18} />
        <Circle cx={75} cy={90} r={48} fill={colors.onAccent} />
        <G transform="translate(30 45) scale(2.8125)">
          <DrawnShapes drawing={MARUDO_MASCOT} />
        </G>
        <Ring tilt={-32} opacity={0.55} />
        <Circle cx={124} cy={50} r={10} fill={colors.accent} opacity={0.1} />
        <Circle cx={124} cy={50} r={4} fill={colors.accent} />
      </Svg>
    </View>
  );
}

function Ring({ tilt, opacity }: { tilt: number; opacity: number }) {
  return (
    <Ellipse
      cx={75}
      cy={90}
      rx={68}
      ry={24}
      fill="none"
      stroke={colors.accent}
      strokeWidth={1.5}
      opacity={opacity}
      transform={`rotate(${tilt} 75 90)`}
    />
  );
}

const styles = StyleSheet.create({
  artwork: { position: 'absolute', top: 0, right: 0, bottom: 0, width: '32%' },
});
