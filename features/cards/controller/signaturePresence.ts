import { captureError } from '@/api/log/captureError';
import type { UCardScope } from '../api/ucardRequest';
import { hasSignedCardPayment } from '../payment/paymentPresence';
import type { UCardOrder } from '../records/order';
import type { UCardCore } from './createUCardCore';
import type { UCardState } from './ucardState';

/** Whether the order's payment is signed on this device; "unknown" when the device can't tell. */
export async function readSignature(
  scope: UCardScope,
  { receiptType, requestId }: UCardOrder,
  action: string,
): Promise<UCardState['signature']> {
  if (receiptType === 'free_reservation') return null;
  try {
    const isSigned = await hasSignedCardPayment(scope, requestId);
    return { requestId, state: isSigned ? 'signed' : 'none' };
  } catch (error) {
    scope.requireCurrent();
    captureError(error, { module: 'ucard', action });
    return { requestId, state: 'unknown' };
  }
}

/** Looks again whenever another order is shown, and after each action. */
export function watchSignature(core: UCardCore): void {
  const { store } = core;
  let latest: symbol | null = null;
  const read = async (order: UCardOrder) => {
    const own = Symbol('read');
    latest = own;
    const signature = await readSignature(core.openScope(), order, 'readPaymentPresence');
    if (latest === own && store.getState().order?.requestId === order.requestId) {
      store.setState({ signature });
    }
  };
  store.subscribe((state, before) => {
    const { order, signature } = state;
    if (!order || !core.isActive() || !core.ports().funds.session) return;
    const isOther =
      order.requestId !== before.order?.requestId && order.requestId !== signature?.requestId;
    const hasActed = before.busy && !state.busy;
    // A stale scope fails it: the load that follows reads anew.
    if (isOther || hasActed) read(order).catch(() => {});
  });
}
