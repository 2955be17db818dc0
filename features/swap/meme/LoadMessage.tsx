/*
 * Turns the state of a read into a spinner, an error with a retry button, a text for an empty
 * result, or nothing.
 */
import Info from 'lucide-react-native/icons/info';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';

interface LoadMessageProps {
  loading: boolean;
  error: boolean;
  retry: () => void;
  empty?: boolean;
}

/** Stands where data would: it is on its way, it failed, or there is none. */
export function LoadMessage({ loading, error, retry, empty = false }: LoadMessageProps) {
  const t = useT();
  // Loading is tested first, so a retry shows the spinner even if the earlier error is still set.
  if (loading) {
    return (
      <Box className="items-center py-[32px]">
        <Spinner />
      </Box>
    );
  }
  // An error goes before empty, so a failed read doesn't pass for a result without entries.
  if (error) {
    return (
      <Box className="items-center gap-[12px] rounded-[16px] bg-brand-action-surface px-[20px] py-[24px]">
        <Icon as={Info} size="xl" className="text-fg-secondary" />
        <Text accessibilityLiveRegion="polite" className="text-center text-fg-secondary">
          {t('meme.unavailable')}
        </Text>
        <AppButton variant="outline" size="sm" text={t('common.retry')} onPress={retry} />
      </Box>
    );
  }
  // Null leaves the place to the caller, which draws the data itself.
  return empty ? (
    <Text className="py-[24px] text-center text-fg-secondary">{t('meme.empty')}</Text>
  ) : null;
}
