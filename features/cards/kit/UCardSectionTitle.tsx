/*
 * Draws a section's title as a header for screen readers, with an optional caption below; without
 * one, no gap is left.
 */
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { ucardStyles } from './ucardStyles';

export function UCardSectionTitle({ title, caption }: { title: string; caption?: string }) {
  return (
    <Box className="gap-[6px]">
      <Text
        accessibilityRole="header"
        className="text-[16px] font-semibold leading-[23px] text-fg-primary"
      >
        {title}
      </Text>
      {caption ? <Text className={ucardStyles.footnote}>{caption}</Text> : null}
    </Box>
  );
}
