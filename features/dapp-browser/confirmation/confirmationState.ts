import type { Network } from '@/config/network';
import type { WalletAccountRow } from '@/wallet/db/schema';
import type { FeeLevel } from '@/wallet/transferFee';
import type { DappGasEstimate } from '../rules/dappGasEstimate';
import type { DappSecurityAnalysis } from '../rules/dappSecurityAnalysis';
import type { KnownToken } from '../rules/resolveDappTransactionSummary';
import type { ConfirmationRequest } from './confirmationRequest';

export interface ConfirmationInput {
  aiTradingBetaEnabled: boolean;
  /** Of the page that is shown. */
  currentUrl: string;
  /** Of the selected EVM account. */
  currentAddress: string;
  /** The page is one of the maker's own. */
  trustedOrigin: boolean;
  selectedAccount: WalletAccountRow | null;
  selectedNetwork: Network | null;
  activityToken: string;
}

export interface ConfirmationState {
  /** What the user is asked, with the fee chosen so far; null while nothing is asked. */
  request: ConfirmationRequest | null;
  estimate?: DappGasEstimate;
  isEstimating: boolean;
  feeLevel: FeeLevel;
  /** The token of the request, where only its contract knows it. */
  token?: KnownToken;
  isReadingToken: boolean;
  isUnlocking: boolean;
  /** What the user must type to sign. */
  credentialKind: 'pin' | 'password' | null;
  isCredentialWrong: boolean;
  securityAnalysis?: DappSecurityAnalysis;
  securityAnalysisLoading: boolean;
  securityAnalysisEnabled: boolean;
}

/** Nothing is asked. */
export const IDLE: ConfirmationState = {
  request: null,
  estimate: undefined,
  isEstimating: false,
  feeLevel: 'custom',
  token: undefined,
  isReadingToken: false,
  isUnlocking: false,
  credentialKind: null,
  isCredentialWrong: false,
  securityAnalysis: undefined,
  securityAnalysisLoading: false,
  securityAnalysisEnabled: false,
};
