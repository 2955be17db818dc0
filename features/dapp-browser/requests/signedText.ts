import { type Hex, hexToString, isHex, stringToHex } from 'viem';
import { invalidParams, requireShowable } from './pageErrors';

export interface SignedText {
  /** Whose signature the page wants. */
  signer: string;
  /** The bytes that are signed. */
  bytes: Hex;
  /** What they say; the bytes themselves where they are no text. */
  text: string;
}

const ADDRESS = /^0x[\da-f]{40}$/i;

/** What "personal_sign" and "eth_sign" ask for. They name the signer in different places. */
export function readSignedText(method: string, params: readonly unknown[]): SignedText {
  const [first, second] = params;
  const isSignerFirst = method === 'eth_sign' || (isAddressText(first) && !isAddressText(second));
  const [signer, message] = isSignerFirst ? [first, second] : [second, first];
  if (!isAddressText(signer) || typeof message !== 'string') {
    throw invalidParams('A message and an address are required');
  }
  requireShowable(message);
  const isBytes = isHex(message) && message.length % 2 === 0;
  if (!isBytes) return { signer, bytes: stringToHex(message), text: message };
  const text = hexToString(message);
  const isText = stringToHex(text) === message.toLowerCase();
  return { signer, bytes: message, text: isText ? text : message };
}

function isAddressText(value: unknown): value is string {
  return typeof value === 'string' && ADDRESS.test(value);
}
