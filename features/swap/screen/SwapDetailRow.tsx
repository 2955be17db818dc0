/*
 * Lays out one label with its value, side by side or stacked in smaller type.
 */
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';

interface SwapDetailRowProps {
  label: string;
  value: string;
  /** Puts a long value, such as an address, under its label. */
  stacked?: boolean;
}

/**
 * Side by side, both texts may shrink, so a long one wraps instead of pushing the other out. The
 * value can be selected for copying.
 */
export function SwapDetailRow({ label, value, stacked = false }: SwapDetailRowProps) {
  return (
    <Box className={stacked ? 'gap-[4px]' : 'flex-row items-start justify-between gap-[12px]'}>
      <Text className={cn('text-[13px] leading-[19px] text-fg-secondary', !stacked && 'shrink')}>
        {label}
      </Text>
      <Text
        selectable
        className={cn(
          'font-semibold text-fg-primary',
          stacked ? 'text-[12px] leading-[17px]' : 'shrink text-right text-[13px] leading-[19px]',
        )}
      >
        {value}
      </Text>
    </Box>
  );
}
