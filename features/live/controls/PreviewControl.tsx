/*
 * Draws a round icon button with a label below it, for a setting that is on or off. Colour carries
 * the state: a colour from the caller wins, then the active flag chooses between the plain and the
 * error colour. The component keeps no state, so the caller has to pass a new active flag after a
 * press.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';

interface PreviewControlProps {
  icon: IconGlyph;
  label: string;
  active: boolean;
  disabled: boolean;
  /**
   * Swaps the icon for a spinner and reports busy, but doesn't block presses; that takes disabled.
   */
  loading?: boolean;
  color?: string;
  onPress: () => unknown;
}

/** A switch over the camera's preview; what is off shows in red. */
export function PreviewControl(props: PreviewControlProps) {
  const { icon, label, active, disabled, loading = false } = props;
  const { errorAccent, actionSurface, sheetBorder } = useBrandTokens();
  const { primary } = useTextTokens();
  const color = props.color ?? (active ? primary : errorAccent);
  // A tint is used for a caller's colour or for the off state. An active control without its own
  // colour keeps the plain surface, as does one whose colour isn't written with a leading '#',
  // since just those are given to rgbaFromHex.
  const isTinted = props.color !== undefined || !active;
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled, busy: loading }}
      disabled={disabled}
      onPress={() => props.onPress()}
      style={[styles.control, { opacity: disabled ? 0.5 : 1 }]}
    >
      <View
        style={[
          styles.circle,
          {
            backgroundColor:
              isTinted && color.startsWith('#') ? rgbaFromHex(color, 0.16) : actionSurface,
            borderColor: props.color ?? (active ? sheetBorder : errorAccent),
          },
        ]}
      >
        {loading ? <Spinner /> : <Icon as={icon} size={20} color={color} />}
      </View>
      <Text numberOfLines={2} className="text-center text-[10px] leading-[14px] text-fg-secondary">
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  control: { flex: 1, minWidth: 0, alignItems: 'center', gap: 4 },
  circle: {
    width: 46,
    height: 46,
    borderRadius: 23,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
