/*
 * Draws a heading as SVG text, because a gradient can fill the letters there. The drawing is
 * hidden from screen readers, and the frame around it carries the role and the text instead.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Stop, Text } from 'react-native-svg';
import { useFontScale } from '@/ui/text/fontContexts';
import { PlexScansWeightMap } from '@/ui/text/fontFaces';

interface TicketYieldHeadingProps {
  text: string;
  colors: readonly [string, string];
  /** Room for the text, which never wraps. */
  width: number;
  /**
   * Also the baseline of the text, which leaves 6 units below it for letters that reach down.
   */
  size?: number;
  italic?: boolean;
}

/** A heading whose colour runs from left to right. It shrinks where there is too little room. */
export function TicketYieldHeading(props: TicketYieldHeadingProps) {
  const { text, colors, width, size = 22, italic = false } = props;
  // Only the outer size is scaled, not the `viewBox`. A width of 200 and a size of 22 at a scale
  // of 1.5 show a field of 200 by 28 at 300 by 42, so the letters grow with it.
  const scale = useFontScale();
  const fill = useId();
  return (
    <View accessible accessibilityRole="header" accessibilityLabel={text} style={styles.frame}>
      <Svg
        aria-hidden
        width={width * scale}
        height={(size + 6) * scale}
        viewBox={`0 0 ${width} ${size + 6}`}
        style={styles.text}
      >
        <Defs>
          <LinearGradient id={fill} x1="0" y1="0" x2="1" y2="0">
            <Stop offset="0" stopColor={colors[0]} />
            <Stop offset="1" stopColor={colors[1]} />
          </LinearGradient>
        </Defs>
        <Text
          x={italic ? 2 : 0}
          y={size}
          fill={`url(#${fill})`}
          fontFamily={PlexScansWeightMap.bold}
          fontSize={size}
          fontStyle={italic ? 'italic' : 'normal'}
          fontWeight="700"
        >
          {text}
        </Text>
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flexShrink: 1 }, text: { maxWidth: '100%' } });
