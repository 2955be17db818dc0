import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import type { UCardOrder } from '../records/order';
import type { UCardSignatureState } from '../records/orderRules';

/** What a payment needs of the screen that it runs on. */
export interface CardPaymentPorts {
  recovery: Pick<EvmSendRecovery, 'beforeSend' | 'dismissError'>;
  enqueueTask: TaskManager['enqueueTask'];
  /** Resolves with the holder's word; fails when it doesn't come by `until`, a monotonic time. */
  askForConsent: (
    quote: ReservedPaymentQuote,
    kind: PaymentAuthentication['kind'],
    until: number,
  ) => Promise<PaymentAuthentication>;
  onOrder: (order: UCardOrder) => void;
  onSignature: (requestId: string, state: UCardSignatureState) => void;
  /** The service won't ever take the signed payment of the request, so it isn't sent. */
  onUnsent: (requestId: string) => void;
}
