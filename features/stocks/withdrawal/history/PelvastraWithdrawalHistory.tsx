/*
 * Shows past withdrawals as a full-screen layer that switches between a list and the details of
 * one entry. Entries come from `useWithdrawalHistory`, with the withdrawal under way merged in at
 * the top on each render. Choosing an entry stores its request number and, if it hasn't ended,
 * asks the service for its status; the answer updates the entry and also reaches the caller
 * through `onOrder`.
 */
import '@/ui/i18n/messages/pelvastraWithdrawal';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { FadingView } from '@/ui/toolkit/Appearing';
import { Layer } from '@/ui/toolkit/layers/Layer';
import type { WithdrawalClient } from '../openPelvastraWithdrawalClient';
import type { WithdrawalEntry } from '../readWithdrawalHistory';
import { stockWithdrawalOutcome, type WithdrawalOrder } from '../withdrawalRecords';
import { useWithdrawalHistory } from './useWithdrawalHistory';
import { WithdrawalDetail } from './WithdrawalDetail';
import { WithdrawalList } from './WithdrawalList';
import { withPendingFirst } from './withdrawalEntries';

interface PelvastraWithdrawalHistoryProps {
  client: WithdrawalClient;
  walletAddress: string;
  /** The withdrawal under way. */
  pending: WithdrawalEntry | null;
  /**
   * Called when the user goes back from the list; going back from the details only returns to the
   * list.
   */
  onClose: () => void;
  /** Hears of every status that is asked for. */
  onOrder: (order: WithdrawalOrder) => void;
}

export function PelvastraWithdrawalHistory(props: PelvastraWithdrawalHistoryProps) {
  const { client, walletAddress, pending, onClose, onOrder } = props;
  const t = useT();
  const brand = useBrandTokens();
  const { left, right, bottom } = useSafeAreaInsets();
  const history = useWithdrawalHistory(client, onOrder);
  // Only the number is kept, not the entry, so the details show the newest order after a check or
  // refresh. If no entry has that number any more, `selected` is undefined and the list shows
  // again.
  const [selectedNo, setSelectedNo] = useState<string | null>(null);
  const entries = withPendingFirst(history.entries, pending);
  const selected = entries.find((entry) => entry.partnerRequestNo === selectedNo);
  // Serves both the header button and the layer's dismissal. A failed check is forgotten on the
  // way, so that its message doesn't reappear when the entry is opened again.
  const goBack = () => {
    if (!selected) return onClose();
    setSelectedNo(null);
    history.forgetFailure();
  };
  const select = (entry: WithdrawalEntry) => {
    setSelectedNo(entry.partnerRequestNo);
    history.forgetFailure();
    // An entry without an order counts as open, because its status isn't known. Ended ones aren't
    // asked for again, as their outcome is already held.
    const isOpen = !entry.order || stockWithdrawalOutcome(entry.order) === 'pending';
    if (isOpen) void history.check(entry);
  };
  return (
    <Layer name="dialog" onDismiss={goBack}>
      <FadingView
        accessibilityViewIsModal
        style={[
          StyleSheet.absoluteFill,
          {
            backgroundColor: brand.pageBg,
            paddingLeft: left,
            paddingRight: right,
            paddingBottom: bottom,
          },
        ]}
      >
        <FloatingPageHeader
          center={
            <Text
              accessibilityRole="header"
              numberOfLines={2}
              className="text-center text-[18px] font-semibold leading-[24px] text-fg-primary"
            >
              {selected
                ? t('pelvastra.withdrawal.historyDetail')
                : t('pelvastra.withdrawal.history')}
            </Text>
          }
          onBack={goBack}
        />
        {/* The list keeps its place under the details. */}
        <View style={{ flex: 1, display: selected ? 'none' : 'flex' }}>
          <WithdrawalList
            entries={entries}
            history={history}
            walletAddress={walletAddress}
            onSelect={select}
          />
        </View>
        {selected ? (
          <WithdrawalDetail
            entry={selected}
            isChecking={history.checking.includes(selected.partnerRequestNo)}
            hasFailed={history.failedCheck === selected.partnerRequestNo}
            onCheck={() => void history.check(selected)}
          />
        ) : null}
      </FadingView>
    </Layer>
  );
}
