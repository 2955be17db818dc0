/*
 * Binds paying and resuming a card order to the controller: both go through `run`, set the paying
 * flag while they work, and pass the payment code a set of ports. Through these ports the payment
 * asks for consent and reports orders, signatures and unsent requests back to the store. Reports
 * about the order and its signature are dropped once the scope no longer holds.
 */
import { stillHolds } from '@/api/wallet-core/stillHolds';
import type { UCardScope } from '../api/ucardRequest';
import type { CardPaymentPorts } from '../payment/cardPaymentPorts';
import { payCardOrder } from '../payment/payCardOrder';
import { resumeCardPayment } from '../payment/resumeCardPayment';
import { openUCardStores } from '../requests/intentStores';
import type { PaymentConsent } from './createPaymentConsent';
import type { UCardCore } from './createUCardCore';
import type { UCardActions } from './ucardController';

export interface PaymentActions extends Pick<UCardActions, 'pay' | 'resume'> {
  isPaying: () => boolean;
}

export function createPaymentActions(core: UCardCore, consent: PaymentConsent): PaymentActions {
  const { store, run, showOrder } = core;
  // Shared by `pay` and `resume`, and set only while the work itself runs.
  let isPaying = false;

  const openPorts = ({ requireCurrent }: UCardScope): CardPaymentPorts => {
    const { recovery, enqueueTask } = core.ports();
    /** A page that was left meanwhile reads everything anew. */
    const onPage =
      <News extends unknown[]>(show: (...news: News) => void) =>
      (...news: News) => {
        if (stillHolds(requireCurrent)) show(...news);
      };
    return {
      recovery,
      enqueueTask,
      askForConsent: consent.ask,
      onOrder: onPage(showOrder),
      onSignature: onPage((requestId, state) =>
        store.setState({ signature: { requestId, state } }),
      ),
      // Not bound to the page like the two above: a new reservation reads this mark to release the
      // nonce, so it is recorded even if the scope has changed.
      onUnsent: (unsentRequest) => store.setState({ unsentRequest }),
    };
  };
  const paying = async (work: () => Promise<void>) => {
    isPaying = true;
    try {
      await work();
    } finally {
      // Reset after a failure as well, or the controller would report a payment under way for
      // good.
      isPaying = false;
    }
  };

  return {
    isPaying: () => isPaying,

    pay: (given) =>
      run((scope) =>
        paying(async () => {
          const { order: current } = store.getState();
          const target = given ?? current;
          if (!target || !scope.accessToken) throw new Error('UCARD_AUTH_REQUIRED');
          // An order passed in must still be the one on show. If the screen has moved on from
          // order A to B, a late call for A is refused instead of paid.
          if (current?.orderNo !== target.orderNo) throw new Error('UCARD_CONTEXT_CHANGED');
          const networkChange = await openUCardStores(scope).network.readRequest();
          scope.requireCurrent();
          // A kept change may already have replaced this order at the service, and paying it could
          // then pay for the wrong one.
          if (networkChange) throw new Error('UCARD_NETWORK_CHANGE_PENDING');
          await payCardOrder(scope, target, openPorts(scope));
        }),
      ),

    resume: () =>
      run((scope) =>
        paying(async () => {
          const { order } = store.getState();
          // Just the order number is passed on, and with no order on show there is nothing to
          // resume.
          if (order) await resumeCardPayment(scope, order.orderNo, openPorts(scope));
        }),
      ),
  };
}
