/*
 * Lays out the withdrawal sheet around one flow, whose state picks what is shown. Terms of an
 * active withdrawal come first, then the form once a quote is there, then a spinner unless loading
 * has failed. The review and authorization dialogs sit beside the sheet rather than inside it, and
 * the history takes the sheet's place while it is open.
 */
import type { WithdrawalProps } from './useWithdrawalFlow';
import '@/ui/i18n/messages/pelvastraWithdrawal';
import '@/ui/i18n/messages/ticketFunds';
import History from 'lucide-react-native/icons/history';
import { Keyboard } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { AuthorizationDialog } from '@/wallet/sheets/AuthorizationDialog';
import { PelvastraWithdrawalHistory } from './history/PelvastraWithdrawalHistory';
import { toPendingEntry } from './history/withdrawalEntries';
import { useWithdrawalFlow } from './useWithdrawalFlow';
import { WithdrawalActions } from './WithdrawalActions';
import { WithdrawalForm } from './WithdrawalForm';
import { WithdrawalReviewDialog } from './WithdrawalReviewDialog';
import { WithdrawalSummary } from './WithdrawalSummary';

/** Pays USDT out of the stock account to the wallet that signed in. */
export function PelvastraWithdrawal(props: WithdrawalProps) {
  const t = useT();
  const { request } = props;
  // The hint tells which balance the money leaves, and the wallet's address is the one shown as
  // receiver in the review.
  const { hint, wallet } = request;
  const { flow, state, authorization, isEnded } = useWithdrawalFlow(props);
  const { client, quote, activeTerms, order, error, busy, isHistoryShown } = state;
  // Any source other than FUNDING gets the contract title.
  const title =
    hint.source === 'FUNDING'
      ? t('pelvastra.withdrawal.fundingTitle')
      : t('pelvastra.withdrawal.contractTitle');
  const close = () => {
    // While the flow is busy, neither the header nor a dismissed sheet ends the request, so a
    // running step isn't cut off from its view.
    if (!busy) request.close();
  };
  // Shared by the header button and the actions below the form. The keyboard is dismissed first,
  // since the amount field may still have focus when the sheet gives way to the history.
  const openHistory = () => {
    Keyboard.dismiss();
    flow.showHistory(true);
  };
  // The sheet's isOpen is the reverse of isHistoryShown, so the two are not open together. The
  // history also needs the client, which is why its button is missing until there is one. An
  // active withdrawal is passed to the history as a pending entry, and takeOrder receives an order
  // from there.
  return (
    <>
      <BottomSheet isOpen={!isHistoryShown} onClose={close} avoidKeyboard>
        <SheetHeader title={title} titleClassName="px-[68px]" onClose={close}>
          {client ? <HistoryButton disabled={busy} onPress={openHistory} /> : null}
        </SheetHeader>
        <Box
          className="gap-[14px] p-[18px]"
          onLayout={({ nativeEvent }) => {
            const { width, height } = nativeEvent.layout;
            // Reports the page as displayed once the content has a real size; a layout of zero
            // width or height doesn't count. It can be called again with each later layout.
            if (width > 0 && height > 0) request.displayed();
          }}
        >
          {error ? (
            <Text accessibilityLiveRegion="polite" className="text-[14px] text-brand-warning-text">
              {t(error)}
            </Text>
          ) : null}
          {activeTerms ? (
            <WithdrawalSummary terms={activeTerms} order={order} hint={hint} />
          ) : quote ? (
            <WithdrawalForm flow={flow} state={state} quote={quote} request={request} />
          ) : error ? null : (
            <Spinner className="my-[24px]" />
          )}
          <WithdrawalActions
            flow={flow}
            state={state}
            request={request}
            isEnded={isEnded}
            onHistory={openHistory}
          />
        </Box>
      </BottomSheet>
      <WithdrawalReviewDialog flow={flow} review={state.review} address={wallet.address} />
      <AuthorizationDialog title={title} authorization={authorization} />
      {isHistoryShown && client ? (
        <PelvastraWithdrawalHistory
          client={client}
          walletAddress={wallet.address}
          pending={activeTerms ? toPendingEntry(activeTerms, order, client, wallet) : null}
          onClose={() => flow.showHistory(false)}
          onOrder={flow.takeOrder}
        />
      ) : null}
    </>
  );
}

/**
 * Placed absolutely at the left of the header, so it takes no room from the title, whose side
 * padding keeps the text clear of it.
 */
function HistoryButton({ disabled, onPress }: { disabled: boolean; onPress: () => void }) {
  const t = useT();
  return (
    <Pressable
      accessibilityLabel={t('pelvastra.withdrawal.history')}
      disabled={disabled}
      onPress={onPress}
      className="absolute left-[12px] top-0 min-h-[36px] flex-row items-center gap-[4px] px-[6px] active:opacity-70"
    >
      <Icon as={History} size="sm" className="text-fg-secondary" />
      <Text className="text-[12px] text-fg-secondary">
        {t('pelvastra.withdrawal.historyEntry')}
      </Text>
    </Pressable>
  );
}
