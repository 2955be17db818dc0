import { isRecord } from '@/api/isRecord';
import { isShortCode } from '../launch/answerForms';

export const STOCK_WITHDRAW_METHOD = 'openWithdraw';
/** How long the page waits for the sheet. */
export const STOCK_WITHDRAW_OPEN_MS = 3000;

/** The account that the page wants money from. */
export type StockWithdrawalHint =
  { source: 'FUNDING' } | { source: 'CONTRACT'; contractNo: string };

/** Null for anything but the exact fields. */
export function readStockWithdrawalHint(value: unknown): StockWithdrawalHint | null {
  if (!isRecord(value)) return null;
  const { source, contractNo } = value;
  const fields = Object.keys(value).length;
  if (source === 'FUNDING' && fields === 1) return { source };
  if (source === 'CONTRACT' && fields === 2 && isShortCode(contractNo)) {
    return { source, contractNo };
  }
  return null;
}
