import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';
import { CoverableView } from '../toolkit/layers/CoverableView';

/** Screens that others lie over stay drawn: neither keys nor screen readers get into them. */
export function ScreenInFront({ children }: { children: ReactNode }) {
  return (
    <CoverableView isCovered={!useIsFocused()} style={{ flex: 1 }}>
      {children}
    </CoverableView>
  );
}
