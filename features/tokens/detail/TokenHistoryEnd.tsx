/*
 * Picks one thing to show below the history; the order of the tests decides which state wins.
 */
import { HistoryLoadNotice } from '@/features/history/HistoryLoadNotice';
import { LoadMoreTxsButton } from '@/features/history/LoadMoreTxsButton';
import { useT } from '@/ui/i18n/t';
import { EmptyLogs } from '@/ui/placeholder/EmptyLogs';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { TokenHistory } from './useTokenHistory';

/** What stands under the history's rows, or in their place. */
export function TokenHistoryEnd({ history }: { history: TokenHistory }) {
  const { rows, loading, loadingMore, hasMore, error, refetch, loadMore } = history;
  const t = useT();
  const hasRows = rows.length > 0;
  // With rows in view, a reload shows no spinner here.
  if (loading && !hasRows) return <Spinner className="py-[32px]" />;
  // Tested before hasMore, so after a failure the user gets a retry instead of the button for
  // more.
  if (error) {
    return (
      <HistoryLoadNotice
        compact
        hasData={hasRows}
        loading={loading}
        onRetry={() => void refetch(true)}
      />
    );
  }
  if (hasMore) return <LoadMoreTxsButton loading={loadingMore} onPress={loadMore} />;
  return hasRows ? null : <EmptyLogs text={t('record.emptyLogs')} className="py-[32px]" />;
}
