import { createHash } from 'node:crypto';
import type { StandinRequest } from '../http';
import { isDeviceSignature } from './deviceKey';
import { ApiCode, ApiRefusal } from './envelope';

export type Session = {
  sessionId: string;
  accountId: string;
  deviceId: string;
  devicePublicKey: string;
};

const CLOCK_TOLERANCE = 5 * 60_000;

/** Each request is signed by the device's key, for one session, once, and now. */
export function checkDeviceProof(
  request: StandinRequest,
  session: Session,
  usedNonces: Set<string>,
  serverTime: number,
): void {
  const sessionId = request.headers['x-zant-device-session'] ?? '';
  const time = request.headers['x-zant-device-time'] ?? '';
  const nonce = request.headers['x-zant-device-nonce'] ?? '';
  const signature = request.headers['x-zant-device-signature'] ?? '';

  if (sessionId !== session.sessionId) throw proofRefusal('belongs to another session');
  if (!(Math.abs(serverTime - Number(time)) < CLOCK_TOLERANCE))
    throw proofRefusal('is out of date');
  if (nonce.length < 16 || usedNonces.has(nonce)) throw proofRefusal('was used before');

  const bodyHash = createHash('sha256').update(request.bytes).digest('hex');
  const signed = [request.method, request.target, bodyHash, sessionId, time, nonce].join('\n');
  if (!isDeviceSignature(session.devicePublicKey, signed, signature)) {
    throw proofRefusal('does not match the request');
  }
  usedNonces.add(nonce);
}

function proofRefusal(fault: string): ApiRefusal {
  return new ApiRefusal(403, ApiCode.permission, `Device proof ${fault}`);
}
