import type { ReactNode } from 'react';

/** Calls have no state yet. */
export function NativeImCallProvider({ children }: { children: ReactNode }) {
  return children;
}
