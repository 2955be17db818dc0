import type { WalletAccountRow } from '@/wallet/db/schema';
import { unlockAccountKey, type WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import { getWalletSecurityInfo, type WalletSecurityInfo } from '@/wallet/vault/walletSecurity';

export type OpenedKey =
  | { privateKey: string }
  /** What the owner has to type; null after a refused fingerprint that nothing can stand in for. */
  | { credentialKind: 'pin' | 'password' | null };

/** Opens an account's key by fingerprint or face, where its wallet has them. Never rejects. */
export async function openSigningKey(
  account: WalletAccountRow,
  requireCurrent: () => void,
): Promise<OpenedKey> {
  const security = await getWalletSecurityInfo(account.wallet_id).catch(
    (): WalletSecurityInfo => ({ isV2: false }),
  );
  if (!security.isV2) return { credentialKind: 'password' };
  const privateKey = security.hasBiometrics
    ? await tryKey(account, { kind: 'biometrics' }, requireCurrent)
    : null;
  return privateKey ? { privateKey } : { credentialKind: security.hasPin ? 'pin' : null };
}

/** Null for whatever doesn't open it. */
export function tryKey(
  { id: accountId, wallet_id: walletId }: WalletAccountRow,
  authentication: WalletAuthentication,
  requireCurrent: () => void,
): Promise<string | null> {
  return unlockAccountKey({ accountId, walletId, authentication, requireCurrent }).catch(
    () => null,
  );
}
