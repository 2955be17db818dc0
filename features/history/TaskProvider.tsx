import type { ReactNode } from 'react';

/** The background tasks have no queue yet. */
export function TaskProvider({ children }: { children: ReactNode }) {
  return children;
}
