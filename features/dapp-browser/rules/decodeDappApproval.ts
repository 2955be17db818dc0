import { decodeAbiParameters, type Hex, maxUint256, parseAbiParameters } from 'viem';

export interface DappApproval {
  txType: 'erc20_approve' | 'approval_all';
  /** Who may spend the tokens from then on. */
  spender: string;
  /** In the token's smallest unit. */
  amount?: string;
  isInfinite: boolean;
}

const APPROVE = '0x095ea7b3';
const INCREASE_ALLOWANCE = '0x39509351';
const SET_APPROVAL_FOR_ALL = '0xa22cb465';
const SELECTOR_LENGTH = APPROVE.length;

const ALLOWANCE = parseAbiParameters('address, uint256');
const OPERATOR = parseAbiParameters('address, bool');

/** The right to spend tokens that a call's data gives away; null when it gives none. */
export function decodeDappApproval(data: unknown): DappApproval | null {
  if (typeof data !== 'string') return null;
  const values: Hex = `0x${data.slice(SELECTOR_LENGTH)}`;
  try {
    switch (data.slice(0, SELECTOR_LENGTH).toLowerCase()) {
      case APPROVE:
      case INCREASE_ALLOWANCE: {
        const [spender, amount] = decodeAbiParameters(ALLOWANCE, values);
        const isInfinite = amount === maxUint256;
        return { txType: 'erc20_approve', spender, amount: amount.toString(), isInfinite };
      }
      case SET_APPROVAL_FOR_ALL: {
        const [spender, isApproved] = decodeAbiParameters(OPERATOR, values);
        return isApproved ? { txType: 'approval_all', spender, isInfinite: true } : null;
      }
      default:
        return null;
    }
  } catch {
    return null;
  }
}
