import { use } from 'react';
import { ThemeContext } from '@/ui/theme/themeContext';

/** Marks the viewer's own seat in every view of a live room. */
export function useLiveSelfSeatAccent(): string {
  return use(ThemeContext).mode === 'dark' ? '#69BCFF' : '#1B63AA';
}
