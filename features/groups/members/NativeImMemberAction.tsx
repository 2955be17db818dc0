/*
 * Draws a square button that has an icon and no visible text, so the label is what a screen reader
 * reads out.
 */
import { StyleSheet } from 'react-native';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImMemberActionProps {
  icon: IconGlyph;
  label: string;
  /**
   * Colours the icon alone; the background stays the same.
   */
  danger?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** A small button in the row of a member. */
export function NativeImMemberAction(props: NativeImMemberActionProps) {
  const { icon, label, danger = false, disabled = false, onPress } = props;
  const { errorAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      className="items-center justify-center bg-brand-action-surface active:opacity-[0.66] disabled:opacity-40"
      style={styles.button}
      onPress={onPress}
    >
      <Icon as={icon} size={15} color={danger ? errorAccent : secondary} />
    </Pressable>
  );
}

/**
 * The radius of 11 is below half of the side, 18, so the corners are round but the button is no
 * circle.
 */
const styles = StyleSheet.create({ button: { width: 36, height: 36, borderRadius: 11 } });
