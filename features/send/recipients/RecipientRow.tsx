/*
 * Draws one recipient as a pressable row, with the name and an optional badge above the address.
 * Presses and accessibility actions go through to the pressable unchanged.
 */
import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable, type PressableProps } from '@/ui/toolkit/Pressable';

/**
 * Children are left out because the row builds its own content.
 */
interface RecipientRowProps extends Omit<PressableProps, 'children'> {
  title: string;
  badge?: ReactNode;
  address: string;
}

/** An address to choose, by its name. */
export function RecipientRow({ title, badge, address, ...props }: RecipientRowProps) {
  // The spread comes first, so a className from the caller is overridden by the row's own.
  return (
    <Pressable
      {...props}
      className="min-h-[62px] w-full justify-center gap-[4px] bg-brand-page-bg px-[16px] py-[8px] active:opacity-80"
    >
      <Box className="flex-row items-center gap-[6px]">
        <Text numberOfLines={1} className="shrink font-medium text-fg-primary">
          {title}
        </Text>
        {badge}
      </Box>
      <Text
        numberOfLines={1}
        ellipsizeMode="middle"
        className="font-mono text-[12px] text-fg-secondary"
      >
        {address}
      </Text>
    </Pressable>
  );
}
