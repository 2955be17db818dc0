import { isSameHex } from '@/wallet/evm/isSameHex';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { watchPayer } from '@/wallet/order-payments/carryOutPayment';
import { readPaymentStanding } from '@/wallet/order-payments/paymentStanding';
import {
  dropOvertakenPayment,
  readSignedReservedPayment,
} from '@/wallet/order-payments/signedReservedPayments';
import { fetchUCardOrder } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import { openUCardStores } from '../requests/intentStores';
import type { CardPaymentPorts } from './cardPaymentPorts';
import { orderNetwork, requireOrderPayer } from './payCardOrder';
import { ucardPaymentIntent } from './paymentIntent';
import { CARD_PAYMENTS } from './paymentPresence';
import { sendSignedPayment } from './sendSignedPayment';

/**
 * Binds and sends the payment that was signed before; never signs another one. Where another
 * transaction has taken its nonce, it is forgotten: the order can be paid anew.
 */
export async function resumeCardPayment(
  scope: UCardScope,
  orderNo: string,
  ports: Pick<CardPaymentPorts, 'enqueueTask' | 'onOrder' | 'onUnsent'>,
): Promise<void> {
  const requirePayer = watchPayer();
  const order = await fetchUCardOrder(scope, orderNo);
  ports.onOrder(order);
  if (order.status === 'reserved' || order.status === 'payment_review') return;
  if (order.receiptType !== 'paid_reservation') return;
  requireOrderPayer(order, scope);

  const data = await openUCardStores(scope).paid.readData(order.requestId);
  scope.requireCurrent();
  if (data === null) throw noSignature();
  const intent = ucardPaymentIntent(order, scope.address, data);
  const signed = await readSignedReservedPayment(scope, intent, CARD_PAYMENTS);
  if (!signed) throw noSignature();
  const { txHash } = signed;
  const payer = { ...scope, network: orderNetwork(order) };
  await withEvmSendLock(payer, async (turn) => {
    // Read under the lock: only while the service knows no hash it is certain that nothing was sent.
    const { txHash: boundHash } = await fetchUCardOrder(scope, orderNo);
    if (!boundHash && (await dropOvertakenPayment(scope, intent, CARD_PAYMENTS))) {
      throw new Error('BOX_PAYMENT_QUOTE_CHANGED');
    }
    // What another phone has bound may well have been paid.
    const isOwn = isSameHex(boundHash, txHash);
    if (isOwn && (await readPaymentStanding(payer, txHash)) === 'overtaken') {
      throw new Error('UCARD_PAYMENT_OVERTAKEN');
    }
    await sendSignedPayment({ ...scope, requirePayer }, { order, intent, txHash }, ports, turn);
  });
}

function noSignature(): Error {
  return new Error('UCARD_NO_LOCAL_SIGNATURE');
}
