import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';

/** Something about the titles didn't work; they have to be read anew. */
export function TitlesNotice({ onRetry }: { onRetry: () => void }) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  return (
    <>
      <Text accessibilityRole="alert" className="text-center" style={{ color: errorAccent }}>
        {t('groupTitles.unavailable')}
      </Text>
      <AppButton text={t('common.retry')} variant="outline" onPress={onRetry} />
    </>
  );
}
