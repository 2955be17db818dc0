/*
 * Draws a round icon button on a half-transparent black disc, so that the white icon stays visible
 * over bright and dark pictures alike.
 */
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface DiscButtonProps {
  icon: IconGlyph;
  /**
   * The only words a screen reader gets, as the button shows just an icon.
   */
  label: string;
  hint?: string;
  disabled?: boolean;
  onPress: () => void;
  className: string;
}

/** Lies on a video, whatever that shows. */
export function DiscButton({ icon, label, hint, disabled, onPress, className }: DiscButtonProps) {
  // With `hitSlop` the touch area measures 40 + 2 × 4 = 48 each way.
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityHint={hint}
      disabled={disabled}
      hitSlop={4}
      onPress={onPress}
      className={cn(
        'h-[40px] w-[40px] items-center justify-center rounded-full bg-black/60 active:opacity-80',
        className,
      )}
      style={{ opacity: disabled ? 0.4 : 1 }}
    >
      <Icon as={icon} size={18} color="#FFFFFF" />
    </Pressable>
  );
}
