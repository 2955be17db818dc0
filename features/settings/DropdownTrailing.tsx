/*
 * Draws the trailing end of an expandable row: an optional value text, then a chevron. The glyph
 * points down in both states, and its colour alone tells an open row from a closed one.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useFontScale } from '@/ui/text/fontContexts';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { HStack } from '@/ui/toolkit/HStack';
import { Icon } from '@/ui/toolkit/Icon';
import { ValueText } from './kit/ValueText';

interface DropdownTrailingProps {
  /**
   * Undefined or an empty string leaves just the chevron.
   */
  value?: string;
  isExpanded: boolean;
}

/** The end of a row that expands. */
export function DropdownTrailing({ value, isExpanded }: DropdownTrailingProps) {
  const { primaryBorder, textTertiary } = useBrandTokens();
  // Scales with the text: at 1.25 the value may be 140 wide and the chevron measures 20.
  const fontScale = useFontScale();
  return (
    <HStack className="items-center gap-[4px]">
      {value ? <ValueText text={value} maxWidth={Math.round(112 * fontScale)} /> : null}
      <Icon
        as={ChevronDown}
        size={Math.round(16 * fontScale)}
        color={isExpanded ? primaryBorder : textTertiary}
      />
    </HStack>
  );
}
