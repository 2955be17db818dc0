/*
 * Draws one labelled address of a transaction with a button to copy it. The address is shortened
 * to fit a single line, so the row can't serve as the source of the copy and leaves that to its
 * caller.
 */
import Copy from 'lucide-react-native/icons/copy';
import { formatAddressForFontScale } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { RuledRow } from './RuledRow';

interface TransactionAddressRowProps {
  label: string;
  address: string;
  /**
   * The caller must copy the full address, not the form that is shown, such as
   * 0x70997970...17dc79C8.
   */
  onCopy: () => void;
}

export function TransactionAddressRow({ label, address, onCopy }: TransactionAddressRowProps) {
  const t = useT();
  // Enlarged text takes more room, so the shortening is given the user's font scale.
  const fontScale = useFontScale();
  return (
    <RuledRow className="flex-row items-center gap-[8px]">
      <Text size="sm" className="flex-1 text-fg-secondary">
        {label}
      </Text>
      <Text numberOfLines={1} className="font-medium font-mono text-[12px] text-fg-primary">
        {formatAddressForFontScale(address, fontScale)}
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${t('common.copy')} ${label}`}
        hitSlop={8}
        onPress={onCopy}
        className="h-[24px] w-[24px] items-center justify-center active:opacity-70"
      >
        <Icon as={Copy} size={14} className="text-fg-secondary" />
      </Pressable>
    </RuledRow>
  );
}
