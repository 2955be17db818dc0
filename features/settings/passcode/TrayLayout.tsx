/*
 * Lays out one passcode step with everything, the button included, in a single scrolling column.
 * It takes the same props as the focused layout but shows progress only as text in a pill and
 * leaves the step numbers unused. Being compact changes only the vertical padding here, not the
 * title or the gaps.
 */
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import type { PasscodeLayoutProps } from './layoutProps';

/** Everything in one centred column. */
export function TrayLayout(props: PasscodeLayoutProps) {
  const { isCompact } = props;
  // flexGrow stretches the content to at least the height of the scroll view. Without it the
  // column would be only as tall as its content, and justify-center would have no room to centre
  // in.
  return (
    <KeyboardAwareScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ flexGrow: 1 }}
    >
      <Box
        className={cn(
          'w-full max-w-[480px] flex-1 items-center justify-center gap-[20px] self-center px-[24px]',
          isCompact ? 'py-[16px]' : 'py-[40px]',
        )}
      >
        <Box className="rounded-full bg-brand-action-surface px-[12px] py-[4px]">
          <Text className="font-medium text-fg-secondary text-sm">{props.progressText}</Text>
        </Box>
        <Box className="w-full gap-[8px]">
          <Text className="text-center font-semibold text-2xl" accessibilityRole="header">
            {props.title}
          </Text>
          <Text className="text-center text-fg-secondary">{props.hint}</Text>
        </Box>
        {props.field}
        {props.button}
        {props.footerNote ? (
          <Text className="text-center text-fg-secondary text-sm">{props.footerNote}</Text>
        ) : null}
      </Box>
    </KeyboardAwareScrollView>
  );
}
