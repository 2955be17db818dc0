/*
 * Fills the place of an empty list with an icon, a title and, if given, a description and the
 * caller's own content, such as a button.
 */
import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';

interface UCardEmptyStateProps {
  title: string;
  icon: IconGlyph;
  description?: string;
  /**
   * A null child, as UCardOrderHistory passes when no reservation can be started, leaves out the
   * padded box too.
   */
  children?: ReactNode;
}

export function UCardEmptyState({ title, icon, description, children }: UCardEmptyStateProps) {
  return (
    <Box className="items-center gap-[12px] py-[24px]">
      <Box className="h-[56px] w-[56px] items-center justify-center rounded-[18px] bg-brand-action-surface">
        <Icon as={icon} size={26} className="text-brand-accent" />
      </Box>
      <Text className="text-center text-[18px] font-semibold text-fg-primary">{title}</Text>
      {description ? (
        <Text className="text-center text-[13px] leading-[20px] text-fg-secondary">
          {description}
        </Text>
      ) : null}
      {children ? <Box className="w-full pt-[4px]">{children}</Box> : null}
    </Box>
  );
}
