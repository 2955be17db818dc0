/*
 * Hands its children back unchanged, with no context or state added.
 */
import type { ReactNode } from 'react';

export function PlatformWinddownProvider({ children }: { children: ReactNode }) {
  return children;
}
