/*
 * Draws an account's picture from its address alone, with nothing to load. The identicon supplies
 * a grid of cells and three colours; the background fills the square, and each of the two marked
 * kinds of cell becomes one path above it.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { createIdenticon, IDENTICON_SIDE, type Identicon } from './identicon';

/**
 * Accounts without an address all share the picture made from this one.
 */
const NO_ADDRESS = '0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE';

interface BloAvatarProps {
  address?: string | null;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** The picture of an account that has none of its own. */
export function BloAvatar({ address, size = 40, style }: BloAvatarProps) {
  const picture = createIdenticon(address || NO_ADDRESS);
  return (
    <View aria-hidden style={[{ width: size, height: size, overflow: 'hidden' }, style]}>
      <Svg width={size} height={size} viewBox={`0 0 ${IDENTICON_SIDE} ${IDENTICON_SIDE}`}>
        <Rect width={IDENTICON_SIDE} height={IDENTICON_SIDE} fill={picture.background} />
        <Path d={cellPath(picture, 1)} fill={picture.color} />
        <Path d={cellPath(picture, 2)} fill={picture.spotColor} />
      </Svg>
    </View>
  );
}

function cellPath({ cells }: Identicon, kind: 1 | 2): string {
  return cells
    .map((cell, index) => {
      // Cells run row by row. Were the side 8, index 10 would be column 2, row 1, drawn as `M2
      // 1h1v1h-1z`, a closed unit square.
      const [column, row] = [index % IDENTICON_SIDE, Math.floor(index / IDENTICON_SIDE)];
      return cell === kind ? `M${column} ${row}h1v1h-1z` : '';
    })
    .join('');
}
