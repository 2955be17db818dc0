/** What the analysis of a transaction or signature request says about it. */
export interface SecurityAnalysis {
  riskLevel: 'low' | 'medium' | 'high' | 'unknown';
  action: 'continue' | 'caution' | 'block';
  summary: string;
  txType: string;
  display: {
    amount?: string;
    tokenSymbol?: string;
    /** Who may spend after an approval. */
    spender?: string;
    isInfinite?: boolean;
  };
  warnings?: readonly string[];
}

const APPROVE_LIKE_TX_TYPES = ['erc20_approve', 'approval_all', 'sign_permit'];

export function isApproveLikeTxType(txType: string | undefined): boolean {
  return txType !== undefined && APPROVE_LIKE_TX_TYPES.includes(txType);
}
