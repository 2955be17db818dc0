import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import {
  detectWalletSecurityVersion,
  isWalletSecurityUpgradeDeferred,
} from '@/wallet/vault/securityUpgrade';
import { readWalletExt } from '@/wallet/vault/storage/walletExt';

export const FORCED_UPGRADE_ROUTE = '/upgrade-security?forced=1';

/** Whether the wallet's keys still have the older protection and its owner has not put that off. */
export async function needsSecurityUpgrade(walletId: string): Promise<boolean> {
  try {
    // Most wallets have today's protection: their start waits for no look into secure storage.
    if ((await readWalletExt(walletId)).securityVersion === 'v2') return false;
    if ((await detectWalletSecurityVersion(walletId)) !== 'v1') return false;
    return !(await isWalletSecurityUpgradeDeferred(walletId));
  } catch {
    // The upgrade can wait; the wallet must open.
    return false;
  }
}

export async function shouldStartSecurityUpgrade(): Promise<boolean> {
  const { selectedWalletId } = getWalletSessionSnapshot();
  return selectedWalletId !== undefined && needsSecurityUpgrade(selectedWalletId);
}
