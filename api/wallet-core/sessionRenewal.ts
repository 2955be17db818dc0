/*
 * Obtains new tokens and installs them as the device session. A renewal tries the stored refresh
 * token first and falls back to a sign-in with the device key when there is no token or the server
 * reports a login timeout. Both ways end in the same ordered write, which fills the storage, then
 * the shared state, then the scope. The epoch is handed down from the caller and checked after
 * waits, so that work begun before a sign-out cannot install its result.
 */
import { clock } from '@/platform/clock/clock';
import { getDeviceIdentity } from '@/platform/device-identity/deviceIdentity';
import { isRecord } from '../isRecord';
import { logApiAuth } from '../log/apiLog';
import { devErrorBrief } from '../log/developmentLog';
import { getDeviceInfo } from './deviceInfo';
import type { DeviceProofContext } from './deviceProof';
import { WalletCoreErrorCode } from './errorCode';
import { WalletCoreApiError } from './errors';
import { walletCoreRequest } from './request';
import {
  parseSessionGrant,
  readSessionIdFromToken,
  type WalletCoreSessionGrant,
} from './sessionGrant';
import { updateWalletCoreSessionScope } from './sessionScope';
import { joinOrStart, proofContext, requireEpoch, state } from './sessionState';
import { readRefreshToken, storeSession, writeInOrder } from './sessionStorage';
import type { WalletCoreTerminalDiagnostic } from './terminalDiagnostic';
import { leaveTerminalState, recordWalletCoreTerminalError } from './terminalSession';

function log(message: string, details?: unknown): void {
  logApiAuth('walletCoreSession', message, details);
}

/**
 * Stores a grant and makes it the session; gives its access token. A grant that lifts a terminal
 * state names that state, and fails if it has been replaced meanwhile.
 */
export function persistSession(
  grant: WalletCoreSessionGrant,
  epoch: number,
  lifted?: WalletCoreTerminalDiagnostic,
): Promise<string> {
  return writeInOrder(async () => {
    // Checked inside the queue, because the epoch may have changed while this write waited for its
    // turn.
    requireEpoch(epoch);
    if (lifted && lifted !== state.terminal) throw new Error('Wallet session changed');
    // The grant counts seconds and the clock milliseconds: 900 becomes 900,000 ms from now.
    const expiresAt = clock.now() + grant.accessTokenExpiresIn * 1000;
    await storeSession(grant, expiresAt);
    // A sign-out during the write has queued its deletion behind this task, which removes the
    // tokens just stored; stopping here keeps them out of memory too.
    requireEpoch(epoch);
    if (lifted) await leaveTerminalState(epoch);

    const { accessToken, accountId, deviceId } = grant;
    const sessionId = grant.sessionId ?? readSessionIdFromToken(accessToken);
    // An id taken from the token's text still serves for proofs, but stays unverified, and
    // recovery refuses such a session.
    const sessionIdVerified = grant.sessionId !== undefined;
    state.session = { accessToken, expiresAt, accountId, deviceId, sessionId, sessionIdVerified };
    updateWalletCoreSessionScope({
      accountId,
      deviceId,
      sessionId: sessionId ?? null,
      terminalStatus: state.terminal ? 'disabled_or_revoked' : null,
    });
    log('Session persisted', { expiresAt: new Date(expiresAt).toISOString() });
    return accessToken;
  });
}

/** Signs in with the device key: the server's challenge comes back signed. */
export async function createSessionWithDevice(epoch: number): Promise<string> {
  log('Creating session with device identity');
  const { publicKey, signChallenge } = await getDeviceIdentity();
  requireEpoch(epoch);
  // Both requests carry the epoch check, so neither goes on for a session that has ended.
  const request = (path: string, body: unknown) =>
    walletCoreRequest(path, { method: 'POST', body, requireCurrent: () => requireEpoch(epoch) });

  const answer = await request('/wallet-app/v1/auth/challenge', { devicePublicKey: publicKey });
  const challenge = isRecord(answer) ? answer.challenge : undefined;
  if (typeof challenge !== 'string') throw new Error('WALLET_SESSION_INVALID_RESPONSE');
  const signature = await signChallenge(challenge);
  // Signing can take a while; without this check a challenge signed for an ended session would
  // still be sent.
  requireEpoch(epoch);
  const grant = await request('/wallet-app/v1/auth/session', {
    devicePublicKey: publicKey,
    challenge,
    signature,
    deviceName: '',
    ...getDeviceInfo(),
  });
  log('Session created with device');
  return persistSession(parseSessionGrant(grant), epoch);
}

/** Gives the answer as it came: a grant that its caller must parse. */
export function refreshWalletCoreCredential(
  refreshToken: string,
  deviceProof: DeviceProofContext | undefined,
  requireCurrent: () => void,
): Promise<unknown> {
  return walletCoreRequest('/wallet-app/v1/auth/refresh', {
    method: 'POST',
    body: { refreshToken },
    deviceProof,
    requireCurrent,
    privateBody: true,
  });
}

/** Renews the access token; one renewal serves everyone who asks meanwhile. */
export async function refreshOrRebuildDeduped(epoch: number): Promise<string> {
  // Comes before the joining, so that a caller from a former epoch fails instead of receiving the
  // token of a newer session.
  requireEpoch(epoch);
  return joinOrStart('pendingRefresh', () => refreshOrRebuild(epoch));
}

async function refreshOrRebuild(epoch: number): Promise<string> {
  const refreshToken = await readRefreshToken();
  requireEpoch(epoch);
  if (refreshToken) {
    const token = await refreshSession(refreshToken, epoch);
    // Null is the one outcome that leads on to the device sign-in; other failures of the refresh
    // are thrown past it.
    if (token !== null) return token;
  } else {
    log('No refresh token, rebuilding session with device');
  }
  try {
    return await createSessionWithDevice(epoch);
  } catch (error) {
    // An outdated failure ends here, before it can be recorded against the session that followed.
    requireEpoch(epoch);
    await recordWalletCoreTerminalError(error);
    throw error;
  }
}

/** Null when the server no longer takes the refresh token, so that a new sign-in is due. */
async function refreshSession(refreshToken: string, epoch: number): Promise<string | null> {
  log('Access token expired, trying refresh');
  try {
    // The proof is tied to the present scope, so it lapses when the scope is replaced, even within
    // the same epoch.
    const grant = await refreshWalletCoreCredential(refreshToken, proofContext(epoch), () =>
      requireEpoch(epoch),
    );
    log('Refresh token succeeded');
    // Awaited inside the try, so that a malformed grant or a failed write also reaches the catch
    // below.
    return await persistSession(parseSessionGrant(grant), epoch);
  } catch (error) {
    requireEpoch(epoch);
    if (await recordWalletCoreTerminalError(error)) throw error;
    // Only this code gives up the refresh token. After any other error it stays stored, and a
    // later call can use it again.
    const isLoginDue =
      error instanceof WalletCoreApiError && error.code === WalletCoreErrorCode.LoginTimeOut;
    if (!isLoginDue) {
      log('Refresh request failed with network error', devErrorBrief(error));
      throw error;
    }
    const { code, message } = error;
    log('Refresh failed, rebuilding session with device', { code, message });
    return null;
  }
}
