import { keccak256, stringToBytes } from 'viem';
import { secureStore } from '@/platform/secure-store/secureStore';

/** Keeps names and addresses out of the names of stored items. */
export function digest(text: string): string {
  return keccak256(stringToBytes(text)).slice(2);
}

/** Resolves once the value can be read back. */
export async function writeSecurely(key: string, value: object): Promise<void> {
  const text = JSON.stringify(value);
  await secureStore.set(key, text);
  if ((await secureStore.get(key)) !== text) throw new Error('UCARD_STORAGE_FAILED');
}
