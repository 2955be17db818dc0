/*
 * Shows the payouts of the user's packages page by page, grouped by day. useTicketPackagePayouts
 * supplies the query and the page number, and this component turns the query's flags into a
 * spinner, a failure or the list. All three need a funds session, as does the pager; without one
 * only the header and the account parts remain. Days does the grouping and draws the cards.
 */
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { TicketPageHeader } from '../asset-views/TicketPageHeader';
import { NoFundsAccountNotice } from '../shared/NoFundsAccountNotice';
import { PagerRow } from '../shared/PagerRow';
import { ReadFailure } from '../shared/ReadFailure';
import { TicketScrollPage } from '../shared/TicketScrollPage';
import { groupPayouts } from './groupPayouts';
import type { TicketPackagePayout } from './packageRecords';
import { TicketPackagePayoutCard } from './TicketPackagePayoutCard';
import { usePackageStyles } from './usePackageStyles';
import { useTicketPackagePayouts } from './useTicketPackagePayouts';

/**
 * Shared by the page as its side gap and by the header as its bleed, so that both change together.
 */
const SIDE_GAP = 19;

export function PayoutsContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const brand = useBrandTokens();
  const { query, enabled, page, setPage, refresh } = useTicketPackagePayouts(funds);
  const { data, isPending, isFetching, isError } = query;
  // A query that isn't enabled yet counts as loading, so the spinner shows instead of a blank
  // space.
  const isLoading = !enabled || isPending;
  // The first load shows the spinner and a later fetch the refresh indicator, never both: enabled,
  // fetching and no longer pending gives isLoading false and isRefreshing true. An error wins over
  // data that is still held, so the list gives way to the failure. The pager is drawn in each of
  // these states.
  return (
    <TicketScrollPage
      sideGap={SIDE_GAP}
      gap={14}
      isRefreshing={enabled && isFetching && !isPending}
      onRefresh={refresh}
    >
      <TicketPageHeader title={t('ticketPackages.payoutsTitle')} asset="package" bleed={SIDE_GAP} />
      <TicketFundsAccess compact controller={funds} />
      <NoFundsAccountNotice funds={funds} />
      {funds.session ? (
        <>
          {isLoading ? <Spinner color={brand.accentHighlight} /> : null}
          {!isLoading && isError ? (
            <ReadFailure text={t('ticketPackages.loadError')} onRetry={refresh} />
          ) : null}
          {!isLoading && !isError && data ? <Days payouts={data.items} /> : null}
          <PagerRow
            page={page}
            nextPage={data?.nextPage}
            isFetching={isLoading}
            isError={isError}
            onPage={setPage}
          />
        </>
      ) : null}
    </TicketScrollPage>
  );
}

/**
 * Gets the payouts of the current page only, so a day that runs over a page break shows just its
 * part here.
 */
function Days({ payouts }: { payouts: readonly TicketPackagePayout[] }) {
  const t = useT();
  const styles = usePackageStyles();
  // Without this test an empty page would draw nothing at all, as there would be no days to map.
  if (payouts.length === 0) {
    return (
      <Text size="sm" className="py-[24px] text-center text-fg-secondary">
        {t('ticketPackages.empty.payouts')}
      </Text>
    );
  }
  // The day is both heading and React key, so groupPayouts must return each day once. The first
  // row of a card has no divider: three payouts get two.
  return groupPayouts(payouts).map(({ day, items }) => (
    <Box key={day} className="gap-[8px]">
      <Text size="xs" className="text-fg-secondary">
        {day}
      </Text>
      <Box className="px-[12px]" style={styles.card}>
        {items.map((item, index) => (
          <Box key={item.id} style={index === 0 ? undefined : styles.divider}>
            <TicketPackagePayoutCard item={item} />
          </Box>
        ))}
      </Box>
    </Box>
  ));
}
