/*
 * Shows a row's current value on one line with a down chevron after it. The component keeps no
 * state: the caller owns isExpanded, which changes only the chevron's colour, not its direction.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { SETTINGS_MENU_DESCRIPTION_TEXT_STYLE } from '@/ui/page/settingsMenuMetrics';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { HStack } from '@/ui/toolkit/HStack';
import { Icon } from '@/ui/toolkit/Icon';

interface SettingsDropdownTrailingProps {
  value: string;
  isExpanded: boolean;
}

/** The end of a row that opens its choices under itself. */
export function SettingsDropdownTrailing({ value, isExpanded }: SettingsDropdownTrailingProps) {
  const { primaryBorder, textTertiary } = useBrandTokens();
  // Scales the width limit along with the icon, so larger text is not cut off much earlier: at 1.5
  // the limit is 168 and the chevron 24.
  const fontScale = useFontScale();
  return (
    <HStack className="items-center gap-[4px]">
      <Text
        numberOfLines={1}
        className="text-right text-fg-secondary"
        style={[SETTINGS_MENU_DESCRIPTION_TEXT_STYLE, { maxWidth: Math.round(112 * fontScale) }]}
      >
        {value}
      </Text>
      <Icon
        as={ChevronDown}
        size={Math.round(16 * fontScale)}
        color={isExpanded ? primaryBorder : textTertiary}
      />
    </HStack>
  );
}
