import type { ReactNode } from 'react';
import { Box } from '@/ui/toolkit/Box';

/** Holds a row together with its buttons. */
export function CommunityCard({ children }: { children: ReactNode }) {
  return (
    <Box className="gap-[12px] rounded-[16px] bg-brand-action-surface p-[16px]">{children}</Box>
  );
}
