import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

interface SectionProps {
  title: string;
  children: ReactNode;
}

export function Section({ title, children }: SectionProps) {
  return (
    <Box className="gap-[10px]">
      <Text role="heading" className="text-lg font-semibold text-fg-primary">
        {title}
      </Text>
      {children}
    </Box>
  );
}
