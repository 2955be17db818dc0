/*
 * Leads the buyer from the quoted fee through a summary to the wallet's credential. The controller
 * holds the current step in one value, question, so the summary and the credential dialog can't be
 * open together. The pay button sets it to 'summary', confirming there calls authorize, and the
 * credential dialog opens once the value is 'credential' and hands its result to submitCredential.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import { formatSendAvailableBalance } from '@/ui/format/formatAmount';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { SigningCredentialDialog } from '@/wallet/sheets/SigningCredentialDialog';
import { CheckoutRow } from './CheckoutRow';
import { TicketCheckoutPaymentConfirm } from './TicketCheckoutPaymentConfirm';
import type { TicketCheckoutController } from './useTicketCheckout';

/** From the quote to the payment: what it costs, the last look, and the credential. */
export function CheckoutConfirmation({ checkout }: { checkout: TicketCheckoutController }) {
  // Without a credential kind there is no way to authorize, so both the pay button and the
  // summary's confirmation stay disabled, as they do while the checkout is busy.
  const { quote, order, credentialKind, question, ask } = checkout;
  const t = useT();
  // Closing either dialog only clears the question; the quote stays, so the card remains and the
  // buyer can start again from it.
  const close = () => ask(null);
  return (
    <>
      {quote ? (
        <Card className="gap-[12px] p-[16px]">
          <Text className="text-[16px] font-semibold leading-[22px] text-fg-primary">
            {t('ticketCheckout.confirmTitle')}
          </Text>
          <CheckoutRow label={t('ticketCheckout.network')} value={quote.networkName} />
          <CheckoutRow
            label={t('ticketCheckout.fee')}
            value={`${formatSendAvailableBalance(quote.estimatedFee)} ${quote.nativeSymbol}`}
          />
          <Text className="text-[12px] leading-[17px] text-fg-secondary">
            {t('ticketCheckout.feeHint')} {t('ticketCheckout.signHint')}
          </Text>
          <AppButton
            text={t('ticketCheckout.pay')}
            disabled={checkout.busy || !credentialKind}
            onPress={() => ask('summary')}
          />
        </Card>
      ) : null}
      <TicketCheckoutPaymentConfirm
        isOpen={question === 'summary'}
        disabled={checkout.busy || !credentialKind}
        quote={quote}
        order={order}
        onClose={close}
        onConfirm={checkout.authorize}
      />
      <SigningCredentialDialog
        title={t('ticketCheckout.authorize')}
        isOpen={question === 'credential'}
        kind={credentialKind}
        onClose={close}
        onConfirm={checkout.submitCredential}
      />
    </>
  );
}
