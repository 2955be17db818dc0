/*
 * Draws a dapp icon from vector data: an optional diagonal gradient, with the shapes over it, cut
 * to a rounded tile. The shapes are also available without the tile, and the corner radius is
 * shared with icons that are loaded.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { DappDrawing } from './dappPictures';

interface DappPictureProps {
  drawing: DappDrawing;
  size: number;
}

/** Of every dapp's icon. */
export function dappTileRadius(size: number): number {
  // Rounded to whole units: a size of 31 gives 7.44, so 7, and 48 gives 11.52, so 12.
  return Math.round(size * 0.24);
}

export function DappPicture({ drawing, size }: DappPictureProps) {
  const borderRadius = dappTileRadius(size);
  return (
    <View aria-hidden style={[styles.tile, { width: size, height: size, borderRadius }]}>
      {drawing.tile ? (
        <LinearGradient
          colors={drawing.tile}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
      <Svg width={size} height={size} viewBox="0 0 32 32" style={StyleSheet.absoluteFill}>
        <DrawnShapes drawing={drawing} />
      </Svg>
    </View>
  );
}

/** For use inside a larger drawing. */
export function DrawnShapes({ drawing }: Pick<DappPictureProps, 'drawing'>) {
  // The path text is the key, so two shapes of one drawing must not have the same path.
  return drawing.shapes.map(({ d, fill = 'none', stroke, width }) => (
    <Path
      key={d}
      d={d}
      fill={fill}
      stroke={stroke}
      strokeWidth={width}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  ));
}

const styles = StyleSheet.create({ tile: { overflow: 'hidden' } });
