/*
 * What both passcode layouts are given: finished texts and elements, with no logic.
 */
import type { ReactNode } from 'react';

export interface PasscodeLayoutProps {
  progressText: string;
  progressCurrent?: number;
  progressTotal?: number;
  title: string;
  hint: string;
  field: ReactNode;
  button: ReactNode;
  footerNote?: string;
  isCompact: boolean;
}
