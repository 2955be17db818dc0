/*
 * Shows one group of orders from a history state that the caller owns, with a heading or group
 * tabs on top and the rows in a shared panel. Below the rows, WhatFollows picks one state from the
 * same history: busy, failed, more to read, or empty. Nothing is fetched or stored here. Presses
 * go back through onOpenOrder, onStartReservation and the history's own loadMore and refresh.
 */
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardArtwork';
import CreditCard from 'lucide-react-native/icons/credit-card';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { UCardEmptyState } from '../kit/UCardEmptyState';
import { UCardTextAction } from '../kit/UCardTextAction';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardOrder } from '../records/order';
import { CardsHeading, OrderTabs } from './HistoryHeadings';
import { OrderRow } from './OrderRow';
import type { UCardOrderHistoryState } from './useUCardOrderHistory';

interface UCardOrderHistoryProps {
  /** "cards" lists the reserved cards that wait to be issued, "orders" all orders by their state. */
  variant: 'cards' | 'orders';
  history: UCardOrderHistoryState;
  disabled?: boolean;
  onOpenOrder: (order: UCardOrder) => void;
  /**
   * Without this handler the empty state has no button.
   */
  onStartReservation?: () => void;
}

export function UCardOrderHistory(props: UCardOrderHistoryProps) {
  const { variant, history, disabled = false, onOpenOrder } = props;
  // The rows judge time by the service's clock, not the device's. It is undefined until a page has
  // been read and stands still until the next one.
  const now = history.serverTime ? Date.parse(history.serverTime) : undefined;
  return (
    <Box className="gap-[16px]">
      {variant === 'cards' ? (
        <CardsHeading reserved={history.counts?.reserved} />
      ) : (
        <OrderTabs history={history} />
      )}
      {history.items.length ? (
        <Box className="rounded-[20px] bg-brand-action-surface px-[16px]">
          {history.items.map((order, index) => (
            <OrderRow
              key={order.orderNo}
              order={order}
              variant={variant}
              separated={index > 0}
              disabled={disabled}
              now={now}
              onPress={() => onOpenOrder(order)}
            />
          ))}
        </Box>
      ) : null}
      <WhatFollows {...props} disabled={disabled} />
    </Box>
  );
}

/** What stands below the orders, or in their place. */
function WhatFollows({ variant, history, disabled, onStartReservation }: UCardOrderHistoryProps) {
  const t = useT();
  // Loading is tested first, so neither retry nor "more" can be pressed while a page is on its
  // way.
  if (history.loading || history.loadingMore) {
    return (
      <Box className="flex-row items-center justify-center gap-[10px] py-[16px]">
        <Spinner />
        <Text className={ucardStyles.label}>{t('common.loading')}</Text>
      </Box>
    );
  }
  // Orders read earlier stay above the error. Retry goes on with the next page if one is known,
  // otherwise it starts again at page 1.
  if (history.error) {
    return (
      <Box className="items-center">
        <Text accessibilityRole="alert" className={ucardStyles.body}>
          {t('ucard.restoreUnavailable')}
        </Text>
        <UCardTextAction
          label={t('common.retry')}
          disabled={disabled}
          onPress={history.hasMore ? history.loadMore : history.refresh}
        />
      </Box>
    );
  }
  const hasItems = history.items.length > 0;
  // An empty list isn't final while pages remain. If page 1 holds only closed orders and names
  // page 2, the active tab has no rows yet, so it offers to go on scanning instead of claiming
  // there are no orders.
  if (history.hasMore) {
    return (
      <Box className="items-center">
        {hasItems ? null : <Text className={ucardStyles.body}>{t('ucard.history.scanning')}</Text>}
        <UCardTextAction
          label={hasItems ? t('ucard.more') : t('ucard.history.continueScanning')}
          disabled={disabled}
          onPress={history.loadMore}
        />
      </Box>
    );
  }
  if (hasItems) return null;
  const isCards = variant === 'cards';
  // The keys are the order groups, so a new group needs a title here.
  const titles = {
    active: t('ucard.history.emptyActive'),
    reserved: t('ucard.history.emptyCompleted'),
    closed: t('ucard.history.emptyEnded'),
  };
  // Reached only with no rows and no further page. A reservation can be started from the cards
  // list or the active tab, not from the reserved or closed tabs.
  return (
    <UCardEmptyState
      title={isCards ? t('ucard.history.emptyCards') : titles[history.group]}
      icon={isCards ? CreditCard : ReceiptText}
    >
      {onStartReservation && (isCards || history.group === 'active') ? (
        <AppButton
          variant="outline"
          text={t('ucard.start')}
          disabled={disabled}
          onPress={onStartReservation}
        />
      ) : null}
    </UCardEmptyState>
  );
}
