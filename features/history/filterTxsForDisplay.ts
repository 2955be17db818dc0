import BigNumber from 'bignumber.js';
import type { TxRecord } from '@/payments/sent/txRecord';
import { resolveTxDisplayAmount } from './txDisplay';

const USDT_DUST_THRESHOLD = '0.01';

/** Leaves out dust: strangers send it to get their address into the list, to be copied from there. */
export function filterTxsForDisplay(records: readonly TxRecord[]): readonly TxRecord[] {
  return records.filter((record) => !isUsdtDustTransfer(record));
}

function isUsdtDustTransfer(record: TxRecord): boolean {
  const { type, token } = record.ext;
  if (type !== 'token_transfer' || token?.symbol?.trim().toUpperCase() !== 'USDT') return false;
  const amount = new BigNumber(resolveTxDisplayAmount(record) || 0);
  return amount.isGreaterThanOrEqualTo(0) && amount.isLessThan(USDT_DUST_THRESHOLD);
}
