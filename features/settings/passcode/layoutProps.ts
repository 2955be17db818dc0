import type { ReactNode } from 'react';

export interface PasscodeLayoutProps {
  progressText: string;
  progressCurrent?: number;
  progressTotal?: number;
  title: string;
  hint: string;
  field: ReactNode;
  footerNote?: string;
  primaryLabel: string;
  onPrimary: () => void;
  primaryDisabled?: boolean;
  primaryLoading?: boolean;
  isCompact: boolean;
}
