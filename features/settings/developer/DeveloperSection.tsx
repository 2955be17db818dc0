/*
 * Frames a group of developer settings: a caption above a card, with an optional description ahead
 * of the rows.
 */
import type { ReactNode } from 'react';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { SectionCaption } from '../kit/SectionCaption';

interface DeveloperSectionProps {
  title: string;
  description?: string;
  /**
   * Optional, because a section may consist of its description alone, as when there are no tabs to
   * configure.
   */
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
