import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import type { PendingEvmDiscovery } from '@/wallet/stuck-payments/discoverPendingEvmTransactions';
import type { EvmRecoveryOutcome } from '@/wallet/stuck-payments/readRecoveryOutcome';
import type { EvmRecoveryQuote } from '@/wallet/stuck-payments/recoveryQuote';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';

export interface SendRecoveryDiscovery extends PendingEvmDiscovery {
  /** A source of transactions failed, or held too many. */
  incomplete: boolean;
  /** The replacements that were signed for the address. */
  attempts: readonly EvmRecoveryAttempt[];
}

export interface RecoveryDecision {
  /** The offered quote, or one for the other action. */
  quote: EvmRecoveryQuote;
  authentication: PaymentAuthentication;
}

/** What the recovery loop needs of chain, journal and user. */
export interface SendRecoveryPorts {
  discover: (scope: EvmRecoveryScope) => Promise<SendRecoveryDiscovery>;
  quote: (
    scope: EvmRecoveryScope,
    txHash: string,
    action: RecoveryAction,
  ) => Promise<EvmRecoveryQuote>;
  authorize: (quote: EvmRecoveryQuote) => Promise<RecoveryDecision>;
  submit: (
    scope: EvmRecoveryScope,
    quote: EvmRecoveryQuote,
    authentication: PaymentAuthentication,
  ) => Promise<EvmRecoveryAttempt>;
  outcome: (scope: EvmRecoveryScope, attempt: EvmRecoveryAttempt) => Promise<EvmRecoveryOutcome>;
  /** Called before each pause while a replacement is on its way. */
  onWaiting?: (attempt: EvmRecoveryAttempt) => void;
  now?: () => number;
  pause?: (milliseconds: number) => Promise<void>;
}
