/*
 * Shows the history of the selected account as a list that mixes day labels and transactions, with
 * a button to the block explorer fixed beneath it. The hook supplies the rows, the paging state
 * and the actions; this code only decides what stands where. A notice about a failure goes above
 * the rows when there is no further page, and next to the load button when there is one.
 */
import '@/ui/i18n/messages/records';
import { FlashList, type ListRenderItemInfo } from '@shopify/flash-list';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { EmptyLogs } from '@/ui/placeholder/EmptyLogs';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { HistoryLoadNotice } from './HistoryLoadNotice';
import { LoadMoreTxsButton } from './LoadMoreTxsButton';
import { useTxRecordListScreen } from './list/useTxRecordListScreen';
import type { TxListRow } from './listTxsByDay';
import { TxDayLabel } from './TxDayLabel';
import { TxItem } from './TxItem';

/** What the selected account sent, got and allowed, day by day. */
export function TxRecordListScreen() {
  const t = useT();
  const insets = useSafeAreaInsets();
  // A row is either a string, which is a day, or a transaction record. Keys, item types and
  // drawing below all tell them apart by typeof.
  const { rows, address, openExplorer, ...history } = useTxRecordListScreen();
  const { hasData, loading, loadingMore, hasMore, error, refetch, loadMore } = history;
  // Of a further page it stands where that was asked for: the top is out of sight there.
  const notice = error ? (
    <HistoryLoadNotice hasData={hasData} loading={loading} onRetry={() => void refetch(true)} />
  ) : null;
  // An empty list has three faces: a spinner while the first load runs, nothing when an error is
  // set, because the notice already speaks, and otherwise the text for an empty history.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <FlashList
        data={rows}
        keyExtractor={(row) => (typeof row === 'string' ? row : row.id)}
        getItemType={(row) => typeof row}
        renderItem={renderRow}
        extraData={address}
        ListHeaderComponent={hasMore ? null : notice}
        ListEmptyComponent={
          loading && !hasData ? (
            <Spinner className="py-[32px]" />
          ) : error ? null : (
            <EmptyLogs text={t('record.emptyLogs')} className="py-[48px]" />
          )
        }
        ListFooterComponent={
          hasMore ? (
            <>
              {notice}
              <LoadMoreTxsButton loading={loadingMore} onPress={loadMore} />
            </>
          ) : null
        }
        contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: 16 }}
      />
      <Box
        className="items-center px-[16px] pt-[8px]"
        style={{ paddingBottom: getScreenBottomActionPaddingBottom(insets.bottom) }}
      >
        <AppButton
          variant="outline"
          size="sm"
          className="w-auto"
          text={t('record.goToBrowser')}
          onPress={openExplorer}
        />
      </Box>
    </Box>
  );
}

/** Stands outside of the screen so that a further page leaves the rows above it alone. */
function renderRow({ item, extraData: address }: ListRenderItemInfo<TxListRow>) {
  // The address comes in through extraData, so the function needs nothing from the screen's
  // closure and keeps its identity between renders.
  return typeof item === 'string' ? (
    <TxDayLabel day={item} />
  ) : (
    <TxItem tx={item} currentAddress={address} />
  );
}
