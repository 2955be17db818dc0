import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

/** Something of the identity that people may want to copy. */
export function IdentityCard({ label, value }: { label: string; value: string }) {
  return (
    <Box className="gap-[4px] rounded-[16px] bg-brand-action-surface p-[14px]">
      <Text size="xs" className="text-fg-muted">
        {label}
      </Text>
      <Text selectable>{value}</Text>
    </Box>
  );
}
