import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

/** A value that the buyer may want to copy; it takes a line of its own where both don't fit. */
export function CheckoutRow({ label, value }: { label: string; value: string }) {
  return (
    <Box className="flex-row flex-wrap items-baseline justify-between gap-x-[12px] gap-y-[2px]">
      <Text className="text-[13px] leading-[19px] text-fg-secondary">{label}</Text>
      <Text selectable className="text-[15px] font-semibold leading-[21px] text-fg-primary">
        {value}
      </Text>
    </Box>
  );
}
