/*
 * Draws a button that is only text, with an optional icon before it. The minimum height of 48 px
 * keeps it easy to press despite the small type.
 */
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface UCardTextActionProps {
  label: string;
  onPress: () => void;
  icon?: IconGlyph;
  disabled?: boolean;
  subtle?: boolean;
}

export function UCardTextAction(props: UCardTextActionProps) {
  const { label, onPress, icon, disabled = false, subtle = false } = props;
  // Disabled outranks subtle, so a subtle action that is disabled turns muted. Icon and label
  // share this colour.
  const color = disabled ? 'text-fg-muted' : subtle ? 'text-fg-secondary' : 'text-brand-accent';
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      className={cn(
        'min-h-[48px] flex-row items-center justify-center gap-[8px] rounded-[12px] px-[12px] active:bg-brand-cancel-surface',
        disabled && 'opacity-[0.55]',
      )}
    >
      {icon ? <Icon as={icon} size={15} className={color} /> : null}
      <Text className={cn('shrink text-center text-[13px] font-semibold leading-[19px]', color)}>
        {label}
      </Text>
    </Pressable>
  );
}
