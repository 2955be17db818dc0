import type { ReactNode } from 'react';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { ThemeTokenModeProvider } from '@/ui/theme/themeContext';

const SURFACE = { backgroundColor: '#121318', borderColor: 'transparent' };

interface DarkSheetProps {
  isOpen: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** The sheets that lie over a page in the browser are dark whatever the app's theme. */
export function DarkSheet({ children, ...props }: DarkSheetProps) {
  return (
    <ThemeTokenModeProvider mode="dark">
      <SheetShell {...props} showHandle={false} contentStyle={SURFACE}>
        {children}
      </SheetShell>
    </ThemeTokenModeProvider>
  );
}
