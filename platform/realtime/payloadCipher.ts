import { cbc } from '@noble/ciphers/aes.js';
import { bytesToHex, concatBytes, utf8ToBytes } from '@noble/ciphers/utils.js';
import { x25519 } from '@noble/curves/ed25519.js';
import { md5 } from '@noble/hashes/legacy.js';
import { base64 } from '@scure/base';
import type { LoginAnswer, MessageFrame } from './frameTypes';

/**
 * Opens the payloads of one connection; null for a message whose key doesn't fit what it says. The
 * form protects nothing that the socket doesn't, but the server insists on it.
 */
export type OpenPayload = (frame: MessageFrame) => string | null;

const decoder = new TextDecoder();

export function clientKeyOf(privateKey: Uint8Array): string {
  return base64.encode(x25519.getPublicKey(privateKey));
}

/** Throws for a server key or salt that can't be used. */
export function createPayloadOpener(
  privateKey: Uint8Array,
  { serverKey, salt }: Pick<LoginAnswer, 'serverKey' | 'salt'>,
): OpenPayload {
  const shared = x25519.getSharedSecret(privateKey, base64.decode(serverKey));
  const key = utf8ToBytes(hashBase64(shared).slice(0, 16));
  const start = utf8ToBytes(salt);
  if (start.length !== 16) throw new RangeError('Salt of another length');

  return (frame) => {
    if (frame.isPlain) return decoder.decode(frame.payload);
    if (hashBase64(cbc(key, start).encrypt(signedPart(frame))) !== frame.messageKey) return null;
    const sealed = base64.decode(decoder.decode(frame.payload));
    return decoder.decode(cbc(key, start).decrypt(sealed));
  };
}

function hashBase64(bytes: Uint8Array): string {
  return bytesToHex(md5(utf8ToBytes(base64.encode(bytes))));
}

/** What a message's key vouches for. */
function signedPart(frame: MessageFrame): Uint8Array {
  const { messageId, sequence, clientNumber, sentAt, senderId, channelId, channelType } = frame;
  const fields = [messageId, sequence, clientNumber, sentAt, senderId, channelId, channelType];
  return concatBytes(utf8ToBytes(fields.join('')), frame.payload);
}
