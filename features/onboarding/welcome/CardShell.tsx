/*
 * Draws a pressable card with a glyph, a title, a tip and a chevron, in a plain and a selected
 * look. The card keeps no state: the parent passes selected and reacts to onPress. When selected,
 * a gradient fills the card as its first child, so it lies behind the content, and the card's
 * hidden overflow clips it to the rounded corners.
 */
import { LinearGradient } from 'expo-linear-gradient';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet } from 'react-native';
import type { Imp2 } from '@/ui/glyphs/Imp2';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface CardShellProps {
  testID: string;
  glyph: typeof Imp2;
  title: string;
  /**
   * Read out together with the title as the label of the whole card.
   */
  tip: string;
  selected: boolean;
  onPress: () => void;
}

export function CardShell(props: CardShellProps) {
  const { glyph: Glyph, title, tip, selected } = props;
  const brand = useBrandTokens();
  // Shared by the glyph and the chevron. The title and tip take the same on-gradient colour only
  // when selected; otherwise their style is undefined and their own text colours apply.
  const color = selected ? brand.onGradient : brand.primaryBorder;
  return (
    <Pressable
      testID={props.testID}
      accessibilityLabel={`${title}. ${tip}`}
      aria-selected={selected}
      onPress={props.onPress}
      className="min-h-[84px] flex-row items-center gap-[14px] overflow-hidden rounded-[16px] border bg-brand-action-surface px-[16px] py-[12px] active:opacity-90"
      style={{ borderColor: selected ? brand.primaryBorder : brand.safetyCardBorder }}
    >
      {selected ? (
        <LinearGradient
          colors={[brand.gradientFrom, brand.gradientTo]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
      <Glyph width={40} height={40} color={color} />
      <Box className="min-w-0 flex-1 gap-[4px]">
        <Text
          className="text-[16px] font-semibold"
          style={selected ? { color: brand.onGradient } : undefined}
        >
          {title}
        </Text>
        <Text
          size="sm"
          className="text-fg-secondary"
          style={selected ? { color: brand.onGradient } : undefined}
        >
          {tip}
        </Text>
      </Box>
      <Icon as={ChevronRight} color={color} />
    </Pressable>
  );
}
