/*
 * Brings a terminal session back to use in one of two ways. Reverification drops the session and
 * signs in anew with the device key, while recovery keeps the stored tokens and tries one refresh,
 * which must yield a different session for the same account and device. Both take the epoch first
 * and check it after their waits, so a sign-out or a change of environment stops them. Recovery
 * also keeps one attempt per epoch running and remembers a refusal, so that repeated callers fail
 * early.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { WalletCoreApiError, type WalletCoreSessionTerminalError } from './errors';
import { clearSession } from './session';
import { parseSessionGrant, type WalletCoreSessionGrant } from './sessionGrant';
import {
  createSessionWithDevice,
  persistSession,
  refreshWalletCoreCredential,
} from './sessionRenewal';
import {
  getWalletCoreSessionOwner,
  getWalletCoreSessionScope,
  updateWalletCoreSessionScope,
  type WalletCoreSessionOwner,
  type WalletCoreSessionScope,
} from './sessionScope';
import { currentEpoch, joinOrStart, requireEpoch, state } from './sessionState';
import {
  loadPersistedSession,
  readRefreshToken,
  type WalletCoreSession,
  writeInOrder,
} from './sessionStorage';
import { leaveTerminalState, recordWalletCoreTerminalError } from './terminalSession';

/** Leaves a terminal state by signing in anew with the device key. */
export function reverifyWalletCoreSessionWithDevice(): Promise<WalletCoreSessionScope> {
  state.pendingVerification ??= reverify().finally(() => {
    state.pendingVerification = null;
  });
  return state.pendingVerification;
}

async function reverify(): Promise<WalletCoreSessionScope> {
  await clearSession();
  // Taken after the clearing, which itself raises the epoch; a number from before it would fail
  // the first check.
  const epoch = currentEpoch();
  try {
    await joinOrStart('pendingSession', () => createSessionWithDevice(epoch));
    // The sign-in stores its session without lifting the terminal state, so that happens here, in
    // the same queue as the storage writes and deletions.
    await writeInOrder(async () => {
      requireEpoch(epoch);
      await leaveTerminalState(epoch);
      updateWalletCoreSessionScope({ ...getWalletCoreSessionScope(), terminalStatus: null });
    });
  } catch (error) {
    // A failure that belongs to a former epoch must not mark the present session as terminal.
    requireEpoch(epoch);
    await recordWalletCoreTerminalError(error);
    throw error;
  }
  return getWalletCoreSessionScope();
}

/** Epochs in which a recovery runs, or has proved to be impossible. */
let runningIn: number | null = null;
let refusedIn: number | null = null;

/**
 * Leaves a terminal state with the stored refresh token, where the server has lifted it. Fails with
 * the given error when that can't work; `callerCheck` throws when the caller has moved on.
 */
export async function recoverWalletCoreSessionFromStoredRefresh(
  terminalError: WalletCoreSessionTerminalError,
  callerCheck: () => void,
): Promise<WalletCoreSessionOwner> {
  const epoch = currentEpoch();
  if (!isRecoverable(terminalError, epoch)) throw terminalError;
  callerCheck();
  runningIn = epoch;
  try {
    return await recover(terminalError, callerCheck, epoch);
  } finally {
    // Another epoch's recovery may have taken the slot meanwhile, and its mark must stay.
    if (runningIn === epoch) runningIn = null;
  }
}

function isRecoverable(error: WalletCoreSessionTerminalError, epoch: number): boolean {
  const { reason } = error.terminalDiagnostic;
  return (
    error.terminalDiagnostic === state.terminal &&
    getWalletCoreSessionScope().terminalStatus !== null &&
    reason !== 'account_disabled' &&
    reason !== 'device_disabled' &&
    runningIn !== epoch &&
    refusedIn !== epoch &&
    !state.pendingClear &&
    !state.pendingVerification
  );
}

async function recover(
  terminalError: WalletCoreSessionTerminalError,
  callerCheck: () => void,
  epoch: number,
): Promise<WalletCoreSessionOwner> {
  const { terminalDiagnostic } = terminalError;
  const baseUrl = getAppApiBaseUrl();
  const scope = getWalletCoreSessionScope();
  const requireSameState = () => {
    requireEpoch(epoch);
    const isSame =
      baseUrl === getAppApiBaseUrl() &&
      scope === getWalletCoreSessionScope() &&
      terminalDiagnostic === state.terminal;
    if (!isSame) throw new Error('Wallet session changed');
  };
  // Used until the refresh is answered. Afterwards only requireSameState counts, so a caller that
  // leaves late doesn't cause a received grant to be thrown away.
  const requireSendable = () => {
    callerCheck();
    requireSameState();
  };
  const refuse = (): never => {
    refusedIn = epoch;
    throw terminalError;
  };

  const [stored, refreshToken] = await Promise.all([loadPersistedSession(), readRefreshToken()]);
  requireSendable();
  // An id that the scope lacks accepts the stored one; an id that it has must match. With scope
  // account "A" and stored account "B", recovery is refused.
  const isOfThisOwner =
    stored?.accountId !== undefined &&
    stored.deviceId !== undefined &&
    stored.accountId === (scope.accountId ?? stored.accountId) &&
    stored.deviceId === (scope.deviceId ?? stored.deviceId);
  if (!refreshToken || !isOfThisOwner || !stored.sessionIdVerified || !stored.sessionId) {
    return refuse();
  }

  const proof = { sessionId: stored.sessionId, requireCurrent: requireSendable };
  const answer = await refreshWalletCoreCredential(refreshToken, proof, requireSameState).catch(
    async (error: unknown) => {
      requireSendable();
      if (!(error instanceof WalletCoreApiError)) throw terminalError;
      // Recording can raise the epoch, which would make the refusal lapse. If it went from 4 to 5,
      // the refusal is noted for 5; after a larger jump someone else has changed the session, and
      // nothing is noted.
      if (await recordWalletCoreTerminalError(error)) {
        if (currentEpoch() === epoch + 1) refusedIn = epoch + 1;
        throw error;
      }
      if (error.isAuthError) refuse();
      // Other failures leave refusedIn alone, so a later call in this epoch may try again.
      throw terminalError;
    },
  );
  requireSameState();
  const grant = parseReplacement(answer, stored);
  if (!grant) return refuse();
  // Naming the diagnostic lets the write lift this terminal state and no other.
  await persistSession(grant, epoch, terminalDiagnostic);
  requireEpoch(epoch);
  return getWalletCoreSessionOwner();
}

/** Null for anything but a new session of the same account and device. */
function parseReplacement(
  answer: unknown,
  former: WalletCoreSession,
): WalletCoreSessionGrant | null {
  try {
    const grant = parseSessionGrant(answer);
    const isReplacement =
      grant.accountId === former.accountId &&
      grant.deviceId === former.deviceId &&
      grant.sessionId !== undefined &&
      grant.sessionId !== former.sessionId;
    return isReplacement ? grant : null;
  } catch {
    return null;
  }
}
