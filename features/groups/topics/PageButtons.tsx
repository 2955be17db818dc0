import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';

interface PageButtonsProps {
  disabled: boolean;
  /** Null where there is no such page. */
  previous: (() => void) | null;
  next: (() => void) | null;
}

/** For lists that show one page at a time. */
export function PageButtons({ disabled, previous, next }: PageButtonsProps) {
  const t = useT();
  if (!previous && !next) return null;
  const common = { variant: 'outline', className: 'flex-1', disabled } as const;
  return (
    <Box className="flex-row gap-[8px]">
      {previous ? (
        <AppButton {...common} text={t('groupTopicProfile.previousPage')} onPress={previous} />
      ) : null}
      {next ? <AppButton {...common} text={t('community.loadMore')} onPress={next} /> : null}
    </Box>
  );
}
