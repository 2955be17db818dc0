import type { Hex } from 'viem';
import { keyValue } from '@/platform/key-value/keyValue';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { isAppUsable } from '../session/stockScope';

/** What a full phone can't remember, the app does while it runs. */
const announced = new Set<Hex>();
let announcements = 0;

/** How many were announced since the app started. */
export const countDepositAnnouncements = (): number => announcements;

export function isDepositAnnounced(txHash: Hex): boolean {
  return announced.has(txHash) || keyValue.get(itemKey(txHash)) !== null;
}

/**
 * Tells the owner that a deposit is on its way: once, whoever finds out first and however often. False
 * while the app is away or locked: nobody would read it.
 */
export function announceSentDeposit(txHash: Hex): boolean {
  if (isDepositAnnounced(txHash)) return true;
  if (!isAppUsable()) return false;
  showToast({ message: t('pelvastra.deposit.sent'), action: 'success' });
  announcements += 1;
  try {
    keyValue.set(itemKey(txHash), 'true');
  } catch {
    // Rather told again after a restart than never reported.
    announced.add(txHash);
  }
  return true;
}

function itemKey(txHash: Hex): string {
  return `zant.stock-deposits.announced.v1:${txHash}`;
}
