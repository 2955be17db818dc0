import type { SecurityVerdict } from '@/payments/safety/analyzeTransferSecurity';
import type { NetworkFeeSelection } from '@/wallet/transferFee';
import type { SendFormValidation } from '../rules/sendForm';
import type { TransferDraft } from '../transferDraft';

export interface ConfirmFlowInput {
  aiTradingBetaEnabled: boolean;
  fromAccount: TransferDraft['fromAccount'];
  network: TransferDraft['network'];
  transferToken: TransferDraft['token'];
  toAddress: string;
  sendAmount: string;
  feeResult: NetworkFeeSelection | undefined;
  estimatedGas: bigint | undefined;
  retryFee: () => void;
  /** The sender's recovery phrase is not backed up yet. */
  needsBackup: boolean;
  formValidation: SendFormValidation;
}

export interface ConfirmFlowState {
  /** The form was confirmed; its analysis may still run. */
  isConfirmPhase: boolean;
  isPasswordModalOpen: boolean;
  /** Empty unless the typed PIN or password was wrong. */
  passwordErrorMessage: string;
  showBackupGate: boolean;
  highRiskConfirmOpen: boolean;
  securityAnalysis: SecurityVerdict | null;
  securityAnalysisLoading: boolean;
  securityAnalysisEnabled: boolean;
}

export const NO_ANALYSIS = {
  securityAnalysis: null,
  securityAnalysisLoading: false,
  securityAnalysisEnabled: false,
} as const;

/** The form, with nothing open over it. */
export const FORM_STEP: ConfirmFlowState = {
  isConfirmPhase: false,
  isPasswordModalOpen: false,
  passwordErrorMessage: '',
  showBackupGate: false,
  highRiskConfirmOpen: false,
  ...NO_ANALYSIS,
};

/** All that the owner agrees to. Another value of any of them takes the agreement back. */
export function readSendScope(input: ConfirmFlowInput) {
  const { feeResult } = input;
  return {
    sender: input.fromAccount?.id,
    network: input.network,
    token: input.transferToken?.id,
    toAddress: input.toAddress,
    sendAmount: input.sendAmount,
    estimatedGas: input.estimatedGas,
    cost: feeResult?.cost,
    gasPrice: feeResult?.gasPrice,
    maxFeePerGas: feeResult?.maxFeePerGas,
    maxPriorityFeePerGas: feeResult?.maxPriorityFeePerGas,
    isFormValid: input.formValidation.valid,
  };
}

export type SendScope = ReturnType<typeof readSendScope>;

/** What makes it another payment; its fee may move while it is confirmed. */
export const PAYMENT_FIELDS = [
  'sender',
  'network',
  'token',
  'toAddress',
  'sendAmount',
] as const satisfies readonly (keyof SendScope)[];
