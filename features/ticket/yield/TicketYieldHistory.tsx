/*
 * Shows one page of payouts as a table, or a spinner or a failure in its place, with the pager
 * below. The parent holds the page number and the data; turning a page and trying again go back to
 * it through callbacks. Column heads and payouts pass through the same `Row`, so their columns
 * share the same widths.
 */
import BigNumber from 'bignumber.js';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { PagerRow } from '../shared/PagerRow';
import { ReadFailure } from '../shared/ReadFailure';
import { useTicketTheme } from '../shared/useTicketTheme';
import { TicketAssetIcon } from '../TicketAssetIcon';
import { formatTicketPoints } from './formatTicketPoints';
import type { TicketYieldPayout, TicketYieldPayoutPage } from './yieldRecords';

interface TicketYieldHistoryProps {
  data?: TicketYieldPayoutPage;
  page: number;
  isLoading: boolean;
  isFailed: boolean;
  onPage: (page: number) => void;
  onRetry: () => Promise<void>;
}

/** One page of payouts as a table. */
export function TicketYieldHistory(props: TicketYieldHistoryProps) {
  const { data, page, isLoading, isFailed, onPage, onRetry } = props;
  const t = useT();
  // One of the three parts shows at a time. Loading comes before failure and failure before data,
  // so rows still held from an earlier read are hidden while a read runs or after it failed.
  // Having no data without loading counts as a failure too. The pager stays in every case.
  return (
    <>
      {isLoading ? <Spinner /> : null}
      {!isLoading && (isFailed || !data) ? (
        <ReadFailure text={t('ticketYield.historyError')} onRetry={onRetry} />
      ) : null}
      {!isLoading && !isFailed && data ? <Payouts items={data.items} /> : null}
      <PagerRow
        page={page}
        nextPage={data?.nextPage}
        isFetching={isLoading}
        isError={isFailed}
        onPage={onPage}
      />
    </>
  );
}

function Payouts({ items }: { items: readonly TicketYieldPayout[] }) {
  const t = useT();
  // The column heads stay on an empty page, with the text for it below them.
  return (
    <Box>
      <Row
        day={<Heading text={t('ticketAssets.yieldHistorySnapshot')} />}
        holdings={<Heading text={t('ticketAssets.yieldHistoryHoldings')} />}
        close={<Heading text={t('ticketAssets.yieldHistoryClose')} />}
        amount={<Heading text={t('ticketAssets.yieldHistoryAmount')} />}
      />
      {items.map((payout) => (
        <PayoutRow key={payout.id} payout={payout} />
      ))}
      {items.length === 0 ? (
        <Text size="sm" className="py-[24px] text-center text-fg-secondary">
          {t('ticketYield.empty')}
        </Text>
      ) : null}
    </Box>
  );
}

function Heading({ text }: { text: string }) {
  return <Text className="text-[11px] leading-[16px] text-fg-secondary">{text}</Text>;
}

/**
 * `toFixed()` without an argument writes the count in full: "1.500" becomes "1.5", and a very
 * large count gets no exponent. The date "2026-05-06" is shown as "2026/05/06".
 */
function PayoutRow({ payout }: { payout: TicketYieldPayout }) {
  const { settleDate, standardShares, basis, closePrice, ptsAmount } = payout;
  const t = useT();
  const { positive } = useTicketTheme();
  // Decides only the words below the count; the number is shown the same way for every basis.
  const isWhole = basis === 't1_entitlement_v1';
  const figure = 'text-[12px] leading-[18px]';
  return (
    <Row
      day={
        <Numeric
          selectable
          text={settleDate.replaceAll('-', '/')}
          className="text-[11px] leading-[18px]"
        />
      }
      holdings={
        <>
          <Numeric selectable text={BigNumber(standardShares).toFixed()} className={figure} />
          <Text className="text-[10px] leading-[14px] text-fg-secondary">
            {t(isWhole ? 'ticketYield.numberedCount' : 'ticketYield.legacyCount')}
          </Text>
        </>
      }
      close={
        <Numeric
          selectable
          text={`$${closePrice}`}
          className={figure}
          style={{ color: positive }}
        />
      }
      amount={
        <Box className="flex-row items-center gap-[4px]">
          <TicketAssetIcon asset="pts" size={20} />
          <Numeric
            selectable
            text={formatTicketPoints(ptsAmount)}
            weight="semibold"
            className={figure}
          />
        </Box>
      }
    />
  );
}

/**
 * Every column has to be passed, so one that is left out fails the type check instead of shifting
 * the others.
 */
type RowProps = Record<'day' | 'holdings' | 'close' | 'amount', ReactNode>;

/** The amount moves below the others where the window is narrow or the text large. */
function Row({ day, holdings, close, amount }: RowProps) {
  const { border } = useTicketTheme();
  // The columns grow with the text. At a scale of 1 the first three take 70 + 100 + 70 = 240 and
  // the amount at least 90, so a row narrower than 330 wraps; at 1.5 that limit is 495. The amount
  // grows to fill its line and stays at the right edge on either one.
  const scale = useFontScale();
  return (
    <View style={[styles.row, { borderColor: border }]}>
      <View style={{ width: 70 * scale }}>{day}</View>
      <View style={{ width: 100 * scale }}>{holdings}</View>
      <View style={{ width: 70 * scale }}>{close}</View>
      <View style={[styles.amount, { minWidth: 90 * scale }]}>{amount}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  amount: { flexGrow: 1, alignItems: 'flex-end' },
});
