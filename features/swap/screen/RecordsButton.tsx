/*
 * Draws an icon button that pushes the record route, so going back returns to the page it was
 * pressed on. The icon has no text, hence the accessibility label, and the hitSlop stretches the
 * 32-point height to 48 for touches.
 */
import { router } from 'expo-router';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import { useT } from '@/ui/i18n/t';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

/** To the history; a pill where it stands in the page, plain in a header. */
export function RecordsButton({ isPill = false }: { isPill?: boolean }) {
  const t = useT();
  return (
    <Pressable
      accessibilityLabel={t('nativeSwap.swapRecords')}
      hitSlop={8}
      onPress={() => router.push('/record')}
      className={cn(
        'h-[32px] items-center justify-center active:opacity-70',
        isPill ? 'rounded-full bg-brand-action-surface px-[12px]' : 'w-[32px]',
      )}
    >
      <Icon as={ReceiptText} size="lg" />
    </Pressable>
  );
}
