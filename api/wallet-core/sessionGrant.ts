/*
 * Checks what the server says about a session before the session modules store it. A sign-in or
 * refresh answer passes through one parser that returns a typed grant or throws. When the grant
 * names no session, the id can still be read from the token's claims, and that path gives
 * undefined instead of throwing.
 */
import { base64urlnopad } from '@scure/base';
import { isRecord } from '../isRecord';

/** What the server hands out at a sign-in or a refresh. */
export interface WalletCoreSessionGrant {
  accessToken: string;
  refreshToken: string;
  /** Seconds. */
  accessTokenExpiresIn: number;
  accountId: string;
  deviceId: string;
  sessionId?: string;
}

export function isSessionId(value: unknown): value is string {
  // One to 20 digits without a leading zero: "42" passes, "0" and "042" don't. Ids stay strings
  // because 20 digits exceed what a number holds exactly.
  return typeof value === 'string' && /^[1-9]\d{0,19}$/.test(value);
}

function isText(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}

export function parseSessionGrant(data: unknown): WalletCoreSessionGrant {
  if (!isRecord(data)) throw new Error('WALLET_SESSION_INVALID_RESPONSE');
  const { accessToken, refreshToken, accessTokenExpiresIn, accountId, deviceId, sessionId } = data;
  const isGrant =
    isText(accessToken) &&
    isText(refreshToken) &&
    isText(accountId) &&
    isText(deviceId) &&
    typeof accessTokenExpiresIn === 'number' &&
    accessTokenExpiresIn > 0;
  if (!isGrant) throw new Error('WALLET_SESSION_INVALID_RESPONSE');
  const grant = { accessToken, refreshToken, accessTokenExpiresIn, accountId, deviceId };
  if (sessionId === undefined || sessionId === null) return grant;
  if (!isSessionId(sessionId)) throw new Error('WALLET_DEVICE_PROOF_SESSION_INVALID');
  return { ...grant, sessionId };
}

/** Older servers name the session only inside the token. */
export function readSessionIdFromToken(accessToken: string): string | undefined {
  try {
    const payload = base64urlnopad.decode(accessToken.split('.')[1] ?? '');
    const claims: unknown = JSON.parse(new TextDecoder().decode(payload));
    const sessionId = isRecord(claims) ? claims.sessionId : undefined;
    if (isSessionId(sessionId)) return sessionId;
    // Beyond the safe range, JSON.parse may already have rounded the id to that of another
    // session.
    const isNumber = Number.isSafeInteger(sessionId) && Number(sessionId) > 0;
    return isNumber ? String(sessionId) : undefined;
  } catch {
    return undefined;
  }
}
