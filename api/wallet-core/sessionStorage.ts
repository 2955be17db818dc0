import { isTestPreviewDeployment } from '@/config/deploymentSwitches';
import { createQueue } from '@/platform/queue/createQueue';
import { secureStore } from '@/platform/secure-store/secureStore';
import { isRecord } from '../isRecord';
import { parseJson } from '../parseJson';
import { isSessionId, readSessionIdFromToken, type WalletCoreSessionGrant } from './sessionGrant';

export interface WalletCoreSession {
  accessToken: string;
  /** Milliseconds since the Unix epoch. */
  expiresAt: number;
  accountId?: string;
  deviceId?: string;
  sessionId?: string;
  /** Whether the server itself named the session, rather than the token's text. */
  sessionIdVerified: boolean;
}

const TOKEN_ITEMS = {
  accessToken: 'wallet_app_access_token',
  expiresAt: 'wallet_app_access_expires_at',
  refreshToken: 'wallet_app_refresh_token',
  identity: 'wallet_app_session_identity',
};
const TERMINAL_ITEM = 'wallet_app_terminal_status';

/** A test-preview build keeps its session apart from the real one. */
function keyOf(item: string): string {
  return isTestPreviewDeployment() ? `test_preview_${item}` : item;
}

/** Writes and deletions take turns, so that a deletion is never overtaken. */
export const writeInOrder = createQueue();

/** Waits for every task, then fails with the first failure. */
async function allSettled(tasks: Promise<void>[]): Promise<void> {
  const outcomes = await Promise.allSettled(tasks);
  for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason;
}

export function readRefreshToken(): Promise<string | null> {
  return secureStore.get(keyOf(TOKEN_ITEMS.refreshToken));
}

/** Gives the stored session even when it has expired: the refresh needs its ids. */
export async function loadPersistedSession(): Promise<WalletCoreSession | null> {
  const [accessToken, expiry, identity] = await Promise.all([
    secureStore.get(keyOf(TOKEN_ITEMS.accessToken)),
    secureStore.get(keyOf(TOKEN_ITEMS.expiresAt)),
    secureStore.get(keyOf(TOKEN_ITEMS.identity)),
  ]);
  const expiresAt = Number(expiry || Number.NaN);
  if (!accessToken || !Number.isFinite(expiresAt)) return null;
  const owner = identity ? parseIdentity(identity, accessToken) : undefined;
  return {
    accessToken,
    expiresAt,
    ...owner,
    sessionId: owner?.sessionId ?? readSessionIdFromToken(accessToken),
    sessionIdVerified: owner?.sessionId !== undefined,
  };
}

/** An identity of another token was left by a write that came only half through. */
function parseIdentity(
  text: string,
  token: string,
): Pick<WalletCoreSession, 'accountId' | 'deviceId' | 'sessionId'> | undefined {
  const identity = parseJson(text);
  if (!isRecord(identity) || identity.accessToken !== token) return undefined;
  const { accountId, deviceId, sessionId } = identity;
  if (typeof accountId !== 'string' || typeof deviceId !== 'string') return undefined;
  return { accountId, deviceId, sessionId: isSessionId(sessionId) ? sessionId : undefined };
}

export function storeSession(grant: WalletCoreSessionGrant, expiresAt: number): Promise<void> {
  const { accessToken, refreshToken, accountId, deviceId, sessionId } = grant;
  return allSettled([
    secureStore.setWhileRunning(keyOf(TOKEN_ITEMS.accessToken), accessToken),
    secureStore.setWhileRunning(keyOf(TOKEN_ITEMS.expiresAt), String(expiresAt)),
    secureStore.setWhileRunning(keyOf(TOKEN_ITEMS.refreshToken), refreshToken),
    secureStore.setWhileRunning(
      keyOf(TOKEN_ITEMS.identity),
      JSON.stringify({ accessToken, accountId, deviceId, sessionId }),
    ),
  ]);
}

export function deleteStoredSession(): Promise<void> {
  return allSettled(Object.values(TOKEN_ITEMS).map((item) => secureStore.remove(keyOf(item))));
}

export function readTerminalRecord(): Promise<string | null> {
  return secureStore.get(keyOf(TERMINAL_ITEM));
}

export function storeTerminalRecord(record: string): Promise<void> {
  return secureStore.setWhileRunning(keyOf(TERMINAL_ITEM), record);
}

export function deleteTerminalRecord(): Promise<void> {
  return secureStore.remove(keyOf(TERMINAL_ITEM));
}
