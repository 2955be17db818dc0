/*
 * Reserves paid and free cards in a way that survives lost answers. Both actions hand a set of
 * operations to the reconcile functions: reading, saving and looking up the kept request, sending
 * it, and dealing with a refusal. `operationsFor` builds the part they share and keeps the store's
 * `kept` ids in step with the stored requests. The order that comes back is shown even when it
 * isn't the one asked for, and the return value of `create` tells the two apart.
 */
import { fetchUCardEligibility } from '../api/holderRequests';
import {
  claimUCardFree,
  createUCardOrder,
  fetchUCardOrder,
  lookupUCardOrder,
} from '../api/orderRequests';
import { isUCardCreateRejected, ucardCreateConflict } from '../api/refusals';
import { requireSignedIn, type UCardScope } from '../api/ucardRequest';
import { ucardFailureReason } from '../records/failures';
import type { UCardOrder } from '../records/order';
import type { NewUCardPaidRequest } from '../records/requests';
import { openUCardStores, type UCardRequestStore } from '../requests/intentStores';
import {
  matchesUCardAgreement,
  matchesUCardPaymentConfig,
  matchesUCardPaymentSelection,
} from '../requests/matches';
import {
  recoverOrClaimUCardRequest,
  recoverOrCreateUCardRequest,
  type UCardRequestOperations,
} from '../requests/reconcile';
import { recoverUCardCreateConflict } from '../requests/recoverCreateConflict';
import { fetchFreeOrder } from './chooseOrder';
import type { UCardCore } from './createUCardCore';
import { requireSendableOption, toCompatibleSelection } from './sendableOption';
import type { UCardActions } from './ucardController';
import type { UCardState } from './ucardState';

type Kind = keyof UCardState['kept'];

