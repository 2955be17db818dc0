import { clock } from '@/platform/clock/clock';
import { logApiAuth } from '../log/apiLog';
import { refreshOrRebuildDeduped } from './sessionRenewal';
import { updateWalletCoreSessionScope } from './sessionScope';
import { dropSession, enterSession, joinOrStart, requireEpoch, state } from './sessionState';
import { loadPersistedSession, type WalletCoreSession } from './sessionStorage';
import { requireNonterminalSession } from './terminalSession';

/** A token this close to its expiry might expire on its way to the server. */
const REFRESH_MARGIN_MS = 60_000;

function isUsable(session: WalletCoreSession | null): session is WalletCoreSession {
  return session !== null && session.expiresAt - REFRESH_MARGIN_MS > clock.now();
}

/** Makes the device session usable, by whatever that takes, and gives its access token. */
export async function ensureSession(): Promise<string> {
  const epoch = await enterSession();
  await requireNonterminalSession();
  requireEpoch(epoch);
  if (isUsable(state.session)) return state.session.accessToken;
  return joinOrStart('pendingSession', () => makeSessionUsable(epoch));
}

async function makeSessionUsable(epoch: number): Promise<string> {
  if (!state.session) {
    const stored = await loadPersistedSession();
    requireEpoch(epoch);
    // A renewal that ended during the reading has left a newer session.
    if (stored && !state.session) adoptStoredSession(stored);
  }
  return isUsable(state.session) ? state.session.accessToken : refreshOrRebuildDeduped(epoch);
}

function adoptStoredSession(stored: WalletCoreSession): void {
  state.session = stored;
  const { accountId, deviceId, sessionId = null } = stored;
  if (accountId && deviceId) {
    updateWalletCoreSessionScope({ accountId, deviceId, sessionId, terminalStatus: null });
  }
}

/** Signs out: forgets the session and its stored tokens. A terminal state stays. */
export async function clearSession(): Promise<void> {
  await dropSession();
  logApiAuth('walletCoreSession', 'Session cleared');
}
