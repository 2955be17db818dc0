/*
 * Draws a switch from plain views and holds no position of its own. `value` sets the thumb, the
 * track's colour and the checked state, and a press reports the opposite value; until the caller
 * passes that back, nothing moves.
 */
import { StyleSheet, View } from 'react-native';
import { useBrandTokens } from '../theme/themeContext';
import { Pressable } from '../toolkit/Pressable';

interface ToggleSwitchProps {
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  accessibilityLabel: string;
}

/** Shows what the caller holds: a press only asks for the other position. */
export function ToggleSwitch(props: ToggleSwitchProps) {
  const { value, onValueChange, disabled = false, accessibilityLabel } = props;
  const brand = useBrandTokens();
  return (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel={accessibilityLabel}
      aria-checked={value}
      disabled={disabled}
      onPress={() => onValueChange(!value)}
      style={[styles.area, { opacity: disabled ? 0.45 : 1 }]}
    >
      <View
        style={[
          styles.track,
          { backgroundColor: value ? brand.primaryBorder : brand.disabledSurface },
        ]}
      >
        <View style={[styles.thumb, { left: value ? 21 : 3, backgroundColor: brand.onGradient }]} />
      </View>
    </Pressable>
  );
}

/**
 * The thumb's offsets follow from these widths: at 3 it has 3 points free on the left, and at 21
 * it has 3 on the right, since 21 + 20 + 3 = 44.
 */
const styles = StyleSheet.create({
  area: { width: 44, height: 44, alignItems: 'flex-end', justifyContent: 'center' },
  track: { width: 44, height: 26, borderRadius: 13 },
  thumb: { position: 'absolute', top: 3, width: 20, height: 20, borderRadius: 10 },
});
