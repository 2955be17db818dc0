/*
 * Carries an already signed card payment through its last stage: the service binds the hash to the
 * order, the transaction is broadcast, and the sent payment is recorded on the device. The steps
 * are closures over one scope and are handed to bindAndBroadcastUCard; each order fetched on the
 * way goes to the page through ports.onOrder. The caller must hold the send lock, whose turn is
 * passed on to the broadcast.
 */
import type { Hex } from 'viem';
import { isServiceRefusal } from '@/api/wallet-core/errors';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { recordSentPayment } from '@/payments/sent/recordSentPayment';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { carryOutPayment, type PayerScope } from '@/wallet/order-payments/carryOutPayment';
import { broadcastSignedReservedPayment } from '@/wallet/order-payments/signedReservedPayments';
import { bindUCardOrder, fetchUCardOrder } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import type { UCardPaidOrder } from '../records/order';
import { hasClosedUnpaid } from '../records/orderRules';
import { invalid } from '../records/values';
import { readUCardNonce } from '../requests/nonceReservation';
import { bindAndBroadcastUCard } from './bindAndBroadcast';
import type { CardPaymentPorts } from './cardPaymentPorts';
import type { UCardPaymentIntent } from './paymentIntent';
import { CARD_PAYMENTS } from './paymentPresence';

/**
 * The three belong together: the intent is derived from this order, and txHash is the hash of the
 * signature kept for that intent.
 */
export interface SignedCardPayment {
  order: UCardPaidOrder;
  intent: UCardPaymentIntent;
  txHash: Hex;
}

/**
 * Has the service take a signed payment, and then sends it; as often as it takes. Leaving the page
 * doesn't end it.
 */
export function sendSignedPayment(
  payer: UCardScope & PayerScope,
  payment: SignedCardPayment,
  ports: Pick<CardPaymentPorts, 'enqueueTask' | 'onOrder' | 'onUnsent'>,
  turn: EvmSendTurn,
): Promise<void> {
  const { order, intent, txHash } = payment;
  const { orderNo } = order;
  return carryOutPayment(orderNo, payer, async (scope, afterAbsence) => {
    // Reports the order before returning it, so the page is up to date even when the step that
    // asked for it throws next.
    const refresh = async () => {
      const latest = await fetchUCardOrder(scope, orderNo);
      ports.onOrder(latest);
      return latest;
    };
    const bind = async () => {
      try {
        return await bindUCardOrder(scope, orderNo, txHash);
      } catch (failure) {
        // Only a refusal by the service leads to this question; after a network failure the
        // binding may have succeeded, so the payment isn't reported as unsent. The failure is
        // thrown on in either case.
        if (isServiceRefusal(failure) && hasClosedUnpaid(await refresh())) {
          ports.onUnsent(order.requestId);
        }
        throw failure;
      }
    };
    const requireAwaited = async () => {
      const latest = await refresh();
      // The status alone is not enough: the order may be waiting for a payment with another hash.
      const isAwaited = latest.status === 'payment_submitted' && isSameHex(latest.txHash, txHash);
      if (!isAwaited) throw new Error('UCARD_PAYMENT_CLOSED');
    };
    const broadcast = async () => {
      // Hands over the check itself and not its result, so that it can run at the time of sending
      // and ask the service afresh.
      const confirmOrder = () => afterAbsence(requireAwaited);
      await broadcastSignedReservedPayment(
        scope,
        intent,
        CARD_PAYMENTS,
        txHash,
        turn,
        confirmOrder,
      );
      // Reached only when the broadcast has not thrown, so a failed one leaves no record here.
      await recordPayment(scope, payment, ports.enqueueTask);
    };
    const { requireCurrent } = scope;
    const steps = { bind, broadcast, requireCurrent, onBound: ports.onOrder };
    await bindAndBroadcastUCard(steps, orderNo, txHash);
    await refresh();
  });
}

/** Later sends from the address must know what they wait for. */
async function recordPayment(
  { walletId, accountId }: UCardScope,
  { order, intent, txHash }: SignedCardPayment,
  enqueueTask: CardPaymentPorts['enqueueTask'],
): Promise<void> {
  const { chainId, from: address, requestId } = intent;
  const { receiverAddress, tokenAddress, tokenDecimals, asset, amount } = order.paymentSnapshot;
  // The payment is already out at this point, so a failure to read the nonce must not fail it. The
  // nonce is recorded only if the reservation belongs to this request: one held for another
  // request leaves it undefined.
  const reserved = await readUCardNonce({ chainId, address }).catch(() => null);
  await recordSentPayment(
    {
      walletId,
      accountId,
      address,
      network: networkIdToNetwork(chainId) ?? invalid(),
      txHash,
      receiver: receiverAddress,
      token: { address: tokenAddress, symbol: asset, decimals: tokenDecimals },
      amount,
      nonce: reserved?.requestId === requestId ? reserved.nonce : undefined,
    },
    enqueueTask,
  );
}
