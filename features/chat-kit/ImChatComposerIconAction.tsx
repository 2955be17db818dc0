/*
 * Draws one icon button for the chat composer, muted and not pressable while disabled.
 */
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ImChatComposerIconActionProps {
  /**
   * The button shows no text, so this label is the only name a screen reader gets for it.
   */
  label: string;
  icon: IconGlyph;
  /**
   * Has no default, so each caller must state whether the button can be used.
   */
  disabled: boolean;
  /** Of a button that opens something. */
  expanded?: boolean;
  onPress: () => void;
}

export function ImChatComposerIconAction(props: ImChatComposerIconActionProps) {
  const { label, icon, disabled, expanded, onPress } = props;
  const { primary, muted } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      aria-expanded={expanded}
      disabled={disabled}
      className="h-[44px] w-[40px] items-center justify-center active:opacity-70"
      onPress={onPress}
    >
      <Icon as={icon} size={24} color={disabled ? muted : primary} />
    </Pressable>
  );
}
