import { secureStore } from '@/platform/secure-store/secureStore';

/** The title of the system's biometric prompt; a proper name needs no translation. */
const BIOMETRIC_PROMPT = { prompt: 'Zanthorel' };

/** Password keys of the older security version. */
export const legacyWalletKeyItem = (walletId: string) => `hd_${walletId}`;
export const legacyAccountKeyItem = (accountId: string) => `pk_${accountId}`;

export const biometricKeyItem = (walletId: string) => `bio_${walletId}`;

export function readBiometricKey(walletId: string): Promise<string | null> {
  return secureStore.get(biometricKeyItem(walletId), BIOMETRIC_PROMPT);
}

export function writeBiometricKey(walletId: string, masterKey: string): Promise<void> {
  return secureStore.set(biometricKeyItem(walletId), masterKey, BIOMETRIC_PROMPT);
}

export function removeBiometricKey(walletId: string): Promise<void> {
  return secureStore.remove(biometricKeyItem(walletId));
}

/**
 * The item is written before the rows that rely on it: a process that ends in between leaves an
 * item that nothing needs, never a wallet without its key.
 */
export async function withBiometricKey<T>(
  walletId: string,
  masterKey: string,
  storeRows: () => Promise<T>,
): Promise<T> {
  await writeBiometricKey(walletId, masterKey);
  try {
    return await storeRows();
  } catch (error) {
    await removeBiometricKey(walletId).catch(() => undefined);
    throw error;
  }
}
