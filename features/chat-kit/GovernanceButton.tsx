/*
 * Draws an outlined text button whose border and label take the error colour when danger is set.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { styles } from './governanceStyles';

interface GovernanceButtonProps {
  /**
   * Shown as the text and also read out as the accessibility label.
   */
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Changes the colours only. A press calls onPress at once, so any confirmation is up to the
   * caller.
   */
  danger?: boolean;
}

export function GovernanceButton(props: GovernanceButtonProps) {
  const { label, onPress, disabled = false, danger = false } = props;
  const { errorAccent, cancelText, safetyCardBorder } = useBrandTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      className="active:opacity-70"
      style={[
        styles.button,
        { borderColor: danger ? errorAccent : safetyCardBorder, opacity: disabled ? 0.5 : 1 },
      ]}
      onPress={onPress}
    >
      <Text style={[styles.buttonLabel, { color: danger ? errorAccent : cancelText }]}>
        {label}
      </Text>
    </Pressable>
  );
}
