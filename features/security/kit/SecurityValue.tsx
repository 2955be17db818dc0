/*
 * Shows a label above its value, with a translated "unknown" in place of a missing one.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';

interface SecurityValueProps {
  label: string;
  value: string | number | null | undefined;
  /** For what users may want to copy. */
  selectable?: boolean;
}

export function SecurityValue({ label, value, selectable = false }: SecurityValueProps) {
  const t = useT();
  // Spelled out because a plain truth test would also catch 0, which is a real value and is shown
  // as it is.
  const isUnknown = value === null || value === undefined || value === '';
  return (
    <Box className="gap-[2px]">
      <Text size="xs" className="text-fg-secondary">
        {label}
      </Text>
      <Text selectable={selectable} className="text-fg-primary web:break-words">
        {isUnknown ? t('accountSecurity.unknown') : value}
      </Text>
    </Box>
  );
}
