/*
 * Draws a small icon as a button whose label is given to screen readers but not drawn.
 */
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface InlineButtonProps {
  icon: IconGlyph;
  label: string;
  color: string;
  onPress: () => void;
}

/** Small to the eye, large enough for a finger. */
export function InlineButton({ icon, label, color, onPress }: InlineButtonProps) {
  // The hit slop widens the 28 box to 44 for touches (8 + 28 + 8).
  return (
    <Pressable
      accessibilityLabel={label}
      hitSlop={8}
      className="h-[28px] w-[28px] items-center justify-center active:opacity-70"
      onPress={onPress}
    >
      <Icon as={icon} size={14} color={color} />
    </Pressable>
  );
}
