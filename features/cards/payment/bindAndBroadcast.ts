import type { Hex } from 'viem';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { UCardOrder } from '../records/order';

interface BindOperations {
  bind: () => Promise<UCardOrder>;
  broadcast: () => Promise<unknown>;
  requireCurrent: () => void;
  onBound: (order: UCardOrder) => void;
}

/**
 * The service learns of the payment before the chain does. Only an order that waits for this very
 * payment has it sent.
 */
export async function bindAndBroadcastUCard(
  { bind, broadcast, requireCurrent, onBound }: BindOperations,
  orderNo: string,
  txHash: Hex,
): Promise<UCardOrder> {
  requireCurrent();
  const order = await bind();
  requireCurrent();
  const isBound =
    order.receiptType === 'paid_reservation' &&
    order.orderNo === orderNo &&
    isSameHex(order.txHash, txHash);
  if (!isBound) throw new Error('UCARD_BIND_UNKNOWN');
  onBound(order);
  if (order.status === 'reserved' || order.status === 'payment_review') return order;
  if (order.status !== 'payment_submitted') throw new Error('UCARD_BIND_UNKNOWN');
  await broadcast();
  requireCurrent();
  return order;
}
