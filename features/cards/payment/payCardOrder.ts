import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { type EvmSendTurn, withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { watchPayer } from '@/wallet/order-payments/carryOutPayment';
import { choosePaymentCredential } from '@/wallet/order-payments/choosePaymentCredential';
import { quoteReservedPayment } from '@/wallet/order-payments/quoteReservedPayment';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { fetchUCardOrder, preflightUCardOrder } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import type { UCardOrder, UCardPaidOrder } from '../records/order';
import { canPayUCard, hasSameTerms } from '../records/orderRules';
import { invalid } from '../records/values';
import type { CardPaymentPorts } from './cardPaymentPorts';
import { validateUCardPreflight } from './paymentIntent';
import { hasSignedCardPayment } from './paymentPresence';
import { sendSignedPayment } from './sendSignedPayment';
import { signCardPayment } from './signCardPayment';

/**
 * Pays an order once. What the payment carries is kept before its nonce is taken, the nonce before
 * the signature, the signature before the service hears of it; and the service knows its hash before
 * the chain does. Whatever is interrupted either was never signed, or goes on by `resumeCardPayment`.
 */
export async function payCardOrder(
  scope: UCardScope,
  target: UCardOrder,
  ports: CardPaymentPorts,
): Promise<void> {
  const requirePayer = watchPayer();
  const order = await readPayableOrder(scope, target, ports);
  const network = orderNetwork(order);
  if (getWalletSessionSnapshot().selectedNetwork !== network) {
    throw new Error('UCARD_SWITCH_NETWORK');
  }
  await withEvmSendLock({ address: scope.address, network }, async (turn) => {
    await clearTheWay(scope, network, ports, turn);
    const preflight = await preflightUCardOrder(scope, order.orderNo);
    scope.requireCurrent();
    const { intent, expiresAt } = validateUCardPreflight(order, preflight, scope.address);
    const { amount, tokenDecimals, asset } = order.paymentSnapshot;
    const payment = { intent, amount, decimals: tokenDecimals, assetSymbol: asset };
    const quote = await quoteReservedPayment(scope, payment);
    scope.requireCurrent();
    const kind = await choosePaymentCredential(scope.walletId);
    scope.requireCurrent();
    if (!kind) throw new Error('BOX_PAYMENT_WALLET_CANNOT_SIGN');
    const until = Math.min(quote.expiresAt, expiresAt);
    const authentication = await ports.askForConsent(quote, kind, until);
    scope.requireCurrent();

    const confirmed = { order, payment, quote, expiresAt, authentication };
    const txHash = await signCardPayment(scope, confirmed, ports, turn);
    await sendSignedPayment({ ...scope, requirePayer }, { order, intent, txHash }, ports, turn);
  });
}

export function orderNetwork({ paymentSnapshot }: UCardPaidOrder): Network {
  return networkIdToNetwork(Number(paymentSnapshot.chainId)) ?? invalid();
}

export function requireOrderPayer(
  { paymentSnapshot }: UCardPaidOrder,
  { address }: UCardScope,
): void {
  if (!isSameHex(paymentSnapshot.payerAddress, address)) {
    throw new Error('UCARD_PAYER_MISMATCH');
  }
}

/** The order must be the one that the holder has seen, and wait for its first payment. */
async function readPayableOrder(
  scope: UCardScope,
  target: UCardOrder,
  { onOrder }: CardPaymentPorts,
): Promise<UCardPaidOrder> {
  const order = await fetchUCardOrder(scope, target.orderNo);
  const isSame =
    target.receiptType === 'paid_reservation' &&
    order.receiptType === 'paid_reservation' &&
    order.orderNo === target.orderNo &&
    order.requestId === target.requestId;
  if (!isSame) throw new Error('UCARD_REQUEST_CONFLICT');
  requireOrderPayer(order, scope);
  if (!hasSameTerms(order, target)) throw new Error('UCARD_REQUEST_CONFLICT');
  onOrder(order);
  if (!canPayUCard(order)) throw new Error('UCARD_NOT_PAYABLE');
  const isSigned = await hasSignedCardPayment(scope, order.requestId);
  if (isSigned) throw new Error('UCARD_ORIGINAL_REQUIRED');
  return order;
}

/** Behind a transaction that is stuck, the payment would be stuck, too. */
async function clearTheWay(
  scope: UCardScope,
  network: Network,
  { recovery }: CardPaymentPorts,
  turn: EvmSendTurn,
): Promise<void> {
  const { baseUrl, userId, accessToken } = scope;
  try {
    const funding = { baseUrl, userId, accessToken };
    await recovery.beforeSend({ ...scope, network, funding }, turn);
  } catch (failure) {
    // The page tells of it with the order's own ways on.
    recovery.dismissError();
    throw failure;
  }
  scope.requireCurrent();
}
