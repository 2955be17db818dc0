/*
 * Draws the composer's send button, a captioned pill whose looks and press handling depend only on
 * its props. Readiness picks the colours while disabling blocks presses and fades the pill, so a
 * pill that isn't ready can still be pressable.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable, type PressableProps } from '@/ui/toolkit/Pressable';

interface ImChatComposerSendActionProps
  extends Pick<PressableProps, 'onPress' | 'onPressIn' | 'onPressOut'> {
  caption: string;
  /** When it says more than the caption. */
  label?: string;
  /** Whether a press would send. */
  isReady: boolean;
  disabled: boolean;
  busy: boolean;
}

export function ImChatComposerSendAction(props: ImChatComposerSendActionProps) {
  // The label falls back to the caption, so screen readers have something to read; what remains in
  // handlers is just the press callbacks, passed on as they are.
  const { caption, label = caption, isReady, disabled, busy, ...handlers } = props;
  const { primaryBorder, onGradient, disabledSurface, disabledText } = useBrandTokens();
  return (
    <Pressable
      {...handlers}
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={disabled}
      className="min-h-[40px] min-w-[54px] items-center justify-center rounded-[12px] px-[10px]"
      style={{
        backgroundColor: isReady ? primaryBorder : disabledSurface,
        opacity: disabled ? 0.55 : 1,
      }}
    >
      <Text bold style={{ color: isReady ? onGradient : disabledText }}>
        {caption}
      </Text>
    </Pressable>
  );
}
