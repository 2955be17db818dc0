/*
 * Shows a single order with all its details, read by its number. An order that has been read wins
 * over both spinner and error, so it stays in sight while it is read again. Below the refresh
 * button, a completed order gets a button to the page where its result is found.
 */
import { router } from 'expo-router';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { BoxPurchase } from '../boxPurchase';
import { TicketPurchaseCard } from './TicketPurchaseCard';
import { useTicketPurchase } from './useTicketPurchases';

export function PurchaseContent({ funds, orderNo }: { funds: TicketFunds; orderNo: string }) {
  const t = useT();
  const { accentHighlight, errorAccent } = useBrandTokens();
  const { query, enabled, refresh } = useTicketPurchase(funds, orderNo);
  const { data: order, isPending, isFetching } = query;
  // A read that isn't enabled yet counts as loading. The error therefore shows only once an
  // enabled read has ended without an order.
  const isLoading = !enabled || isPending;
  return (
    <>
      {order ? <TicketPurchaseCard order={order} detail /> : null}
      {!order && isLoading ? <Spinner color={accentHighlight} /> : null}
      {!order && !isLoading ? (
        <Text role="alert" size="sm" className="text-center" style={{ color: errorAccent }}>
          {t('ticketPurchases.loadError')}
        </Text>
      ) : null}
      <AppButton
        variant="ghost"
        text={t('ticketPurchases.refresh')}
        disabled={isLoading || isFetching}
        onPress={() => void refresh()}
      />
      {order ? <AssetsButton order={order} /> : null}
      <Text size="xs" className="text-fg-secondary">
        {t('ticketPurchases.rules')}
      </Text>
    </>
  );
}

/** Leads to what the order has brought. */
function AssetsButton({ order: { status, productType } }: { order: BoxPurchase }) {
  const t = useT();
  // Comes after `useT`, since hooks must run on each render. A preorder gets no button even when
  // completed; 'BOX' leads to the boxes, and what remains leads to trade.
  if (status !== 'completed' || productType === 'PREORDER') return null;
  return (
    <AppButton
      text={t('ticketPurchases.assets')}
      onPress={() => router.push(productType === 'BOX' ? '/ticket/boxes' : '/ticket/trade')}
    />
  );
}
