import { base58 } from '@scure/base';

const PUBLIC_KEY_LENGTH = 32;

/** Answers without the chain's client, which is loaded late. */
export function isSolanaAddress(text: string): boolean {
  try {
    return base58.decode(text.trim()).length === PUBLIC_KEY_LENGTH;
  } catch {
    return false;
  }
}
