/*
 * Binds a signed payment to its order at the sale, and only then broadcasts it. What the sale says
 * on lookup decides, not whether the bind call succeeded. An order that no longer awaits payment
 * ends the work quietly, while one bound to another hash throws.
 */
import type { Hex } from 'viem';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import type { AfterAbsence } from '@/wallet/order-payments/carryOutPayment';
import type { BoxCheckoutPorts } from './boxCheckoutPorts';
import { awaitsPayment, type BoxPurchase } from './boxPurchase';
import type { BoxCheckoutIntent } from './boxSale';

export interface SignedBoxPayment {
  intent: BoxCheckoutIntent;
  order: BoxPurchase;
  txHash: Hex;
}

interface Surroundings {
  ports: BoxCheckoutPorts;
  turn: EvmSendTurn;
  afterAbsence: AfterAbsence;
  /**
   * If this returns, the lookup still decides; if it throws, nothing is sent.
   */
  onBindFailure: (error: unknown) => void;
  onSendFailure: (error: unknown) => void;
}

/** Has the sale take a signed payment, and then sends it; as often as it takes. */
export async function sendBoxPayment(
  { intent, order, txHash }: SignedBoxPayment,
  surroundings: Surroundings,
): Promise<void> {
  const { ports, turn, afterAbsence } = surroundings;
  if (!awaitsPayment(order)) return;
  const bind = async () => {
    await ports.bind(order, txHash).catch(surroundings.onBindFailure);
    // Only the answer may have got lost.
    return ports.lookup(intent);
  };
  // An order that already has a hash isn't bound again, which makes a repeated call go straight to
  // the broadcast.
  const bound = order.txHash ? order : await bind();
  if (bound?.txHash !== txHash) throw new Error('BOX_CHECKOUT_HASH_CONFLICT');
  if (!awaitsPayment(bound)) return;
  const confirmOrder = async () => {
    const latest = await ports.lookup(intent);
    if (latest?.txHash !== txHash || !awaitsPayment(latest)) {
      throw new Error('BOX_CHECKOUT_NOT_PAYABLE');
    }
  };
  await ports
    .broadcast(bound, turn, () => afterAbsence(confirmOrder))
    .catch(surroundings.onSendFailure);
}
