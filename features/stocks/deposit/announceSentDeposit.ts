import type { Hex } from 'viem';
import { keyValue } from '@/platform/key-value/keyValue';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { isAppUsable } from '../session/stockScope';

/**
 * Tells the owner that a deposit is on its way: once, whoever finds out first and however often. False
 * while the app is away or locked: nobody would read it.
 */
export function announceSentDeposit(txHash: Hex): boolean {
  const itemKey = `zant.stock-deposits.announced.v1:${txHash}`;
  if (keyValue.get(itemKey) !== null) return true;
  if (!isAppUsable()) return false;
  showToast({ message: t('pelvastra.deposit.sent'), action: 'success' });
  try {
    keyValue.set(itemKey, 'true');
  } catch {
    // Rather told twice than never reported: a full phone remembers nothing.
  }
  return true;
}
