/*
 * Puts together the panel of tabs, filters and rows, with the sheet and the dialog that change an
 * order. The tab, the filters, the page and the query come from data; the only state kept here is
 * which order is being cancelled or amended. A row's buttons hand their order up through onCancel
 * and onAmend, which opens the dialog or the sheet, and the change itself runs through
 * cancellation or amendment. RecordList chooses between rows, rows with a warning that they are
 * old, and the empty state.
 */
import '@/ui/i18n/messages/ticketAmend';
import '@/ui/i18n/messages/ticketCancel';
import '@/ui/i18n/messages/ticketRecords';
import '@/ui/i18n/messages/ticketTrade';
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type {
  TicketAmendment,
  TicketCancelBatch,
  TicketCancellation,
  TicketRecordTab,
  TicketTradingData,
} from '../../shared/marketState';
import type { TicketOrder } from '../../shared/orderRecords';
import { PagerRow } from '../../shared/PagerRow';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { AmendmentNotice } from '../changes/AmendmentNotice';
import { CancellationNotice } from '../changes/CancellationNotice';
import { CancelOrderDialog } from '../changes/CancelOrderDialog';
import { TicketAmendSheet } from '../changes/TicketAmendSheet';
import { TicketBatchCancellation } from '../changes/TicketBatchCancellation';
import { OrderActions } from './OrderActions';
import { RecordTabs } from './RecordTabs';
import { describeFilters, isFiltered, NO_FILTERS } from './recordFilters';
import { ScopeInfo } from './ScopeInfo';
import { TextButton } from './TextButton';
import { TicketPositionSummary } from './TicketPositionSummary';
import { TicketRecordEmptyState } from './TicketRecordEmptyState';
import { TicketRecordFilters } from './TicketRecordFilters';
import { TicketRecordRow } from './TicketRecordRow';
import { useAmendmentToast } from './useAmendmentToast';

interface TicketRecordsProps {
  data: TicketTradingData;
  cancellation: TicketCancellation;
  amendment: TicketAmendment;
  batch: TicketCancelBatch;
}

/** The user's orders, position and trades, and what he can change of them. */
export function TicketRecords(props: TicketRecordsProps) {
  const { data, cancellation, amendment } = props;
  const { tab, selection, setFilters } = data;
  const theme = useTicketMarketTheme();
  // Holds the order as it was when its button was pressed, not just its id, so a reload doesn't
  // change what the dialog is given. Null means that no order is chosen; the same goes for the one
  // below.
  const [cancelled, setCancelled] = useState<TicketOrder | null>(null);
  const [amended, setAmended] = useState<TicketOrder | null>(null);
  // Called here and not in RecordList, so the toast also comes when the user has gone to the
  // positions tab meanwhile.
  useAmendmentToast(amendment);
  // The key gives each tab its own filter component, so an unfinished choice isn't carried to
  // another tab. The box around it keeps its 44px on the positions tab too, where there is no
  // filter, so the tabs keep their width. The sheet and the dialog stand outside the list and stay
  // mounted when it goes.
  return (
    <Box className="rounded-[14px] px-[12px] pb-[4px]" style={{ backgroundColor: theme.surface }}>
      <Box className="flex-row items-center gap-[8px]">
        <RecordTabs tab={tab} onChange={data.setTab} />
        <Box className="w-[44px]">
          {tab === 'positions' ? null : (
            <TicketRecordFilters key={tab} value={selection} onChange={setFilters} />
          )}
        </Box>
      </Box>
      {tab === 'positions' ? (
        <TicketPositionSummary data={data} />
      ) : (
        <RecordList {...props} tab={tab} onCancel={setCancelled} onAmend={setAmended} />
      )}
      <TicketAmendSheet order={amended} amendment={amendment} onClose={() => setAmended(null)} />
      <CancelOrderDialog
        order={cancelled}
        canSubmit={cancellation.canSubmit}
        isStale={data.records.isError}
        onClose={() => setCancelled(null)}
        onConfirm={(order) => {
          // Sends the order that the dialog hands back and closes at once, without waiting for the
          // outcome.
          cancellation.submit(order);
          setCancelled(null);
        }}
      />
    </Box>
  );
}

