import { secp256k1 } from '@noble/curves/secp256k1.js';

export interface RecoverableSignature {
  /** 32 bytes each, s in its low form. */
  r: Uint8Array;
  s: Uint8Array;
  /** 0 or 1: with it the signature tells the signer's public key. */
  recovery: number;
}

/** Signs the 32 bytes of a digest as they are. */
export function signRecoverable(digest: Uint8Array, privateKey: Uint8Array): RecoverableSignature {
  const bytes = secp256k1.sign(digest, privateKey, { prehash: false, format: 'recovered' });
  // The library puts the recovery bit first.
  const [recovery = 0] = bytes;
  return { r: bytes.slice(1, 33), s: bytes.slice(33), recovery };
}
