/*
 * Decides which buttons a purchase offers: prepare a payment, send one that is signed already,
 * read the state again, or give the purchase up. It keeps no state and derives everything from the
 * checkout controller, whose methods the buttons call. The rule throughout is that a purchase
 * which may have been paid can't be cancelled.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { type BoxCheckoutState, isPaymentReplaced } from './boxCheckoutState';
import { awaitsPayment, isTerminalPurchase, isUnsignedPurchase } from './boxPurchase';
import type { TicketCheckoutController } from './useTicketCheckout';

/** Every way on that the purchase has from where it stands. */
export function CheckoutActions({ checkout }: { checkout: TicketCheckoutController }) {
  const t = useT();
  const { phase, intent, order, signedHash, bindRefused, standing, busy } = checkout;
  const isUnsigned = order !== null && isUnsignedPurchase(order);
  const isOver = order !== null && isTerminalPurchase(order);
  const isSigned = signedHash !== null;
  // Either the sale has refused the signed payment or the payment has been overtaken, so
  // cancelling is open again in spite of the signature.
  const canNeverBePaid = bindRefused || standing === 'overtaken';
  // What can't be read may have been paid.
  const isUnpaid = isUnsigned || (order === null && phase === 'order');
  // An unsigned order can be cancelled, but a signature takes that away, since the payment may be
  // on its way. It comes back once the order is over or the payment can never count. A missing
  // order counts as unpaid only in phase 'order'; in phase 'unknown' it might exist.
  const canCancel = isOver || canNeverBePaid || (!isSigned && isUnpaid);
  return (
    <>
      {isUnsigned && !isSigned && phase !== 'confirm' && !checkout.isSending ? (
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

/** Sends the payment that is signed already, where it can still be mined. */
function SignedPayment({ checkout }: { checkout: TicketCheckoutController }) {
  const t = useT();
  const { order, signedHash, standing, busy } = checkout;
  // While sending is under way the button must not offer the same payment again.
  if (!order || !awaitsPayment(order) || checkout.isSending) return null;
  const caption = 'text-[13px] leading-[19px] text-fg-secondary';
  // Replaced and overtaken are settled before the hash is looked at, so their captions appear even
  // without a signature at hand, and neither offers to send again.
  if (isPaymentReplaced(checkout)) {
    return <Text className={caption}>{t('ticketCheckout.replaced')}</Text>;
  }
  if (standing === 'overtaken') {
    return <Text className={caption}>{t('ticketCheckout.overtaken')}</Text>;
  }
  if (!signedHash) return null;
  return (
    <>
      <Text className={caption}>{t(signedPaymentKey(checkout))}</Text>
      <AppButton text={t('ticketCheckout.resume')} disabled={busy} onPress={checkout.resume} />
    </>
  );
}

/**
 * The first match wins: a refusal outranks the standing, and a failed send is mentioned only while
 * the payment is still unsent. A standing of null therefore reads as a saved signature.
 */
function signedPaymentKey({ bindRefused, standing, sendFailed }: BoxCheckoutState): MessageKey {
  if (bindRefused) return 'ticketCheckout.bindRefused';
  if (standing !== 'unsent') return 'ticketCheckout.savedSignature';
  return sendFailed ? 'ticketCheckout.sendFailed' : 'ticketCheckout.unsent';
}
