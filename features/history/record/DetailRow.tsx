import Copy from 'lucide-react-native/icons/copy';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface DetailRowProps {
  label: string;
  value: string;
  onCopy?: () => void;
  /** Keeps a long value on one line, by its ends. */
  truncate?: boolean;
}

export function DetailRow({ label, value, onCopy, truncate = false }: DetailRowProps) {
  const t = useT();
  return (
    <Box className="flex-row items-start justify-between gap-[16px] py-[8px]">
      <Text size="sm" className="shrink-0 text-fg-muted">
        {label}
      </Text>
      <Box className="min-w-0 flex-1 flex-row items-center justify-end gap-[8px]">
        <Text
          size="sm"
          numberOfLines={truncate ? 1 : undefined}
          className="min-w-0 shrink text-right text-fg-primary"
        >
          {truncate ? formatAddress(value, 8, 6) : value}
        </Text>
        {onCopy ? (
          <Pressable
            accessibilityLabel={`${t('common.copy')} ${label}`}
            hitSlop={12}
            onPress={onCopy}
            className="active:opacity-70"
          >
            <Icon as={Copy} size={14} className="text-fg-secondary" />
          </Pressable>
        ) : null}
      </Box>
    </Box>
  );
}
