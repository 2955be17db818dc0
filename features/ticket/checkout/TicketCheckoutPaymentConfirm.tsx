/*
 * Shows the buyer what a payment will cost in a dialog that can still be closed. The amount comes
 * from the order and the network and fee from the quote, so the details appear only when both are
 * there. The dialog keeps no state; opening, closing and confirming are all the caller's.
 */
import { formatSendAvailableBalance } from '@/ui/format/formatAmount';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import type { BoxPurchase } from './boxPurchase';
import { CheckoutRow } from './CheckoutRow';

interface TicketCheckoutPaymentConfirmProps {
  isOpen: boolean;
  /**
   * Blocks the confirmation while the dialog stays open, for instance when the checkout becomes
   * busy.
   */
  disabled: boolean;
  quote: ReservedPaymentQuote | null;
  order: BoxPurchase | null;
  onClose: () => void;
  onConfirm: () => void;
}

/** The last look at what will be paid. */
export function TicketCheckoutPaymentConfirm(props: TicketCheckoutPaymentConfirmProps) {
  // The total and the fee stay on separate rows because they are in different currencies: the
  // order is paid in USDT, the fee in the network's own coin, and the fee is an estimate.
  const { isOpen, disabled, quote, order, onClose, onConfirm } = props;
  const t = useT();
  return (
    <ConfirmModal
      title={t('ticketCheckout.confirmTitle')}
      confirmText={t('ticketCheckout.pay')}
      isOpen={isOpen}
      isDisabled={disabled}
      onClose={onClose}
      onConfirm={onConfirm}
    >
      {quote && order ? (
        <Box className="gap-[10px]">
          <CheckoutRow label={t('ticketCheckout.total')} value={`${order.paymentAmount} USDT`} />
          <CheckoutRow label={t('ticketCheckout.network')} value={quote.networkName} />
          <CheckoutRow
            label={t('ticketCheckout.fee')}
            value={`${formatSendAvailableBalance(quote.estimatedFee)} ${quote.nativeSymbol}`}
          />
          <Text className="text-[12px] leading-[17px] text-fg-secondary">
            {t('ticketCheckout.signHint')}
          </Text>
        </Box>
      ) : null}
    </ConfirmModal>
  );
}
