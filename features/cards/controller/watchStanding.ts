import { readPaymentNonce } from '@/wallet/order-payments/paymentNonces';
import { readPaymentStanding } from '@/wallet/order-payments/paymentStanding';
import { orderNetwork, requireOrderPayer } from '../payment/payCardOrder';
import { hasSignedCardPayment } from '../payment/paymentPresence';
import type { UCardOrder } from '../records/order';
import type { UCardCore } from './createUCardCore';

/**
 * The service waits for any payment that it was told of. Whether it can still come, the node knows:
 * it is asked each time that an order was read which waits for one.
 */
export function watchStanding(core: UCardCore): void {
  const { store } = core;
  const read = async (order: UCardOrder) => {
    if (order.receiptType !== 'paid_reservation' || !order.txHash) return;
    const scope = core.openScope();
    requireOrderPayer(order, scope);
    const isKept = await hasSignedCardPayment(scope, order.requestId);
    // A slow service may hear of a payment that was signed here and forgotten since.
    if (!isKept && readPaymentNonce(order.txHash) === undefined) return;
    const payer = { ...scope, network: orderNetwork(order) };
    const value = await readPaymentStanding(payer, order.txHash);
    scope.requireCurrent();
    // What isn't kept can't be sent again, so nobody is told to.
    if (!isKept && value === 'unsent') return;
    store.setState({ standing: { txHash: order.txHash, value } });
  };
  store.subscribe(({ order }, before) => {
    const isNews = order?.status === 'payment_submitted' && order !== before.order;
    // Without an answer the order counts as paid, as the service has it.
    if (isNews && core.isActive()) read(order).catch(() => {});
  });
}
