/*
 * Draws the page on which payments that are still pending can be sped up or cancelled.
 * PendingContent calls usePendingTransactions once and hands its controller to the list, the
 * notices and the dialogs, so all of them show the same state. An action on a card goes to the
 * controller's prepare together with the transaction's hash, and the dialogs at the end of the
 * page follow the quote and credential of that controller. Calling the hook again further down
 * would give a part of the page a controller of its own.
 */
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { ScreenFooterButton } from '@/ui/sheet/ScreenFooterButton';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { openExplorerForAddress } from '../explorerLinks';
import { Notice, PendingGaps, PendingOutcome } from './PendingNotices';
import { PendingRecoveryDialogs } from './PendingRecoveryDialogs';
import { PendingTransactionCard } from './PendingTransactionCard';
import { type PendingRecoveryController, usePendingTransactions } from './usePendingTransactions';

interface PendingContentProps {
  /**
   * Used by the hook alone; nothing of it is drawn here.
   */
  funds: TicketFunds;
  /**
   * A finished element from the parent. It shows between the count and the outcome, and only where
   * the network is supported.
   */
  fundsAccess: ReactNode;
}

export function PendingContent({ funds, fundsAccess }: PendingContentProps) {
  const t = useT();
  const { selectedNetwork: network, selectedAccount } = useSelectedAccount();
  // Undefined without a selected account: the card at the top then shows a dash, and the button
  // for the explorer is left out.
  const address = selectedAccount?.address;
  const controller = usePendingTransactions(funds);
  // The dialogs stand outside the scroll view and outside the check for support, so they stay
  // mounted whichever of the two branches shows. The explorer button needs only a network and an
  // address, and so is there on unsupported networks too.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ScrollView
        className="flex-1"
        contentContainerClassName="gap-[12px] px-[16px] pt-[8px] pb-[16px]"
      >
        <Box className="gap-[6px] rounded-[16px] bg-brand-safety-card-surface p-[14px]">
          <Text accessibilityRole="header" className="font-semibold text-fg-primary">
            {t('pendingTransactions.orderTitle')}
          </Text>
          <Notice>{t('pendingTransactions.orderHint')}</Notice>
          <Notice>{t('pendingTransactions.nextWarning')}</Notice>
          <Text size="xs" selectable className="text-fg-muted">
            {`${network ? NetworkConfigs[network].fullName : '—'} · ${address ?? '—'}`}
          </Text>
        </Box>
        {controller.supported ? (
          <PendingList controller={controller} fundsAccess={fundsAccess} />
        ) : (
          <Notice>{t('pendingTransactions.selectNetwork')}</Notice>
        )}
      </ScrollView>
      {network && address ? (
        <ScreenFooterButton contentClassName="items-center">
          <AppButton
            variant="ghost"
            intent="neutral"
            size="sm"
            text={t('record.goToBrowser')}
            onPress={() => void openExplorerForAddress(network, address)}
          />
        </ScreenFooterButton>
      ) : null}
      <PendingRecoveryDialogs controller={controller} />
    </Box>
  );
}

interface PendingListProps {
  controller: PendingRecoveryController;
  fundsAccess: ReactNode;
}

/**
 * The part for supported networks: the count, a button to refresh, the notices, and a card for
 * each transaction.
 */
function PendingList({ controller, fundsAccess }: PendingListProps) {
  // While busy, neither a refresh nor a new action can be started. Without canSign the cards are
  // still shown, but their buttons are disabled and a notice says that the account is only
  // watched.
  const { query, busy, canSign, prepare } = controller;
  // Undefined until a load has succeeded, which is not the same as an empty list. The spinner
  // needs missing data and a running fetch; the text for an empty list needs data with no items
  // and no error, so that a failed load isn't taken for an account with nothing pending.
  const { data } = query;
  const t = useT();
  const { selectedNetwork: network } = useSelectedAccount();
  // A card's key joins nonce and hash, because a nonce alone can belong to two rival transactions.
  // Its action is bound to the hash here, so the card needs to pass only which action was chosen.
  return (
    <>
      <Box className="flex-row items-center justify-between gap-[8px]">
        <Text className="min-w-0 flex-1 font-semibold text-fg-primary">
          {data
            ? t('pendingTransactions.count', { count: data.items.length })
            : t('pendingTransactions.loading')}
        </Text>
        <AppButton
          variant="ghost"
          size="sm"
          className="w-auto"
          text={t('common.refresh')}
          loading={query.isFetching}
          disabled={busy}
          onPress={query.refetch}
        />
      </Box>
      {fundsAccess}
      <PendingOutcome controller={controller} />
      {!data && query.isFetching ? <Spinner className="py-[24px]" /> : null}
      {data ? <PendingGaps data={data} /> : null}
      {data?.items.length === 0 && !query.error ? (
        <Notice className="py-[24px] text-center">{t('pendingTransactions.empty')}</Notice>
      ) : null}
      {canSign ? null : <Notice>{t('pendingTransactions.watchOnly')}</Notice>}
      {network && data
        ? data.items.map((transaction, index) => (
            <PendingTransactionCard
              key={`${transaction.nonce}:${transaction.hash}`}
              transaction={transaction}
              index={index}
              latestNonce={data.latestNonce}
              network={network}
              disabled={busy || !canSign}
              onAction={(action) => prepare(transaction.hash, action)}
            />
          ))
        : null}
    </>
  );
}
