import type { ReactNode } from 'react';

export function PlatformTransferGate({ children }: { children: ReactNode }) {
  return children;
}
