/*
 * Lays out one passcode step as a scrolling column with the button in a footer that sticks to the
 * keyboard. Progress, title, hint, field and an optional note scroll, while the button lies
 * outside the scroll view. Field and button arrive as ready elements, so the layout knows nothing
 * of the passcode's state.
 */
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import type { PasscodeLayoutProps } from './layoutProps';
import { StepProgress } from './StepProgress';

/** Room for the button that lies above the keyboard. */
const FOOTER_HEIGHT = 120;

/** Text and field at the top, the button always in reach of the thumb. */
export function FocusedLayout(props: PasscodeLayoutProps) {
  // progressText is used twice: as visible text and as the spoken label of the progress bar.
  const { isCompact, progressText } = props;
  // With taps set to "handled", a press on a control inside the scroll view works while the
  // keyboard is up; by default the first tap would only close the keyboard.
  return (
    <>
      <KeyboardAwareScrollView
        bottomOffset={FOOTER_HEIGHT}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Box
          className={cn('px-[16px]', isCompact ? 'gap-[16px] py-[12px]' : 'gap-[24px] py-[24px]')}
        >
          <Box className="gap-[8px]">
            <StepProgress
              label={progressText}
              current={props.progressCurrent}
              total={props.progressTotal}
            />
            <Text className="text-fg-secondary text-sm">{progressText}</Text>
          </Box>
          <Box className="gap-[8px]">
            <Text
              className={cn('font-semibold', isCompact ? 'text-xl' : 'text-2xl')}
              accessibilityRole="header"
            >
              {props.title}
            </Text>
            <Text className="text-fg-secondary">{props.hint}</Text>
          </Box>
          {props.field}
          {props.footerNote ? <Note text={props.footerNote} /> : null}
        </Box>
      </KeyboardAwareScrollView>
      <KeyboardStickyFooter>{props.button}</KeyboardStickyFooter>
    </>
  );
}

/**
 * The accent strip itself has square corners; overflow-hidden on the rounded box is what clips it
 * to shape.
 */
function Note({ text }: { text: string }) {
  return (
    <Box className="flex-row overflow-hidden rounded-[12px] bg-brand-action-surface">
      <Box className="w-[4px] bg-brand-primary-border" />
      <Text className="flex-1 px-[12px] py-[10px] text-fg-secondary text-sm">{text}</Text>
    </Box>
  );
}
