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
  let isPaying = false;

  const openPorts = (): CardPaymentPorts => {
    const { recovery, enqueueTask } = core.ports();
    return {
      recovery,
      enqueueTask,
      askForConsent: consent.ask,
      onOrder: showOrder,
      onSignature: (requestId, state) => store.setState({ signature: { requestId, state } }),
      onUnsent: (unsentRequest) => store.setState({ unsentRequest }),
    };
  };
  const paying = async (work: () => Promise<void>) => {
    isPaying = true;
    try {
      await work();
    } finally {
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
          if (current?.orderNo !== target.orderNo) throw new Error('UCARD_CONTEXT_CHANGED');
          const networkChange = await openUCardStores(scope).network.readRequest();
          scope.requireCurrent();
          if (networkChange) throw new Error('UCARD_NETWORK_CHANGE_PENDING');
          await payCardOrder(scope, target, openPorts());
        }),
      ),

    resume: () =>
      run((scope) =>
        paying(async () => {
          const { order } = store.getState();
          if (order) await resumeCardPayment(scope, order.orderNo, openPorts());
        }),
      ),
  };
}
