/*
 * Draws the withdrawal history as a scrolling list with pull-to-refresh, a header naming the
 * wallet, and a footer for further pages. The loading state comes from the history hook, and the
 * entries are passed separately because the parent has merged in the withdrawal under way. The
 * empty view and the footer divide the work between them: a failed load is told by the footer,
 * while the empty view shows either a spinner or the hint that there are no withdrawals.
 */
import ArrowDownLeft from 'lucide-react-native/icons/arrow-down-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import History from 'lucide-react-native/icons/history';
import { FlatList, RefreshControl } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { WithdrawalEntry } from '../readWithdrawalHistory';
import { useEntryTexts } from './useEntryTexts';
import type { useWithdrawalHistory } from './useWithdrawalHistory';
import { WithdrawalBadge } from './WithdrawalBadge';

/**
 * Derived from the hook, so the list follows its shape without a second declaration.
 */
type WithdrawalHistory = ReturnType<typeof useWithdrawalHistory>;

interface WithdrawalListProps {
  entries: WithdrawalEntry[];
  history: WithdrawalHistory;
  /**
   * Shortened in the header to its first 8 and last 6 characters: a 42-character address shows as
   * 15, the ellipsis included.
   */
  walletAddress: string;
  onSelect: (entry: WithdrawalEntry) => void;
}

/**
 * Rows are keyed by request number, so `entries` must hold each number once.
 */
export function WithdrawalList({ entries, history, walletAddress, onSelect }: WithdrawalListProps) {
  const t = useT();
  return (
    <FlatList
      data={entries}
      keyExtractor={(entry) => entry.partnerRequestNo}
      contentContainerStyle={{ padding: 18, gap: 10 }}
      refreshControl={
        <RefreshControl
          refreshing={history.phase === 'refresh'}
          onRefresh={() => void history.refresh()}
        />
      }
      ListHeaderComponent={
        <Text className="text-[13px] leading-[19px] text-fg-secondary">
          {`${t('pelvastra.withdrawal.historyWallet')} · ${walletAddress.slice(0, 8)}…${walletAddress.slice(-6)}`}
        </Text>
      }
      ListEmptyComponent={<NoWithdrawals history={history} />}
      ListFooterComponent={<More history={history} />}
      renderItem={({ item }) => <Row entry={item} onPress={() => onSelect(item)} />}
    />
  );
}

function Row({ entry, onPress }: { entry: WithdrawalEntry; onPress: () => void }) {
  const t = useT();
  // The amount is undefined unless both number and asset are known; the row then shows a general
  // title instead. Source and time are joined by a dot, or stand alone if the other is missing.
  const { amount, source, time } = useEntryTexts(entry);
  return (
    <Pressable
      onPress={onPress}
      className="flex-row items-center gap-[12px] rounded-[16px] bg-brand-action-surface p-[14px] active:opacity-80"
    >
      <Icon as={ArrowDownLeft} size="lg" className="text-brand-accent" />
      <Box className="min-w-0 flex-1 gap-[4px]">
        <Box className="flex-row flex-wrap items-center justify-between gap-x-[8px]">
          <Text className="text-[15px] font-semibold text-fg-primary">
            {amount ?? t('pelvastra.withdrawal.historyOrder')}
          </Text>
          <WithdrawalBadge order={entry.order} />
        </Box>
        {source || time ? (
          <Text className="text-[12px] leading-[18px] text-fg-secondary">
            {[source, time].filter(Boolean).join(' · ')}
          </Text>
        ) : null}
      </Box>
      <Icon as={ChevronRight} size="sm" className="text-fg-muted" />
    </Pressable>
  );
}

function NoWithdrawals({ history }: { history: WithdrawalHistory }) {
  const t = useT();
  // The order matters. After a failure nothing may claim that the history is empty, and the footer
  // offers the retry; during a load the spinner stands in. Only a finished, successful load with
  // no entries reaches the empty text.
  if (history.failedPhase) return null;
  if (history.phase) return <Spinner className="my-[32px]" />;
  return (
    <Box className="items-center gap-[8px] py-[48px]">
      <Icon as={History} size={28} className="text-fg-muted" />
      <Text className="text-[16px] font-semibold text-fg-primary">
        {t('pelvastra.withdrawal.historyEmpty')}
      </Text>
      <Text className="text-center text-[13px] text-fg-secondary">
        {t('pelvastra.withdrawal.historyEmptyHint')}
      </Text>
    </Box>
  );
}

function More({ history }: { history: WithdrawalHistory }) {
  const t = useT();
  // One button serves both retry and next page; `loadNext` picks which from the failed phase. It
  // is disabled during any load, since the hook would ignore the press anyway.
  const { failedPhase, nextCursor, phase } = history;
  // With no failure and no cursor the last page is reached, and the footer disappears.
  if (!failedPhase && !nextCursor) return null;
  return (
    <Box className="items-center gap-[8px] py-[8px]">
      {failedPhase ? (
        <Text accessibilityLiveRegion="polite" className="text-[13px] text-fg-secondary">
          {t('pelvastra.withdrawal.historyFailed')}
        </Text>
      ) : null}
      <AppButton
        variant="ghost"
        size="sm"
        text={
          failedPhase ? t('pelvastra.withdrawal.tryAgain') : t('pelvastra.withdrawal.historyMore')
        }
        loading={phase === 'more'}
        disabled={phase !== null}
        onPress={() => void history.loadNext()}
      />
    </Box>
  );
}
