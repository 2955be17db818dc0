import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { createEvmClient } from '@/wallet/evm/client';
import { isTransactionKnown } from '@/wallet/evm/isTransactionKnown';
import { boxCheckoutIntent } from './boxCheckoutIntent';
import { readSignedBoxPayment } from './boxPayment';
import { isBoundPurchase } from './boxPurchase';
import { type BoxCheckoutScope, lookupBoxCheckout } from './boxSaleClient';

/**
 * Whether the owner's purchase waits for a payment that this device has signed and never sent: the
 * service knows it, and the network doesn't. What can't be found out counts as no.
 */
export async function hasUnsentBoxPayment(
  owner: string,
  scope: BoxCheckoutScope,
  network: Network,
): Promise<boolean> {
  try {
    const intent = boxCheckoutIntent(owner).read();
    const order = intent && (await lookupBoxCheckout(scope, intent));
    if (!order || !isBoundPurchase(order)) return false;
    if (networkIdToNetwork(Number(order.paymentSnapshot?.chainId)) !== network) return false;
    const signed = await readSignedBoxPayment(scope, order);
    if (!signed || signed.txHash !== order.txHash) return false;
    return !(await isTransactionKnown(await createEvmClient(network), signed.txHash));
  } catch {
    return false;
  }
}
