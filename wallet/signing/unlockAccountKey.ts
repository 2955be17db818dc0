/*
 * Turns one way of authenticating into an account's private key. A password is checked against the
 * account and yields the key directly; the other ways yield the wallet's master key, which then
 * decrypts it. The caller's check runs after each successful wait, so no key reaches a request
 * that has lapsed.
 */
import { validateAccountPassword } from '@/wallet/vault/legacyPassword';
import {
  decryptAccountPrivateKeyV2,
  unlockWithBiometrics,
  unlockWithPin,
} from '@/wallet/vault/unlockWallet';

export type WalletAuthentication =
  | { kind: 'password'; credential: string }
  | { kind: 'pin'; credential: string }
  | { kind: 'biometrics' }
  /** The caller already holds the wallet's master key. */
  | { kind: 'unlocked'; masterKey: string };

interface UnlockRequest {
  accountId: string;
  walletId: string;
  authentication: WalletAuthentication;
  /**
   * Throws when the request has lapsed; its error is passed on unchanged.
   */
  requireCurrent: () => void;
}

export async function unlockAccountKey(request: UnlockRequest): Promise<string> {
  const { accountId, authentication, requireCurrent } = request;
  if (authentication.kind === 'password') {
    const password = authentication.credential;
    const { secret } = await validateAccountPassword({ accountId, password, returnSecret: true });
    requireCurrent();
    if (!secret) throw new Error('WALLET_OWNERSHIP_INVALID_CREDENTIAL');
    return secret;
  }
  const masterKey = await openMasterKey(request);
  // Covers the PIN as well, which has no check of its own in openMasterKey.
  requireCurrent();
  const privateKey = await decryptAccountPrivateKeyV2(accountId, masterKey);
  requireCurrent();
  return privateKey;
}

async function openMasterKey(request: UnlockRequest): Promise<string> {
  const { walletId, authentication } = request;
  if (authentication.kind === 'unlocked') return authentication.masterKey;
  if (authentication.kind === 'biometrics') return askForBiometrics(request);
  return unlockWithPin(walletId, authentication.credential);
}

async function askForBiometrics({ walletId, requireCurrent }: UnlockRequest): Promise<string> {
  let masterKey: string | null;
  try {
    masterKey = await unlockWithBiometrics(walletId);
  } catch (cause) {
    // The prompt also fails when the caller has moved on; then that is what to report.
    requireCurrent();
    throw new Error('WALLET_OWNERSHIP_BIOMETRIC_UNAVAILABLE', { cause });
  }
  // Comes before the look at the key, so a lapsed request is not reported as a cancelled prompt.
  requireCurrent();
  if (!masterKey) throw new Error('WALLET_OWNERSHIP_AUTH_CANCELLED');
  return masterKey;
}
