/*
 * Writes the text that fills a group's tile: two short monospaced lines when there are address
 * ends, otherwise one bold initial. Both are sized from the whole avatar and hidden from screen
 * readers.
 */
import { PlexMonoWeightMap } from '@/ui/text/fontFaces';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { avatarInitial } from './avatarNames';

interface GroupNameTileProps {
  name: string;
  /**
   * When given, it wins over the name, and isBrand no longer has an effect.
   */
  addressLines?: readonly [string, string];
  size: number;
  isBrand: boolean;
}

/** What a group without a picture is told by: the ends of its address, or its initial. */
export function GroupNameTile({ name, addressLines, size, isBrand }: GroupNameTileProps) {
  const { accentHighlight } = useBrandTokens();
  const { primary, secondary } = useTextTokens();
  if (addressLines) {
    // At size 44 the letters are 10.12 high on lines of 11, so the two lines and their gap fit the
    // tile.
    const line = { fontSize: size * 0.23, lineHeight: size * 0.25 };
    const [start, end] = addressLines;
    return (
      <Box aria-hidden className="items-center gap-px">
        <Text style={{ ...line, fontFamily: PlexMonoWeightMap.semibold, color: primary }}>
          {start}
        </Text>
        <Text style={{ ...line, fontFamily: PlexMonoWeightMap.medium, color: secondary }}>
          {end}
        </Text>
      </Box>
    );
  }
  // At 44 this gives 14.96; below about 35 the minimum of 12 takes over, so the initial stays
  // readable in small avatars.
  const fontSize = Math.max(12, size * 0.34);
  return (
    <Text
      aria-hidden
      bold
      numberOfLines={1}
      style={{
        fontSize,
        lineHeight: fontSize * 1.3,
        color: isBrand ? accentHighlight : secondary,
      }}
    >
      {avatarInitial(name)}
    </Text>
  );
}
