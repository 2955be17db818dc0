import { isRecord } from '@/api/isRecord';
import { isShortCode } from '../launch/answerForms';

/** Where a deposit goes: the funding account, a new securities account or an existing one. */
export type DepositTarget =
  | { type: 'FUND_ACCOUNT' }
  | { type: 'MARKET'; marketType: string }
  | { type: 'CONTRACT'; contractNo: string };

/** What the stock page may ask for when it opens the deposit sheet. */
export interface DepositBridgeHint {
  target: DepositTarget;
  blockchain?: string;
}

export const DEPOSIT_BRIDGE_SOURCE = {
  recharge: 'deposit',
  fundingAddress: 'funding-address',
} as const;

/** Null for a request that the sheet can't serve: pages deposit into the funding account only. */
export function readDepositBridgeHint(params: unknown): DepositBridgeHint | null {
  if (!isRecord(params)) return null;
  const { source, target, blockchain, newAccount } = params;
  if (source === DEPOSIT_BRIDGE_SOURCE.recharge) return { target: { type: 'FUND_ACCOUNT' } };
  const isServed =
    source === DEPOSIT_BRIDGE_SOURCE.fundingAddress &&
    isFundAccount(target) &&
    newAccount !== true &&
    isShortCode(blockchain);
  return isServed ? { target: { type: 'FUND_ACCOUNT' }, blockchain } : null;
}

export function isFundAccount(target: unknown): target is { type: 'FUND_ACCOUNT' } {
  return isRecord(target) && target.type === 'FUND_ACCOUNT' && Object.keys(target).length === 1;
}
