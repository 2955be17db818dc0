/*
 * Draws a round icon button with its label beneath, as a plain button or as a switch. Size and
 * layout come from the shared styles, and the colours come from the caller, with the theme's text
 * colour as the fallback for the icon.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { styles } from './callScreenStyles';

interface CallButtonProps {
  icon: IconGlyph;
  /** Beneath the circle, and read out. */
  label: string;
  /**
   * Fills the circle. It doesn't change when the button is disabled; the whole control fades to
   * half opacity instead.
   */
  color: string;
  foreground?: string;
  /**
   * Left out, the circle has no border at all.
   */
  borderColor?: string;
  /** Makes it a switch. */
  checked?: boolean;
  onPress: () => void;
  disabled?: boolean;
  grid?: boolean;
  /**
   * Enlarges the circle, the icon (28 instead of 22) and the label.
   */
  prominent?: boolean;
}

/** A round control of the call screen. */
export function CallButton(props: CallButtonProps) {
  // checked gets no default on purpose: undefined means a plain button, while false means a switch
  // that is off. A default of false would announce each button as a switch.
  const { label, checked, disabled = false, grid, prominent = false } = props;
  const text = useTextTokens();
  const foreground = props.foreground ?? text.primary;
  return (
    <Pressable
      accessibilityRole={checked === undefined ? 'button' : 'switch'}
      accessibilityLabel={label}
      aria-checked={checked}
      disabled={disabled}
      onPress={props.onPress}
      style={[
        styles.callButtonWrap,
        grid && styles.callButtonGrid,
        prominent && styles.callButtonProminentWrap,
        { opacity: disabled ? 0.5 : 1 },
      ]}
    >
      <View
        style={[
          styles.callButton,
          prominent && styles.callButtonProminent,
          { backgroundColor: props.color },
          props.borderColor !== undefined && {
            borderWidth: StyleSheet.hairlineWidth,
            borderColor: props.borderColor,
          },
        ]}
      >
        <Icon as={props.icon} size={prominent ? 28 : 22} color={foreground} />
      </View>
      <Text size={prominent ? 'sm' : 'xs'} className="text-center" numberOfLines={2}>
        {label}
      </Text>
    </Pressable>
  );
}
