import { NetworkConfigs } from '@/config/networkConfigs';
import { formatSendAvailableBalance } from '@/ui/format/formatAmount';
import { useT } from '@/ui/i18n/t';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import { DepositChoiceRow } from './DepositChoiceRow';
import type { DepositPayment } from './depositRecords';

interface DepositQuoteProps {
  payment: DepositPayment;
  quote: ReservedPaymentQuote | null;
}

/** Exactly what will be signed. */
export function DepositQuote({ payment, quote }: DepositQuoteProps) {
  const t = useT();
  const { network, recipient, order } = payment;
  return (
    <>
      <DepositChoiceRow label={t('pelvastra.deposit.amount')} value={`${order.amount} USDT`} />
      <DepositChoiceRow
        label={t('pelvastra.deposit.chain')}
        value={NetworkConfigs[network.network].fullName}
      />
      <DepositChoiceRow
        label={t('pelvastra.deposit.recipient')}
        value={recipient}
        addressField="value"
      />
      <DepositChoiceRow
        label={t('pelvastra.deposit.contract')}
        value={network.tokenContract}
        addressField="value"
      />
      {quote ? (
        <DepositChoiceRow
          label={t('pelvastra.deposit.fee')}
          value={`${formatSendAvailableBalance(quote.estimatedFee)} ${quote.nativeSymbol}`}
        />
      ) : null}
    </>
  );
}
