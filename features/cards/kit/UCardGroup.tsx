import type { ReactNode } from 'react';
import { Box } from '@/ui/toolkit/Box';

/** A panel of things that belong together. */
export function UCardGroup({ children }: { children: ReactNode }) {
  return (
    <Box className="gap-[16px] rounded-[20px] bg-brand-action-surface p-[20px]">{children}</Box>
  );
}
