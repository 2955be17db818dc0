import type { ReactNode } from 'react';

/** The account security centre has no state to share yet. */
export function AccountSecurityProvider({ children }: { children: ReactNode }) {
  return children;
}
