import { logApiAuth } from '../log/apiLog';
import { captureError } from '../log/captureError';
import type { DeviceProofContext } from './deviceProof';
import { registerDeviceEvidenceForSession } from './deviceTrustRegistration';
import { WalletCoreApiError } from './errors';
import { type WalletCoreRequestOptions, walletCoreRequest } from './request';
import { ensureSession } from './session';
import { refreshOrRebuildDeduped } from './sessionRenewal';
import {
  getWalletCoreSessionOwner,
  getWalletCoreSessionScope,
  type WalletCoreSessionOwner,
  type WalletCoreSessionScope,
} from './sessionScope';
import {
  currentEpoch,
  enterSession,
  proofContext,
  requireEpoch,
  requireSessionOwner,
  sessionCredentials,
  state,
} from './sessionState';
import { requiresVerifiedSession } from './strongProofPaths';
import { recordWalletCoreTerminalError, requireNonterminalSession } from './terminalSession';

export type AuthorizedRequestOptions = Omit<
  WalletCoreRequestOptions,
  'accessToken' | 'deviceProof'
>;

/**
 * Sends a request for this installation's account and gives the data of its answer. After an
 * authentication error the session is renewed and the request sent once more. An answer that
 * arrives after the session has changed hands is dropped.
 */
export async function authorizedRequest(
  path: string,
  options: AuthorizedRequestOptions = {},
): Promise<unknown> {
  const epoch = currentEpoch();
  const initialOwner = getWalletCoreSessionOwner();
  await ensureWalletCoreDeviceProofContext(requiresVerifiedSession(path, options.method ?? 'GET'));
  await ensureSession();
  requireSessionOwner(epoch, initialOwner);

  const owner = getWalletCoreSessionOwner();
  const requireOwner = () => requireSessionOwner(epoch, owner);
  await registerEvidence(path, sessionCredentials(epoch), requireOwner);
  requireOwner();

  const credentials = sessionCredentials(epoch);
  const first = await attempt(path, { ...options, ...credentials }, epoch, owner);
  if (first.succeeded) return first.data;
  const { error } = first;
  if (!first.isSessionKnown || !(error instanceof WalletCoreApiError) || !error.isAuthError) {
    throw error;
  }

  logApiAuth('walletCoreSession', 'Authorized request got auth error, refreshing session', {
    path,
    code: error.code,
  });
  await renewToken(credentials.accessToken, epoch);
  requireOwner();
  const second = await attempt(path, { ...options, ...sessionCredentials(epoch) }, epoch, owner);
  if (second.succeeded) return second.data;
  throw second.error;
}

type Attempt =
  | { succeeded: true; data: unknown }
  /** `isSessionKnown` is false when the session was renewed or ended meanwhile. */
  | { succeeded: false; error: unknown; isSessionKnown: boolean };

async function attempt(
  path: string,
  options: WalletCoreRequestOptions,
  epoch: number,
  owner: WalletCoreSessionOwner,
): Promise<Attempt> {
  const scope = getWalletCoreSessionScope();
  try {
    const data = await walletCoreRequest(path, options);
    requireSessionOwner(epoch, owner);
    return { succeeded: true, data };
  } catch (error) {
    requireSessionOwner(epoch, owner);
    const isSameSession = scope === getWalletCoreSessionScope();
    const hasEnded = isSameSession && (await recordWalletCoreTerminalError(error));
    return { succeeded: false, error, isSessionKnown: isSameSession && !hasEnded };
  }
}

/** Evidence about the device goes before the request; its failure stops nothing. */
async function registerEvidence(
  path: string,
  { accessToken, deviceProof }: ReturnType<typeof sessionCredentials>,
  requireOwner: () => void,
): Promise<void> {
  if (!deviceProof || path.startsWith('/wallet-app/v1/device-trust/')) return;
  try {
    await registerDeviceEvidenceForSession(accessToken, deviceProof, requireOwner);
  } catch (error) {
    captureError(error, { operation: 'register_device_trust_evidence' });
  }
}

/** For clients of their own: the proof of the current session, undefined when it has no id. */
export async function ensureWalletCoreDeviceProofContext(
  required = false,
): Promise<DeviceProofContext | undefined> {
  await ensureSession();
  const epoch = currentEpoch();
  if (required && state.session?.sessionId !== undefined && !state.session.sessionIdVerified) {
    await refreshOrRebuildDeduped(epoch);
    requireEpoch(epoch);
  }
  if (required && !state.session?.sessionIdVerified) {
    throw new Error('WALLET_DEVICE_PROOF_SESSION_REQUIRED');
  }
  return proofContext(epoch);
}

/** Waits until the account and the device of the session are known. */
export async function ensureWalletCoreSessionScope(): Promise<WalletCoreSessionScope> {
  const epoch = currentEpoch();
  const owner = getWalletCoreSessionOwner();
  await ensureSession();
  requireSessionOwner(epoch, owner);
  if (!state.session?.accountId || !state.session.deviceId) await refreshOrRebuildDeduped(epoch);
  requireSessionOwner(epoch, owner);
  const scope = getWalletCoreSessionScope();
  if (!scope.accountId || !scope.deviceId) {
    throw new Error('Wallet session identity is unavailable');
  }
  return scope;
}

/** For clients of their own: a token to use in place of one that the server refused. */
export async function refreshSessionAfterAuthError(failedToken: string): Promise<string> {
  const epoch = await enterSession();
  await requireNonterminalSession();
  requireEpoch(epoch);
  const owner = getWalletCoreSessionOwner();
  const token = await renewToken(failedToken, epoch);
  requireSessionOwner(epoch, owner);
  return token;
}

/** Someone else may have renewed the session since the refused token was read. */
function renewToken(failedToken: string, epoch: number): Promise<string> {
  const isRenewed = state.session !== null && state.session.accessToken !== failedToken;
  return isRenewed ? ensureSession() : refreshOrRebuildDeduped(epoch);
}
