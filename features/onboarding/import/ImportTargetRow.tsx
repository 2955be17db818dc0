/*
 * Draws a network icon beside a label, a title and an optional subtitle, with room for an element
 * at the end. It doesn't react to presses itself: the private key selector wraps it in a
 * Pressable, while the phrase screen shows it plain.
 */
import type { ReactNode } from 'react';
import type { Network } from '@/config/network';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

interface ImportTargetRowProps {
  network: Network;
  label: string;
  title: string;
  /**
   * Left out or empty, its line isn't rendered at all.
   */
  subtitle?: string;
  /**
   * Comes after the text column, which may shrink, so a long title doesn't push it out of the row.
   */
  trailing?: ReactNode;
}

/** What the secret will be read as. */
export function ImportTargetRow(props: ImportTargetRowProps) {
  return (
    <Box className="w-full flex-row items-center gap-[12px] rounded-[14px] bg-brand-action-surface px-[14px] py-[12px]">
      <NetworkIcon network={props.network} size={36} showTestnetBadge={false} />
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text size="xs" className="text-fg-muted">
          {props.label}
        </Text>
        <Text className="font-semibold">{props.title}</Text>
        {props.subtitle ? (
          <Text size="xs" className="text-fg-secondary">
            {props.subtitle}
          </Text>
        ) : null}
      </Box>
      {props.trailing}
    </Box>
  );
}
