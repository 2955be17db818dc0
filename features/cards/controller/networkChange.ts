/*
 * Replaces an unpaid order with one that is paid through another option, and tidies up after such
 * a replacement. `changePaymentNetwork` works on the order of a kept change, or else on the one
 * shown; under the send lock it makes sure that no signed payment exists, settles any other paid
 * request, and then recovers or sends the change. `completeNetworkChange` clears the kept requests
 * and updates the store. The load calls it too, when it finds a change whose answer never arrived.
 */
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { changeUCardNetwork, fetchUCardOrder, lookupUCardOrder } from '../api/orderRequests';
import { isUCardNetworkChangeRejected } from '../api/refusals';
import type { UCardScope } from '../api/ucardRequest';
import { orderNetwork, requireOrderPayer } from '../payment/payCardOrder';
import { hasSignedCardPayment } from '../payment/paymentPresence';
import type { UCardOrder } from '../records/order';
import { canPayUCard } from '../records/orderRules';
import type { UCardPaymentSelection } from '../records/requests';
import { openUCardStores } from '../requests/intentStores';
import { matchesUCardPaymentConfig, matchesUCardPaymentSelection } from '../requests/matches';
import { recoverOrChangeUCardNetwork } from '../requests/reconcile';
import type { UCardCore } from './createUCardCore';
import { requireSendableOption, toCompatibleSelection } from './sendableOption';
import { mergeOrder } from './ucardState';

/** The service has put the next order in the place of the replaced one. */
export async function completeNetworkChange(
  { store }: UCardCore,
  scope: UCardScope,
  replaced: UCardOrder,
  next: UCardOrder,
): Promise<void> {
  const { paid, network } = openUCardStores(scope);
  const request = await paid.readRequest();
  scope.requireCurrent();
  // A kept request of some other order must not be cleared here, since it may be the only trace of
  // that order.
  if (request && request.requestId !== replaced.requestId) {
    throw new Error('UCARD_ORIGINAL_REQUIRED');
  }
  // The paid request goes first and the change last. If the work stops in between, the kept change
  // is still there, and a later run finds no paid request and simply carries on.
  if (request) await paid.clearRequest();
  scope.requireCurrent();
  await network.clearRequest();
  scope.requireCurrent();
  // The replaced order is marked closed without being fetched again, and the new one is merged
  // into the list.
  store.setState(({ orders, kept }) => ({
    order: next,
    orderCleared: false,
    networkChange: null,
    kept: { ...kept, paid: null },
    orders: mergeOrder(
      orders.map((order) =>
        order.orderNo === replaced.orderNo ? { ...order, status: 'closed' } : order,
      ),
      next,
    ),
  }));
}

/** Has an unpaid order paid in another way: the service puts a new one in its place. */
export async function changePaymentNetwork(
  core: UCardCore,
  scope: UCardScope,
  selection: UCardPaymentSelection,
): Promise<UCardOrder | undefined> {
  const { store } = core;
  const { requireCurrent } = scope;
  const requests = openUCardStores(scope).network;
  const kept = await requests.readRequest();
  requireCurrent();
  // A kept change decides which order is meant, even if another is on show by now. Otherwise a
  // second try could apply it to the wrong order.
  const orderNo = kept?.orderNo ?? store.getState().order?.orderNo;
  if (!orderNo) throw new Error('UCARD_ORIGINAL_REQUIRED');
  const order = await fetchUCardOrder(scope, orderNo);
  if (order.receiptType !== 'paid_reservation') throw new Error('UCARD_NO_PAYMENT');
  if (order.orderNo !== orderNo) throw new Error('UCARD_REQUEST_CONFLICT');
  requireOrderPayer(order, scope);

  // The lock is that of the network the order is paid on now, not of the one chosen. Work that
  // takes the same lock can't come between the check for a signature and the change.
  return withEvmSendLock({ address: scope.address, network: orderNetwork(order) }, async () => {
    // A signed payment could still reach the chain, and would then pay an order that has been
    // replaced.
    if (await hasSignedCardPayment(scope, order.requestId)) {
      throw new Error('UCARD_ORIGINAL_REQUIRED');
    }
    await settleOtherRequest(core, scope, order);
    const config = store.getState().config;
    const discard = async () => {
      await requests.clearRequest();
      requireCurrent();
      store.setState({ networkChange: null });
    };
    const next = await recoverOrChangeUCardNetwork(
      {
        read: requests.readRequest,
        newId: requests.newId,
        save: requests.saveRequest,
        lookup: (requestId) => lookupUCardOrder(scope, requestId),
        // The order must still be payable, and the request has to ask for something other than
        // what the order already has; a change to the same option is a conflict.
        beforeCreate: (request) => {
          requireSendableOption(request, config);
          if (!canPayUCard(order)) throw new Error('UCARD_NOT_PAYABLE');
          if (matchesUCardPaymentSelection(request, order))
            throw new Error('UCARD_REQUEST_CONFLICT');
        },
        create: (request) => changeUCardNetwork(scope, request),
        validatePaymentOption: (request, found, isNew) =>
          matchesUCardPaymentConfig(request, found, config, isNew),
        requireCurrent,
        onPersisted: (request) => store.setState({ networkChange: request }),
        // Only a refusal that counts as final drops the request. After any other failure the
        // service may have made the change, so the request stays and can be looked up by its id.
        reject: async (failure) => {
          if (isUCardNetworkChangeRejected(failure)) await discard();
        },
        discard,
      },
      order,
      kept ?? toCompatibleSelection(selection, config),
    );
    await completeNetworkChange(core, scope, order, next);
    // A kept change is finished in place of the new selection. If `56:USDC` was kept and another
    // option is passed now, the USDC order is stored and shown, but the caller gets undefined.
    return matchesUCardPaymentSelection(selection, next) ? next : undefined;
  });
}

/**
 * The paid request that is kept may be that of another order. What the service knows of needs no
 * keeping; what it doesn't must be finished first.
 */
async function settleOtherRequest(
  { store }: UCardCore,
  scope: UCardScope,
  order: UCardOrder,
): Promise<void> {
  const { paid } = openUCardStores(scope);
  const request = await paid.readRequest();
  scope.requireCurrent();
  // A request of this same order stays for now; `completeNetworkChange` clears it once the
  // replacement is known.
  if (!request || request.requestId === order.requestId) return;
  if (!(await lookupUCardOrder(scope, request.requestId))) {
    throw new Error('UCARD_REQUEST_UNFINISHED');
  }
  await paid.clearRequest();
  scope.requireCurrent();
  store.setState(({ kept }) => ({ kept: { ...kept, paid: null } }));
}
