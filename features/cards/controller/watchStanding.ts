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
    if (!(await hasSignedCardPayment(scope, order.requestId))) return;
    const payer = { ...scope, network: orderNetwork(order) };
    const value = await readPaymentStanding(payer, order.txHash);
    scope.requireCurrent();
    store.setState({ standing: { txHash: order.txHash, value } });
  };
  store.subscribe(({ order }, before) => {
    const isNews = order?.status === 'payment_submitted' && order !== before.order;
    // Without an answer the order counts as paid, as the service has it.
    if (isNews && core.isActive()) read(order).catch(() => {});
  });
}
