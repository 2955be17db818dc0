import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { clock } from '@/platform/clock/clock';
import { platformCrypto } from '@/platform/crypto/crypto';
import { getDeviceIdentity } from '@/platform/device-identity/deviceIdentity';

/** The session that a request must prove itself for. */
export interface DeviceProofContext {
  readonly sessionId: string;
  /** Throws when that session is no longer the current one. */
  requireCurrent(): void;
}

/** A request that is ready to be sent but for its proof. */
export interface ProvableRequest {
  readonly method: string;
  readonly url: string;
  readonly headers: Headers;
  readonly body?: string;
}

/**
 * Signs the request with the device key, so that a stolen token is of no use on another device.
 * The signed text holds one value a line: method, path with query, SHA-256 of the body in hex,
 * session id, time in milliseconds, nonce.
 */
export async function attachDeviceRequestProof(
  { method, url, headers, body = '' }: ProvableRequest,
  context: DeviceProofContext,
): Promise<void> {
  const { pathname, search } = new URL(url);
  const time = String(clock.now());
  const nonce = bytesToHex(platformCrypto.randomBytes(16));
  const signedText = [
    method,
    pathname + search,
    bytesToHex(sha256(utf8ToBytes(body))),
    context.sessionId,
    time,
    nonce,
  ].join('\n');

  const { signChallenge } = await getDeviceIdentity();
  const signature = await signChallenge(signedText);
  context.requireCurrent();

  // An answer that the phone kept for a while would tell the time of then, and may tell secrets later.
  headers.set('cache-control', 'no-store');
  headers.set('x-zant-device-session', context.sessionId);
  headers.set('x-zant-device-time', time);
  headers.set('x-zant-device-nonce', nonce);
  headers.set('x-zant-device-signature', signature);
}
