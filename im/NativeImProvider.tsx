import type { ReactNode } from 'react';

/** Messaging has no runtime yet. */
export function NativeImProvider({ children }: { children: ReactNode }) {
  return children;
}
