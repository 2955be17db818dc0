import { isRecord } from '@/api/isRecord';
import {
  aesDecrypt,
  aesEncrypt,
  type CipherText,
  deriveKeyFromPasswordNative,
  PBKDF2_ITERATIONS_LEGACY,
} from './keyCipher';

/** A secret under a master key, as the database keeps it: JSON text in this member order. */
export type V2CipherRecord = CipherText;

/** A secret under a password key; the salt makes the same key from the password again. */
export interface V1CipherRecord extends CipherText {
  salt: string;
}

export async function encryptRecord(secret: string, masterKey: string): Promise<string> {
  const { cipherText, nonce } = await aesEncrypt(secret, masterKey);
  const record: V2CipherRecord = { cipherText, nonce };
  return JSON.stringify(record);
}

/** Opens records of both versions, given the key that sealed them. */
export async function decryptRecord(record: string, key: string): Promise<string> {
  return aesDecrypt({ ...parseCipherRecord(record), key });
}

/** Opens a record or fails with a code of the caller's. */
export async function openRecord(record: string, key: string, code: string): Promise<string> {
  try {
    return await decryptRecord(record, key);
  } catch {
    throw new Error(code);
  }
}

/** Each legacy secret has a password key of its own, which the caller puts into secure storage. */
export async function encryptLegacyRecord(
  secret: string,
  password: string,
): Promise<{ record: string; key: string }> {
  const { key, salt } = await deriveLegacyKey(password);
  const { cipherText, nonce } = await aesEncrypt(secret, key);
  const record: V1CipherRecord = { cipherText, nonce, salt };
  return { record: JSON.stringify(record), key };
}

export function deriveLegacyKey(password: string, salt?: string) {
  return deriveKeyFromPasswordNative(password, salt, { iterations: PBKDF2_ITERATIONS_LEGACY });
}

export function parseCipherRecord(text: string): V2CipherRecord & Partial<V1CipherRecord> {
  const record: unknown = JSON.parse(text);
  const { cipherText, nonce, salt } = isRecord(record) ? record : {};
  if (typeof cipherText !== 'string' || typeof nonce !== 'string') {
    throw new Error('CIPHER_RECORD_INVALID');
  }
  return { cipherText, nonce, ...(typeof salt === 'string' && { salt }) };
}
