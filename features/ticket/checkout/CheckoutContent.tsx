/*
 * Lays out the checkout from a single controller, created here and passed to each part, so that
 * all of them see the same purchase. Without an intent the buyer chooses from the sale; with one,
 * that form gives way to the order, its confirmation and the actions left. A purchase whose order
 * was never made gets a card of its own to create it again.
 */
import { useEffect, useEffectEvent } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Spinner } from '@/ui/toolkit/Spinner';
import { isPaymentReplaced } from './boxCheckoutState';
import { CheckoutActions } from './CheckoutActions';
import { CheckoutConfirmation } from './CheckoutConfirmation';
import { checkoutErrorKey } from './checkoutErrorKey';
import { TicketPurchaseCard } from './purchases/TicketPurchaseCard';
import { SaleChoice } from './SaleChoice';
import { type TicketCheckoutController, useTicketCheckout } from './useTicketCheckout';

interface CheckoutContentProps {
  funds: TicketFunds;
  scrollToTop: () => void;
}

export function CheckoutContent({ funds, scrollToTop }: CheckoutContentProps) {
  const t = useT();
  const { accentHighlight, errorAccent } = useBrandTokens();
  const checkout = useTicketCheckout(funds);
  const { phase, intent, order, busy, error } = checkout;
  // Wrapped as an effect event, so the effect below calls the latest scrollToTop without running
  // again whenever the parent passes a new function.
  const showTop = useEffectEvent(scrollToTop);
  // The number and not the order object drives the scrolling: reading the same order again leaves
  // the buyer's place alone, while an order that appears, changes or goes away moves to the top.
  const orderNo = order?.orderNo;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another order is another page.
  useEffect(() => showTop(), [orderNo]);
  return (
    <>
      {intent ? null : <SaleChoice checkout={checkout} />}
      {order ? <TicketPurchaseCard order={order} detail /> : null}
      <MissingOrder checkout={checkout} />
      <CheckoutConfirmation checkout={checkout} />
      {busy ? <Spinner color={accentHighlight} /> : null}
      {checkout.isSending ? (
        <Text className="text-[13px] leading-[19px] text-fg-secondary">
          {t('ticketCheckout.sending')}
        </Text>
      ) : null}
      {phase === 'unknown' && !checkout.bindRefused && !isPaymentReplaced(checkout) ? (
        <Text role="alert" size="sm" style={{ color: errorAccent }}>
          {t(checkoutErrorKey(error))}
        </Text>
      ) : null}
      <CheckoutActions checkout={checkout} />
    </>
  );
}

/** Only when the service has said that it has made no order: else it might be made twice. */
function MissingOrder({ checkout }: { checkout: TicketCheckoutController }) {
  const t = useT();
  const { phase, intent, order, create } = checkout;
  // Phase 'order' with an intent but no order is the one state in which creating again is offered;
  // in phase 'unknown' the order may exist.
  if (phase !== 'order' || !intent || order) return null;
  // Tier and quantity come from the kept intent and not from the form, so the retry asks for the
  // same purchase as the first attempt.
  const { saleTier, quantity } = intent;
  return (
    <Card className="gap-[10px] p-[16px]">
      <Text className="text-[13px] leading-[19px] text-fg-primary">
        {t('ticketCheckout.originalMissing')}
      </Text>
      <Text className="text-[15px] font-semibold leading-[21px] text-fg-primary">
        {t(`ticketCheckout.tier${saleTier}`)} · {quantity}
      </Text>
      <AppButton
        text={t('ticketCheckout.retryCreate')}
        onPress={() => create(saleTier, quantity)}
      />
    </Card>
  );
}
