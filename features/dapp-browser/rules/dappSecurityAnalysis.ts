import type { SecurityVerdict } from '@/payments/safety/securityVerdict';
import type { EvmAddressKind } from '@/wallet/evm/inspectAddress';

/** The app's own verdict on a request and the security service's have one form. */
export type DappSecurityAnalysis = SecurityVerdict;

/** What the chain tells about a transaction before it is sent. */
export interface DappTransactionInspection {
  destination: EvmAddressKind | 'unknown';
  simulation: 'not_applicable' | 'unavailable' | 'success' | 'reverted';
}
