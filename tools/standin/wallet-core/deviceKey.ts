import { createHash, createPublicKey, verify } from 'node:crypto';

/** An ed25519 signature over a text; key and signature are base64url. */
export function isDeviceSignature(publicKey: string, text: string, signature: string): boolean {
  try {
    const key = createPublicKey({
      key: { kty: 'OKP', crv: 'Ed25519', x: publicKey },
      format: 'jwk',
    });
    return verify(null, Buffer.from(text), key, Buffer.from(signature, 'base64url'));
  } catch {
    return false;
  }
}

/** The same number for the same key at every start, so that a device keeps its account. */
export function stableId(kind: 'account' | 'device', publicKey: string): string {
  const digest = createHash('sha256').update(`${kind}:${publicKey}`).digest();
  return String(1_000_000_000n + (digest.readBigUInt64BE() % 1_000_000_000_000_000n));
}
