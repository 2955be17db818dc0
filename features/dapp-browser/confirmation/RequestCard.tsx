/*
 * Draws the card that the signature and the transaction views both fill: a glyph on a tile, a
 * title with a line under it, then the children. It holds no state and translates nothing, so
 * callers pass finished texts.
 */
import type { ReactNode } from 'react';
import { Card } from '@/ui/cards/Card';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';

interface RequestCardProps {
  glyph: IconGlyph;
  title: string;
  subtitle: string;
  /**
   * The card puts no lines between its children; rows that want one bring their own through
   * RuledRow.
   */
  children: ReactNode;
}

/** The frame of what a page wants signed. */
export function RequestCard({ glyph, title, subtitle, children }: RequestCardProps) {
  return (
    <Card className="w-full bg-brand-page-bg px-[14px] py-[12px]">
      <Box className="flex-row items-center gap-[10px] pb-[10px]">
        <Box className="h-[36px] w-[36px] items-center justify-center rounded-[10px] bg-brand-cancel-surface">
          <Icon as={glyph} size={18} className="text-brand-primary-border" />
        </Box>
        <Box className="min-w-0 flex-1">
          <Text className="font-bold text-[15px] leading-[20px]">{title}</Text>
          <Text size="sm" className="text-fg-secondary">
            {subtitle}
          </Text>
        </Box>
      </Box>
      {children}
    </Card>
  );
}
