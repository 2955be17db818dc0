/*
 * Shows a spinner or search icon, the picker's explanation and up to two buttons, all taken from
 * the picker's state.
 */
import Search from 'lucide-react-native/icons/search';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { TokenPicker } from './useTokenPicker';

/** Stands where the list would: why there is none, and the way on. */
export function PickerNotice({ picker }: { picker: TokenPicker }) {
  const t = useT();
  // The buttons are independent: `canRetry` follows a failed or rate-limited look-up, while
  // `abandon` exists only as long as a chosen token is pending. A chosen token whose look-up was
  // rate limited therefore gets both, and a typed address that failed gets just the retry.
  return (
    <Box className="items-center gap-[14px] px-[32px] pt-[48px]">
      {picker.isLookingUp ? <Spinner /> : <Icon as={Search} size={28} className="text-fg-muted" />}
      <Text accessibilityLiveRegion="polite" className="text-center text-fg-secondary">
        {t(picker.emptyText)}
      </Text>
      {picker.canRetry ? (
        <AppButton
          variant="outline"
          size="sm"
          text={t('nativeSwap.retry')}
          onPress={picker.retry}
        />
      ) : null}
      {picker.abandon ? (
        <AppButton variant="ghost" size="sm" text={t('common.cancel')} onPress={picker.abandon} />
      ) : null}
    </Box>
  );
}
