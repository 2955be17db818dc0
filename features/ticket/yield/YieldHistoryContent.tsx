/*
 * Shows past payouts one page at a time, with notices for a missing language or funds account. The
 * list appears only when there are both a session and a locale; its page number lives in
 * `useTicketYield`, so `setPage` changes the key of the read and thereby the payouts shown.
 */
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { NoFundsAccountNotice } from '../shared/NoFundsAccountNotice';
import { TicketScrollPage } from '../shared/TicketScrollPage';
import type { ContentLocale } from '../shared/useContentLocale';
import { TicketYieldHistory } from './TicketYieldHistory';
import { useTicketYield } from './useTicketYield';

/**
 * The page's side gap and the header's `bleed` share this value; change them together.
 */
const SIDE_GAP = 19;

interface YieldHistoryContentProps {
  funds: TicketFundsController;
  locale: ContentLocale | null;
}

export function YieldHistoryContent({ funds, locale }: YieldHistoryContentProps) {
  const t = useT();
  const brand = useBrandTokens();
  // The status is read here too, though it is not shown: its times set when the payouts are read
  // again.
  const { history, enabled, isRefreshing, refresh, page, setPage } = useTicketYield(funds, locale);
  // With a session and a locale but a read not yet enabled, the list counts as loading rather than
  // empty. A failure is passed beside the data, not in place of it as in `YieldContent`.
  return (
    <TicketScrollPage sideGap={SIDE_GAP} gap={14} isRefreshing={isRefreshing} onRefresh={refresh}>
      <FloatingPageHeader title={t('ticketAssets.yieldHistoryTitle')} bleed={SIDE_GAP} />
      <Text size="xs" className="text-right text-fg-secondary">
        {t('ticketAssets.yieldHistoryUpdate')}
      </Text>
      {locale === null ? (
        <Text role="alert" size="sm" style={{ color: brand.errorAccent }}>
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
    </TicketScrollPage>
  );
}
