import type { WalletAccountRow } from '@/wallet/db/schema';
import { validateAccountPassword } from '@/wallet/vault/legacyPassword';
import { decryptAccountPrivateKeyV2, unlockWithPin } from '@/wallet/vault/unlockWallet';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';

/** Opens the account's key with the typed PIN or password; null when that doesn't open it. */
export async function resolveTransferSecret(
  { id: accountId, wallet_id: walletId }: WalletAccountRow,
  password: string,
): Promise<string | null> {
  const { isV2 } = await getWalletSecurityInfo(walletId);
  if (!isV2) {
    return (await validateAccountPassword({ accountId, password, returnSecret: true })).secret;
  }
  try {
    return await decryptAccountPrivateKeyV2(accountId, await unlockWithPin(walletId, password));
  } catch {
    return null;
  }
}
