/*
 * Asks for consent to a payment, showing its amount, destination, fee and the wallet's balances.
 * The quote is held in state so that the details stay during the closing slide, while the order is
 * read live. Signing calls the controller's `authorize`, and closing the sheet calls
 * `cancelPayment`.
 */
import { formatSendAvailableBalance } from '@/ui/format/formatAmount';
import '@/ui/i18n/messages/ucard';
import Wallet from 'lucide-react-native/icons/wallet';
import { useState } from 'react';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import type { UCardController } from '../controller/ucardController';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { UCardSectionTitle } from '../kit/UCardSectionTitle';
import { UCardSheet } from '../kit/UCardSheet';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardOrder } from '../records/order';
import { CHAINS } from '../sheets/paymentChoice';
import { Panel } from './Panel';

/** The last word before a payment is signed. */
export function UCardQuoteSheet({ controller }: { controller: UCardController }) {
  const t = useT();
  // An open credential prompt hides this sheet without dropping the quote, so the sheet returns if
  // the prompt closes while the quote still stands.
  const { quote, order, credentialOpen } = controller;
  // While the sheet slides out, it still shows what it was closed with.
  const [shown, setShown] = useState(quote);
  // A newer quote replaces the held one before anything is drawn, so the fee and balances on show
  // belong to the quote in force. Null is passed over, which keeps the old figures while closing.
  if (quote && shown !== quote) setShown(quote);
  // The content needs an order as well as a held quote; without an order there is no button to
  // sign with.
  return (
    <UCardSheet
      isOpen={quote !== null && !credentialOpen}
      onClose={controller.cancelPayment}
      title={t('ucard.confirmPayment')}
      icon={Wallet}
    >
      {shown && order ? (
        <>
          <QuoteDetails order={order} quote={shown} />
          <GradientButton text={t('ucard.signAndPay')} onPress={controller.authorize} />
        </>
      ) : null}
    </UCardSheet>
  );
}

/**
 * Amount, network and addresses come from the order, fee and balances from the quote. The receiver
 * and the token contract can be selected, so the holder can compare them with another source.
 */
function QuoteDetails({ order, quote }: { order: UCardOrder; quote: ReservedPaymentQuote }) {
  const t = useT();
  // May be missing on an order; the rows for network, receiver and contract are then left out
  // together, while fee and balances stay.
  const snapshot = order.paymentSnapshot;
  // Stands beside the order's amount and also labels the token balance, so both carry the same
  // symbol.
  const asset = snapshot?.asset ?? '';
  // The fee is paid in the network's own coin and not in the order's token, so the two are listed
  // with separate symbols and never added up.
  return (
    <>
      <Panel emphasized>
        <Text className={ucardStyles.label}>{t('ucard.orderAmount')}</Text>
        <Text className={ucardStyles.amount} style={{ fontVariant: ['tabular-nums'] }}>
          {order.amount} {asset}
        </Text>
      </Panel>
      <Panel>
        {snapshot ? (
          <>
            <UCardDetailRow label={t('ucard.network')} value={CHAINS[snapshot.chainId].name} />
            <UCardDetailRow
              selectable
              label={t('ucard.receiver')}
              value={snapshot.receiverAddress}
            />
            <UCardDetailRow
              selectable
              label={t('ucard.checkout.tokenContract')}
              value={snapshot.tokenAddress}
            />
          </>
        ) : null}
        <UCardDetailRow
          label={t('ucard.networkFee')}
          value={`${formatSendAvailableBalance(quote.estimatedFee)} ${quote.nativeSymbol}`}
        />
      </Panel>
      <Panel>
        <UCardSectionTitle title={t('ucard.design.balanceAvailable')} />
        <UCardDetailRow label={asset} value={quote.tokenBalance} />
        <UCardDetailRow
          label={quote.nativeSymbol}
          value={formatSendAvailableBalance(quote.nativeBalance)}
        />
      </Panel>
      <Text className={ucardStyles.footnote}>{t('ucard.noRefund')}</Text>
    </>
  );
}
