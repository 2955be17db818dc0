/*
 * Lays out a centred full-screen status from its props alone: a large icon, a title announced as a
 * header, and a description.
 */
import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';

interface BiometricsStatusViewProps {
  icon: IconGlyph;
  iconClassName: string;
  title: string;
  description: string;
  /**
   * Drawn below the description, inside the same centred column; when left out, the icon and the
   * two texts stand alone.
   */
  children?: ReactNode;
}

export function BiometricsStatusView(props: BiometricsStatusViewProps) {
  return (
    <Box className="flex-1 items-center justify-center gap-[16px] bg-brand-page-bg p-[24px]">
      <Icon as={props.icon} size={64} strokeWidth={1.5} className={props.iconClassName} />
      <Text size="xl" accessibilityRole="header" className="text-center font-bold">
        {props.title}
      </Text>
      <Text className="text-center text-fg-secondary">{props.description}</Text>
      {props.children}
    </Box>
  );
}
