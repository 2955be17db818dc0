/*
 * Puts the receipt of the controller's current order together. The receipt state is worked out
 * once per render, from the order, the controller, the sending status and the service's time, and
 * handed to the parts so that they agree with each other. With no current order nothing is
 * rendered.
 */
import type { ReceiptCallbacks } from './receiptState';
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardArtwork';
import '@/ui/i18n/messages/ucardDesign';
import '@/ui/i18n/messages/ucardErrors';
import CreditCard from 'lucide-react-native/icons/credit-card';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { usePaymentBeingSent } from '@/wallet/order-payments/usePaymentBeingSent';
import type { UCardController } from '../controller/ucardController';
import { UCardTextAction } from '../kit/UCardTextAction';
import type { UCardOrder } from '../records/order';
import { OrderActions } from './OrderActions';
import { OrderDetails } from './OrderDetails';
import { ReceiptHeader } from './ReceiptHeader';
import { ReceiptPanel } from './ReceiptPanel';
import { readReceiptState } from './receiptState';

interface UCardOrderDetailProps extends ReceiptCallbacks {
  controller: UCardController;
  /** The service's time in milliseconds, once it is known. */
  serverNow: number | undefined;
}

/** Where the current order stands, and what can be done about it. */
export function UCardOrderDetail(props: UCardOrderDetailProps) {
  const { order } = props.controller;
  // The key remounts the receipt when another order becomes current, so no component state carries
  // over from the previous one.
  return order ? <OrderReceipt key={order.orderNo} {...props} order={order} /> : null;
}

function OrderReceipt(props: UCardOrderDetailProps & { order: UCardOrder }) {
  // Whatever isn't named here ends up in callbacks, so a new prop that is no callback has to be
  // taken out as well.
  const { controller, order, serverNow, ...callbacks } = props;
  const t = useT();
  const isBeingSent = usePaymentBeingSent(order.orderNo);
  // Until serverNow is known, the receipt comes back with nothing payable.
  const receipt = readReceiptState(order, { ...controller, isBeingSent }, serverNow);
  const parts = { controller, order, receipt, callbacks };
  return (
    <Box className="gap-[20px]">
      <ReceiptHeader order={order} receipt={receipt} />
      <ReceiptPanel {...parts} />
      <OrderActions {...parts} />
      <OrderDetails order={order} onTerms={callbacks.onTerms} />
      <UCardTextAction
        subtle
        label={t('ucard.browseCards')}
        icon={CreditCard}
        onPress={callbacks.onBrowse}
      />
    </Box>
  );
}