/** Reserving a card. A request outlives the app; the service makes one order of it. */
export function reservationActions(core: UCardCore): Pick<UCardActions, 'create' | 'claimFree'> {
  const { store, run, showOrder } = core;
  const readConfig = () => store.getState().config;
  const keep = (kind: Kind, requestId: string | null) =>
    store.setState(({ kept }) => ({ kept: { ...kept, [kind]: requestId } }));

  /** A device grant is good for one sending. */
  const obtainGrant = async (scope: UCardScope, requestId: string) => {
    // Nothing is obtained if the config doesn't ask for proof, or if no config has been loaded
    // yet.
    if (!readConfig()?.reservationDeviceProofRequired) return undefined;
    // Imported on demand, so the module is loaded only where the config requires a grant.
    const { requestUCardReservationDeviceGrant } = await import(
      '../requests/reservationDeviceGrant'
    );
    return requestUCardReservationDeviceGrant(scope, requestId);
  };

  /** What both kinds of request have in common. */
  const operationsFor = <Request extends { requestId: string }>(
    kind: Kind,
    scope: UCardScope,
    requests: UCardRequestStore<Request>,
    onConflict: (order: UCardOrder) => void = () => {},
  ): Omit<UCardRequestOperations<Request>, 'create'> => {
    const { requireCurrent } = scope;
    // The stored request goes first and its id in the store after it. If the scope changes in
    // between, the store is left untouched.
    const discard = async () => {
      await requests.clearRequest();
      requireCurrent();
      keep(kind, null);
    };
    return {
      read: requests.readRequest,
      save: requests.saveRequest,
      newId: requests.newId,
      lookup: (requestId) => lookupUCardOrder(scope, requestId),
      requireCurrent,
      // The id appears in the store only once the request has been saved, so `kept` doesn't name a
      // request that a restart would lose.
      onPersisted: ({ requestId }) => keep(kind, requestId),
      discard,
      reject: async (failure) => {
        // Other failures leave the request in place, since the service may have made the order all
        // the same.
        if (isUCardCreateRejected(failure)) await discard();
      },
      // Some refusals name an order that stands in the way. That order is fetched and returned as
      // the outcome; null means that there is no such order to offer.
      recoverRejected: async (failure) => {
        const conflict = ucardCreateConflict(failure);
        if (!conflict) return null;
        const { reason, orderNo } = conflict;
        // A limit on physical cards has no order to offer in answer to a free claim, so the
        // failure is left to stand.
        if (reason === 'UCARD_PHYSICAL_LIMIT' && kind === 'free') return null;
        // What the fetched order must match depends on the reason: for the physical limit it is
        // the card type, for the others it is the payer, which must be this account's address.
        const order = await recoverUCardCreateConflict(orderNo, {
          expected:
            reason === 'UCARD_PHYSICAL_LIMIT' ? { cardType: 'physical' } : { payer: scope.address },
          fetch: () => fetchUCardOrder(scope, orderNo),
          clearRejected: discard,
          requireCurrent,
        });
        // The reason is stored although an order is returned, so the screen can show both the
        // blocking order and why it blocks.
        store.setState({ error: reason });
        onConflict(order);
        return order;
      },
    };
  };

  /** The service says that the free card is claimed already: then that card is the answer. */
  const findClaimedCard = async (scope: UCardScope, failure: unknown): Promise<UCardOrder> => {
    scope.requireCurrent();
    // Failures of any other kind are passed on unchanged. So is this one if the service doesn't
    // say which order holds the card.
    if (ucardFailureReason(failure) !== 'UCARD_FREE_ALREADY_CLAIMED') throw failure;
    const eligibility = await fetchUCardEligibility(scope);
    if (!eligibility.orderNo) throw failure;
    const order = await fetchFreeOrder(scope, eligibility.orderNo);
    // Cleared only once the claimed order has been fetched. If that fetch fails, the kept request
    // is still there for another try.
    await openUCardStores(scope).free.clearRequest();
    scope.requireCurrent();
    keep('free', null);
    store.setState({ eligibility });
    return order;
  };

  return {
    create: (input) =>
      run(async (scope) => {
        requireSignedIn(scope);
        const { paid, network } = openUCardStores(scope);
        const networkChange = await network.readRequest();
        scope.requireCurrent();
        if (networkChange) throw new Error('UCARD_NETWORK_CHANGE_PENDING');
        // Filled in by the conflict callback while the call below runs, and read only after it has
        // returned.
        let blocking: UCardOrder | null = null;
        // With no input, only a kept request can be finished. With input, the selection is first
        // brought into a form that fits the config.
        const order = await recoverOrCreateUCardRequest(
          {
            ...operationsFor('paid', scope, paid, (found) => {
              blocking = found;
            }),
            beforeCreate: (request) => requireSendableOption(request, readConfig()),
            // The grant is obtained inside the sending step, so a request that is sent again gets
            // a new one.
            create: async (request) =>
              createUCardOrder(scope, request, await obtainGrant(scope, request.requestId)),
            validatePaymentOption: (request, found, isNew) =>
              matchesUCardPaymentConfig(request, found, readConfig(), isNew),
          },
          input && { ...input, ...toCompatibleSelection(input, readConfig()) },
        );
        scope.requireCurrent();
        showOrder(order);
        // Without input, whatever was finished is the answer. With input, the order counts only if
        // nothing blocked it and it matches: when a kept request for one payment option is
        // finished while another was asked for, the order is shown and undefined returned.
        return !input || (!blocking && answersInput(input, order)) ? order : undefined;
      }),

    claimFree: (input) =>
      run(async (scope) => {
        requireSignedIn(scope);
        try {
          const operations = {
            ...operationsFor('free', scope, openUCardStores(scope).free),
            create: async (request: Parameters<typeof claimUCardFree>[1]) =>
              claimUCardFree(scope, request, await obtainGrant(scope, request.requestId)),
          };
          const order = await recoverOrClaimUCardRequest(operations, input);
          scope.requireCurrent();
          showOrder(order);
          const { orderNo, serverTime, receiptType } = order;
          // A conflict can bring back an order of another kind, and that must not mark the free
          // card as claimed.
          if (receiptType === 'free_reservation') {
            const claimed = { status: 'claimed', cardType: 'virtual', claimOpen: false } as const;
            store.setState({ eligibility: { ...claimed, orderNo, serverTime } });
          }
          return order;
        } catch (failure) {
          // Every failure of the claim comes through here, and `findClaimedCard` throws again
          // unless the card is claimed already.
          const order = await findClaimedCard(scope, failure);
          showOrder(order);
          return order;
        }
      }),
  };
}

/** An earlier request may have been finished in place of this one. */
function answersInput(input: NewUCardPaidRequest, order: UCardOrder): boolean {
  // Card type, agreement and payment selection are compared, because a kept request may differ
  // from the new input in any one of them.
  return (
    order.cardType === input.cardType &&
    matchesUCardAgreement(input, order) &&
    matchesUCardPaymentSelection(input, order)
  );
}
