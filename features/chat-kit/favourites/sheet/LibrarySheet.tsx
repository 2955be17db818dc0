/*
 * Gives a library a sheet of fixed height with a title, a closing button and an optional hint. The
 * content goes below and has to scroll by itself, as the shell's own scrolling is off.
 */
import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';

interface LibrarySheetProps {
  isOpen: boolean;
  title: string;
  hint?: string;
  onClose: () => void;
  children: ReactNode;
}

/** The frame of what can be picked from and sent into a chat. */
export function LibrarySheet({ isOpen, title, hint, onClose, children }: LibrarySheetProps) {
  // Four fifths of the window, rounded down: 844 gives 675.
  const height = Math.floor(useWindowDimensions().height * 0.8);
  return (
    <SheetShell isOpen={isOpen} onClose={onClose} scrollable={false} contentStyle={{ height }}>
      <SheetHeader title={title} onClose={onClose} noBorder />
      {hint ? (
        <Text size="xs" className="px-[18px] pb-[8px] text-center text-fg-secondary">
          {hint}
        </Text>
      ) : null}
      {children}
    </SheetShell>
  );
}
