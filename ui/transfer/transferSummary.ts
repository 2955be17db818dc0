/*
 * Describes the data that a transfer confirmation is drawn from and derives two things to display
 * from it: the tone of the confirm button and the texts of the fee. Both functions take the whole
 * confirmation and pick the fields they need.
 */
import type { Network } from '@/config/network';
import type { NetworkFeeSelection } from '@/wallet/transferFee';
import type { WalletAccountIdentity } from '../cards/describeWalletAccount';
import type { Translate } from '../i18n/t';
import type { SecurityAnalysis } from './securityAnalysis';

export interface TransferSummary {
  network?: Network;
  /** The contract, or the marker of a network's own coin. */
  tokenIconAddress?: string;
  tokenSymbol: string;
  amount: string;
  fromAddress: string;
  toAddress: string;
  signingAccount: WalletAccountIdentity | null;
}

export interface TransferConfirmation {
  transferSummary: TransferSummary;
  networkFeeInfo?: Pick<NetworkFeeSelection, 'level' | 'costStr'>;
  /** In the user's currency. */
  networkFeeUsdApprox?: string;
  securityAnalysis?: SecurityAnalysis;
  securityAnalysisLoading: boolean;
  securityAnalysisEnabled: boolean;
  securityAnalysisError?: unknown;
}

type VerdictTone = 'none' | 'medium' | 'high' | 'block';

/** How loudly the confirm button warns; only a settled analysis counts. */
export function getVerdictTone(confirmation: TransferConfirmation): VerdictTone {
  const { securityAnalysis, securityAnalysisEnabled, securityAnalysisLoading } = confirmation;
  if (!securityAnalysis || !securityAnalysisEnabled || securityAnalysisLoading) return 'none';
  // The action goes before the risk level: low risk with 'block' gives 'block', while high risk
  // with 'caution' gives 'high'.
  if (securityAnalysis.action === 'block') return 'block';
  const { riskLevel } = securityAnalysis;
  return riskLevel === 'high' || riskLevel === 'medium' ? riskLevel : 'none';
}

/**
 * Without fee info both texts are a dash. An empty costStr also becomes a dash, while the level
 * keeps its translation.
 */
export function describeFee({ networkFeeInfo }: TransferConfirmation, t: Translate) {
  return {
    level: networkFeeInfo ? t(`web3.fee.${networkFeeInfo.level}`) : '-',
    cost: networkFeeInfo?.costStr || '-',
  };
}
