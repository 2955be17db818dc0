import { RefreshControl, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { NoFundsAccountNotice } from '../shared/NoFundsAccountNotice';
import type { ContentLocale } from '../shared/useContentLocale';
import type { TicketFundsController } from '../useTicketFundsSession';
import { TicketYieldHistory } from './TicketYieldHistory';
import { useTicketYield } from './useTicketYield';

const SIDE_GAP = 19;

interface YieldHistoryContentProps {
  funds: TicketFundsController;
  locale: ContentLocale | null;
}

export function YieldHistoryContent({ funds, locale }: YieldHistoryContentProps) {
  const t = useT();
  const brand = useBrandTokens();
  const { bottom } = useSafeAreaInsets();
  const { history, enabled, isRefreshing, refresh, page, setPage } = useTicketYield(funds, locale);
  return (
    <ScrollView
      className="flex-1 bg-brand-page-bg"
      showsVerticalScrollIndicator={false}
      contentContainerClassName="gap-[14px]"
      contentContainerStyle={{
        paddingHorizontal: SIDE_GAP,
        paddingBottom: getSystemBottomInset(bottom) + 24,
      }}
      refreshControl={
        <RefreshControl
          colors={[brand.accentHighlight]}
          tintColor={brand.accentHighlight}
          refreshing={isRefreshing}
          onRefresh={() => void refresh()}
        />
      }
    >
      <FloatingPageHeader title={t('ticketAssets.yieldHistoryTitle')} bleed={SIDE_GAP} />
      <Text size="xs" className="text-right text-fg-secondary">
        {t('ticketAssets.yieldHistoryUpdate')}
      </Text>
      {locale === null ? (
        <Text size="sm" style={{ color: brand.errorAccent }}>
          {t('ticketVideo.languageUnavailable')}
        </Text>
      ) : null}
      <NoFundsAccountNotice funds={funds} />
      {funds.session && locale ? (
        <TicketYieldHistory
          data={enabled ? history.data : undefined}
          page={page}
          isLoading={!enabled || history.isPending}
          isFailed={history.isError}
          onPage={setPage}
          onRetry={refresh}
        />
      ) : null}
    </ScrollView>
  );
}
