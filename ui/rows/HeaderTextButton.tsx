/*
 * Draws a one-line text action in a press area at least 44 points high, coloured by kind and
 * dimmed while disabled.
 */
import { Text } from '../text/Text';
import { useBrandTokens } from '../theme/themeContext';
import { Pressable } from '../toolkit/Pressable';

interface HeaderTextButtonProps {
  label: string;
  /**
   * Changes the colour to the error accent and nothing about the press.
   */
  isDanger?: boolean;
  /**
   * Stops presses as well as halving the opacity.
   */
  disabled?: boolean;
  onPress: () => void;
}

/** The action at the right end of a stack header. */
export function HeaderTextButton(props: HeaderTextButtonProps) {
  const { label, isDanger = false, disabled = false, onPress } = props;
  const brand = useBrandTokens();
  return (
    <Pressable
      disabled={disabled}
      onPress={onPress}
      className="min-h-[44px] justify-center px-[8px] active:opacity-70 disabled:opacity-50"
    >
      <Text
        numberOfLines={1}
        className="text-[14px] font-semibold"
        style={{ color: isDanger ? brand.errorAccent : brand.primaryBorder }}
      >
        {label}
      </Text>
    </Pressable>
  );
}
