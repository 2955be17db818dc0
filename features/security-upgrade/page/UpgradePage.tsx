/*
 * Gives the upgrade pages their common frame: heading, text and children scroll together, and the
 * footer keeps its place below them. Being on this frame also means that the page asks for
 * protection against screen capture.
 */
import type { ReactNode } from 'react';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';

interface UpgradePageProps {
  /**
   * Without a title, or with an empty one, no heading is drawn and the text comes first.
   */
  title?: string;
  text: string;
  /** Stands still under the scrolling part. */
  footer?: ReactNode;
  /**
   * Drawn below the text within the scrolling part, where fields can move clear of the keyboard.
   */
  children?: ReactNode;
}

export function UpgradePage({ title, text, footer, children }: UpgradePageProps) {
  // Asked for here, not in the single steps, because passwords and passcodes are typed into pages
  // built on this frame.
  usePreventSensitiveScreenCapture(true, 'upgrade-security-screen');
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <KeyboardAwareScrollView
        bottomOffset={120}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Box className="gap-[16px] px-[16px] pt-[8px] pb-[24px]">
          {title ? (
            <Text size="2xl" accessibilityRole="header" className="font-bold">
              {title}
            </Text>
          ) : null}
          <Text className="text-fg-secondary">{text}</Text>
          {children}
        </Box>
      </KeyboardAwareScrollView>
      {footer ? <KeyboardStickyFooter>{footer}</KeyboardStickyFooter> : null}
    </Box>
  );
}
