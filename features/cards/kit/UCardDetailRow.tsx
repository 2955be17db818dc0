/*
 * Shows a label with its value in one of two layouts, side by side for short values or stacked for
 * selectable ones.
 */
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

interface UCardDetailRowProps {
  label: string;
  value: string;
  /** For addresses, hashes and order numbers: people copy them by selecting. */
  selectable?: boolean;
}

export function UCardDetailRow({ label, value, selectable = false }: UCardDetailRowProps) {
  const title = <Text className="text-[13px] leading-[20px] text-fg-secondary">{label}</Text>;
  // Stacking gives a long value the full width, and on the web it may break at any character,
  // since a hash has no spaces to wrap at.
  if (selectable) {
    return (
      <Box className="gap-[6px]">
        {title}
        <Text
          selectable
          textBreakStrategy="simple"
          className="text-[14px] font-medium leading-[21px] text-fg-primary web:break-all"
        >
          {value}
        </Text>
      </Box>
    );
  }
  return (
    <Box className="flex-row flex-wrap items-center justify-between gap-x-[16px] gap-y-[6px]">
      {title}
      <Text className="ml-auto text-right text-[14px] font-medium leading-[21px] text-fg-primary">
        {value}
      </Text>
    </Box>
  );
}
