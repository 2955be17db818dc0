/*
 * Pads a screen's bottom actions so that they keep their distance from the lower edge.
 */
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { getScreenBottomActionPaddingBottom } from './bottomInsets';

export interface ScreenFooterButtonProps {
  children: ReactNode;
  contentClassName?: string;
  surfaceClassName?: string;
}

/** The action bar at the bottom of a screen, clear of the system's own bar. */
export function ScreenFooterButton(props: ScreenFooterButtonProps) {
  const { children, contentClassName, surfaceClassName = 'bg-brand-page-bg' } = props;
  const insets = useSafeAreaInsets();
  // With no inset now or at start the bottom padding is 24 + 20 = 44; an inset of 48 makes it 68.
  return (
    <Box
      className={cn('px-[16px] pt-3', surfaceClassName, contentClassName)}
      style={{ paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom) }}
    >
      {children}
    </Box>
  );
}