interface RecordListProps extends TicketRecordsProps {
  /**
   * Positions have no list; the parent draws them and narrows the type before it passes the tab
   * on.
   */
  tab: Exclude<TicketRecordTab, 'positions'>;
  onCancel: (order: TicketOrder) => void;
  onAmend: (order: TicketOrder) => void;
}

function RecordList(props: RecordListProps) {
  const { data, tab, cancellation, amendment, batch, onCancel, onAmend } = props;
  const { records, selection, setFilters, setPage } = data;
  // A failed reload can leave earlier rows in records.data, so isError alone doesn't mean that
  // there is nothing to show.
  const { isError, isPending, isFetching } = records;
  const { page } = selection;
  const t = useT();
  // No answer yet and an empty answer both end as an empty list; the flags passed to the empty
  // state tell them apart.
  const items = records.data?.items ?? [];
  const hasItems = items.length > 0;
  // The promise is dropped, as the outcome comes back through the flags of records.
  const reload = () => void records.refetch();
  // One order that can be cancelled is enough. The 'in' check is needed because items may also be
  // trades, which can't be read for this field directly.
  const canChange =
    tab === 'current' && items.some((item) => 'canCancel' in item && item.canCancel);
  // CancellationNotice gets onCancel as its retry, so a retry opens the dialog again instead of
  // sending at once. After a failure the rows stay and their actions get isStale, while the batch
  // actions are told not to show. Pages count from 1, so an empty page 2 is a later page; the
  // pager is drawn below an empty list as well.
  return (
    <Box className="gap-[8px]">
      {isFiltered(selection) ? (
        <Box className="flex-row flex-wrap items-center justify-between">
          <Text className="text-[12px] leading-[17px] text-fg-secondary">
            {describeFilters(selection, t)}
          </Text>
          <TextButton
            text={t('ticketRecords.resetFilters')}
            onPress={() => setFilters(NO_FILTERS)}
          />
        </Box>
      ) : null}
      <TicketBatchCancellation batch={batch} showActions={canChange && !isError} />
      <AmendmentNotice amendment={amendment} />
      <CancellationNotice cancellation={cancellation} onRetry={onCancel} />
      {isError && hasItems ? <StaleNotice onRetry={reload} /> : null}
      {hasItems ? (
        <Box>
          {items.map((record) => (
            <TicketRecordRow
              key={record.id}
              record={record}
              action={
                tab === 'current' && 'canCancel' in record && record.canCancel ? (
                  <OrderActions
                    orderNo={record.id}
                    cancellation={cancellation}
                    amendment={amendment}
                    isStale={isError}
                    onCancel={() => onCancel(record)}
                    onAmend={() => onAmend(record)}
                  />
                ) : null
              }
            />
          ))}
        </Box>
      ) : (
        <TicketRecordEmptyState
          tab={tab}
          loading={isPending}
          failed={isError}
          filtered={isFiltered(selection)}
          laterPage={page > 1}
          onRetry={reload}
          onResetFilters={() => setFilters(NO_FILTERS)}
        />
      )}
      <PagerRow
        page={page}
        nextPage={records.data?.nextPage}
        isFetching={isFetching}
        isError={isError}
        onPage={setPage}
      />
      {hasItems && tab !== 'trades' ? <ScopeInfo tab={tab} /> : null}
    </Box>
  );
}

/**
 * Used only when there are rows left from before the failure. Without rows the empty state carries
 * the error and the retry, so the two don't appear together.
 */
function StaleNotice({ onRetry }: { onRetry: () => void }) {
  const t = useT();
  const theme = useTicketMarketTheme();
  return (
    <Box className="flex-row flex-wrap items-center justify-between">
      <Text
        role="alert"
        className="shrink text-[12px] leading-[17px]"
        style={{ color: theme.sell }}
      >
        {t('ticketTrade.recordsError')}
      </Text>
      <TextButton text={t('common.retry')} onPress={onRetry} />
    </Box>
  );
}
