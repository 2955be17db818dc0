import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { isPaymentReplaced } from './boxCheckoutState';
import { awaitsPayment, isTerminalPurchase, isUnsignedPurchase } from './boxPurchase';
import type { TicketCheckoutController } from './useTicketCheckout';

/** Every way on that the purchase has from where it stands. */
export function CheckoutActions({ checkout }: { checkout: TicketCheckoutController }) {
  const t = useT();
  const { phase, intent, order, signedHash, bindRefused, busy } = checkout;
  const isUnsigned = order !== null && isUnsignedPurchase(order);
  const isOver = order !== null && isTerminalPurchase(order);
  const isSigned = signedHash !== null;
  const canCancel = isOver || bindRefused || (!isSigned && (order === null || isUnsigned));
  return (
    <>
      {isUnsigned && !isSigned && phase !== 'confirm' ? (
        <AppButton text={t('ticketCheckout.prepare')} disabled={busy} onPress={checkout.prepare} />
      ) : null}
      <SignedPayment checkout={checkout} />
      {intent ? (
        <AppButton
          variant="outline"
          text={t('ticketCheckout.refresh')}
          disabled={busy}
          onPress={checkout.recover}
        />
      ) : null}
      {!intent && phase === 'unknown' ? (
        <AppButton variant="outline" text={t('common.retry')} onPress={checkout.recover} />
      ) : null}
      {intent && canCancel ? (
        <AppButton
          variant="ghost"
          text={t(isOver ? 'ticketCheckout.finish' : 'ticketCheckout.cancelUnsigned')}
          disabled={busy}
          onPress={checkout.cancelUnsigned}
        />
      ) : null}
    </>
  );
}

/** Sends the payment that is signed already, unless another transaction has taken its place. */
function SignedPayment({ checkout }: { checkout: TicketCheckoutController }) {
  const t = useT();
  const { order, signedHash, bindRefused, busy } = checkout;
  if (!signedHash || !order || !awaitsPayment(order)) return null;
  const caption = 'text-[13px] leading-[19px] text-fg-secondary';
  if (isPaymentReplaced(checkout)) {
    return <Text className={caption}>{t('ticketCheckout.replaced')}</Text>;
  }
  return (
    <>
      <Text className={caption}>
        {t(bindRefused ? 'ticketCheckout.bindRefused' : 'ticketCheckout.savedSignature')}
      </Text>
      <AppButton text={t('ticketCheckout.resume')} disabled={busy} onPress={checkout.resume} />
    </>
  );
}
