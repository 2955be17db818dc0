/*
 * Lays out a sheet view as header, scrolling middle and a row of buttons, with narrower spacing on
 * small windows.
 */
import type { ReactNode } from 'react';
import { ScrollView, useWindowDimensions } from 'react-native';
import { Box } from '@/ui/toolkit/Box';

/**
 * Widths below this are compact: 349 gets side padding of 16, while 350 gets 20.
 */
const COMPACT_WIDTH = 350;

interface IntroductionLayoutProps {
  header: ReactNode;
  children: ReactNode;
  footer: ReactNode;
}

/** Header and buttons stay in sight; only what is between them scrolls when there is no room for all. */
export function IntroductionLayout({ header, children, footer }: IntroductionLayoutProps) {
  const isCompact = useWindowDimensions().width < COMPACT_WIDTH;
  const paddingHorizontal = isCompact ? 16 : 20;
  // The outer box and the scroll view may both shrink, so a height limit set by the parent
  // shortens the middle part; grow-0 keeps short content from being stretched.
  return (
    <Box className="shrink gap-[16px]">
      <Box style={{ paddingHorizontal }}>{header}</Box>
      <ScrollView
        bounces={false}
        alwaysBounceHorizontal={false}
        alwaysBounceVertical={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        className="shrink grow-0"
        contentContainerStyle={{ paddingHorizontal, gap: isCompact ? 14 : 16 }}
      >
        {children}
      </ScrollView>
      <Box className="flex-row gap-[12px]" style={{ paddingHorizontal }}>
        {footer}
      </Box>
    </Box>
  );
}
