/*
 * Gives the backup steps a common frame: a navigation title, a scrolling column with heading and
 * content, and a footer outside the scroll view. It holds no state, and callers pass in the
 * finished texts and elements.
 */
import { Stack } from 'expo-router';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { ScreenFooterButton } from '@/ui/sheet/ScreenFooterButton';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

interface BackupPageProps {
  /**
   * Goes into the navigation bar, while the title below is the heading inside the page.
   */
  header: string;
  title: string;
  subtitle: string;
  /** Stands still under the scrolling part. */
  footer: ReactNode;
  children: ReactNode;
}

/** What the phrase and its quiz look alike in. */
export function BackupPage({ header, title, subtitle, footer, children }: BackupPageProps) {
  // The column fills narrow screens and stops at 560: a width of 390 leaves 358 after the padding,
  // and a width of 800 gives a centred 560.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <Stack.Screen options={{ title: header }} />
      <ScrollView
        className="flex-1"
        contentContainerClassName="grow items-center px-[16px] pt-[8px] pb-[24px]"
        showsVerticalScrollIndicator={false}
      >
        <Box className="w-full max-w-[560px] gap-[20px]">
          <Box className="gap-[8px]">
            <Text size="2xl" accessibilityRole="header" className="font-bold">
              {title}
            </Text>
            <Text size="sm" className="text-fg-secondary">
              {subtitle}
            </Text>
          </Box>
          {children}
        </Box>
      </ScrollView>
      <ScreenFooterButton contentClassName="gap-[8px]">{footer}</ScreenFooterButton>
    </Box>
  );
}
