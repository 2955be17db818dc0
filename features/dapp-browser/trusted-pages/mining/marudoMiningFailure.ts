/*
 * Turns whatever stopped a mining authorization into the error that the page gets, with the app's
 * version, the session and the stage attached. A WalletCoreApiError stays the same object and only
 * gains a `marudoMiningFailure` record; anything else is reported through captureError and wrapped
 * in a new Error with a message from a fixed list. Both paths build that record from the same
 * helpers, so support finds the same field names in either.
 */
import { captureError } from '@/api/log/captureError';
import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { WalletCoreApiError, WalletCoreSessionTerminalError } from '@/api/wallet-core/errors';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { readRequestId, walletCoreTerminalReason } from '@/api/wallet-core/terminalDiagnostic';
import { appInfo } from '@/platform/app-info/appInfo';
import { updates } from '@/platform/updates/updates';

export type MiningStage =
  'challenge' | 'session' | 'clock' | 'device' | 'sign' | 'authorize' | 'response';

/**
 * Keyed by the message of the cause. A message that isn't a key is kept only in `cause`: the new
 * error then reads MARUDO_MINING_BRIDGE_FAILURE, with the reason 'unavailable'.
 */
const REASONS: Readonly<Record<string, string>> = {
  MARUDO_MINING_INVALID_CHALLENGE: 'invalid_challenge',
  MARUDO_MINING_SCOPE_CHANGED: 'scope_changed',
  MARUDO_MINING_SERVER_TIME_UNAVAILABLE: 'clock_unavailable',
  MARUDO_MINING_INVALID_RESPONSE: 'invalid_response',
};
const PAGE_CODES: readonly unknown[] = [4001, -32602, 4100];
const MINING_FAILURE = 56106;

/** The error for the page, with what support needs to find the cause. */
export function marudoMiningFailure(cause: unknown, stage: MiningStage): unknown {
  if (cause instanceof WalletCoreApiError) {
    const marudoMiningFailure = { ...describeApp(), ...describeRefusal(cause), stage };
    return Object.assign(cause, { marudoMiningFailure });
  }
  captureError(cause, { operation: 'marudo_mining_authorization', stage });
  const { message, code } = cause instanceof Error ? (cause as Error & { code?: unknown }) : {};
  // Object.hasOwn keeps a message such as "constructor" from matching what every object inherits.
  const known = message !== undefined && Object.hasOwn(REASONS, message) ? message : null;
  const reason = (known && REASONS[known]) ?? 'unavailable';
  // A cause with MARUDO_MINING_SCOPE_CHANGED and 4100 keeps both and gets the reason
  // 'scope_changed'; a plain Error without a code gets 56106.
  return Object.assign(new Error(known ?? 'MARUDO_MINING_BRIDGE_FAILURE', { cause }), {
    code: PAGE_CODES.includes(code) ? code : MINING_FAILURE,
    marudoMiningFailure: {
      ...describeApp(),
      // The session may already be somebody else's.
      ...(reason !== 'scope_changed' && describeSession()),
      stage,
      reason,
    },
    data: { kind: 'marudo_native_mining_failure', stage, reason },
  });
}

function describeApp() {
  const { nativeVersion, versionCode } = appInfo;
  const { runtimeVersion, updateId } = updates;
  return { appVersion: nativeVersion, appBuild: versionCode, runtimeVersion, updateId };
}

function describeSession() {
  const { accountId, deviceId, sessionId } = getWalletCoreSessionScope();
  return { nativeAccountId: accountId, nativeDeviceId: deviceId, nativeSessionId: sessionId };
}

function describeRefusal(error: WalletCoreApiError) {
  const isTerminal = error instanceof WalletCoreSessionTerminalError;
  const unansweredReason = isTerminal ? 'local_terminal' : 'unavailable';
  // A readable request id means 'api_denied', even for a terminal error; only without one do the
  // two unanswered reasons count.
  return {
    ...describeSession(),
    proofDiagnosticId: error.proofDiagnosticId,
    ...describeEnd(error),
    reason: readRequestId(error.requestId) ? 'api_denied' : unansweredReason,
  };
}

/**
 * A terminal error brings its own diagnostic. Of the others only AccountDisabled gets a terminal
 * reason, derived from its message; the rest add no fields.
 */
function describeEnd(error: WalletCoreApiError) {
  if (error instanceof WalletCoreSessionTerminalError) {
    const { reason, originalServerRequestId, terminalAt } = error.terminalDiagnostic;
    return { terminalReason: reason, originalServerRequestId, terminalAt };
  }
  if (error.code !== WalletCoreErrorCode.AccountDisabled) return {};
  return { terminalReason: walletCoreTerminalReason(error.message) };
}
