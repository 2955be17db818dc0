import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { SectionCaption } from '../kit/SectionCaption';
import { SettingsPageCard } from '../SettingsPageCard';

interface DeveloperSectionProps {
  title: string;
  description?: string;
  children?: ReactNode;
}

export function DeveloperSection({ title, description, children }: DeveloperSectionProps) {
  return (
    <Box className="gap-[8px]">
      <SectionCaption>{title}</SectionCaption>
      <SettingsPageCard>
        {description ? (
          <Text size="sm" className="px-[14px] pt-[12px] pb-[8px] text-fg-secondary">
            {description}
          </Text>
        ) : null}
        {children}
      </SettingsPageCard>
    </Box>
  );
}
