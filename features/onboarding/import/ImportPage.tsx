/*
 * Puts the content of an import screen into a scroll view and its submit button into a footer
 * outside it. No input is checked and no state is kept here: the caller says when submitting is
 * possible and what it does.
 */
import { Stack } from 'expo-router';
import type { ReactNode } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { withoutTitle } from '@/ui/page/withoutTitle';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';

interface ImportPageProps {
  submitText: string;
  /**
   * When false the button is disabled, which is the only check made here before onSubmit.
   */
  canSubmit: boolean;
  onSubmit: () => void;
  children: ReactNode;
}

/** The frame of the import screens: the button stays in sight above the keyboard. */
export function ImportPage({ submitText, canSubmit, onSubmit, children }: ImportPageProps) {
  // With taps set to 'handled', a button in the content, such as paste, reacts to the first tap
  // while the keyboard is open; otherwise that tap would only close the keyboard.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <Stack.Screen options={withoutTitle} />
      <KeyboardAwareScrollView
        bottomOffset={120}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Box className="gap-[16px] px-[16px] pt-[8px] pb-[24px]">{children}</Box>
      </KeyboardAwareScrollView>
      <KeyboardStickyFooter>
        <AppButton
          variant="gradient"
          size="lg"
          text={submitText}
          disabled={!canSubmit}
          onPress={onSubmit}
        />
      </KeyboardStickyFooter>
    </Box>
  );
}
