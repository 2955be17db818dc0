/*
 * Sets a label and its value at opposite ends of a row that wraps when they do not fit; the value
 * is selectable, and its equal-width digits line up across stacked lines.
 */
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

interface FigureLineProps {
  label: string;
  value: string;
  isStrong?: boolean;
}

export function FigureLine({ label, value, isStrong = false }: FigureLineProps) {
  return (
    <Box className="flex-row flex-wrap justify-between gap-x-[12px]">
      <Text size="sm" className="text-fg-secondary">
        {label}
      </Text>
      <Text
        selectable
        size="sm"
        className={isStrong ? 'font-semibold text-fg-primary' : 'text-fg-primary'}
        style={{ fontVariant: ['tabular-nums'] }}
      >
        {value}
      </Text>
    </Box>
  );
}
