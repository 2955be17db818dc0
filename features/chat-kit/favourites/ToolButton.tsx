/*
 * Draws an icon-only button whose touch area is at least 44 points each way though its icon
 * measures 18, and which turns to the muted colour when disabled.
 */
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ToolButtonProps {
  icon: IconGlyph;
  /**
   * Read out by screen readers only; nothing draws it.
   */
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

/** A small button beside something that was kept. */
export function ToolButton({ icon, label, disabled = false, onPress }: ToolButtonProps) {
  const { secondary, muted } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      className="h-[44px] min-w-[44px] items-center justify-center active:opacity-70"
      onPress={onPress}
    >
      <Icon as={icon} size={18} color={disabled ? muted : secondary} />
    </Pressable>
  );
}
