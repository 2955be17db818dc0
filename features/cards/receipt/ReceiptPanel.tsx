/*
 * Groups the card's look, the amount and, for a paid order, its network. The receipt decides both
 * the wording of the amount and whether the network part is there at all.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { UCardGroup } from '../kit/UCardGroup';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardOrder } from '../records/order';
import { ucardReceiptTxHash } from '../records/orderRules';
import { CardAppearance } from './CardAppearance';
import { OrderNetwork } from './OrderNetwork';
import type { ReceiptPartProps } from './receiptState';

/** The card, its price, and where it is paid. */
export function ReceiptPanel(props: ReceiptPartProps) {
  // receipt.paid is this same order under its narrower type, or null. It is passed after the
  // spread so that it replaces the wider order.
  const { order, receipt } = props;
  return (
    <UCardGroup>
      <CardAppearance {...props} />
      <Amount order={order} isReserved={receipt.state === 'reserved'} />
      {receipt.paid ? <OrderNetwork {...props} order={receipt.paid} /> : null}
    </UCardGroup>
  );
}

function Amount({ order, isReserved }: { order: UCardOrder; isReserved: boolean }) {
  const t = useT();
  // Both are needed: a reserved order without a transaction hash still reads as the order amount.
  const isPaid = isReserved && ucardReceiptTxHash(order) !== null;
  const label = isPaid ? t('ucard.paidAmount') : t('ucard.orderAmount');
  return (
    <Box className="gap-[4px]">
      <Text className={ucardStyles.label}>
        {order.receiptType === 'free_reservation' ? t('ucard.freeAmount') : label}
      </Text>
      <Text className={ucardStyles.amount} style={{ fontVariant: ['tabular-nums'] }}>
        {order.amount} {order.paymentSnapshot?.asset ?? 'USDT'}
      </Text>
    </Box>
  );
}
