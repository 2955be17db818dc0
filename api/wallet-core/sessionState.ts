import { getAppApiBaseUrl } from '@/config/environment';
import { captureError } from '../log/captureError';
import type { DeviceProofContext } from './deviceProof';
import {
  getWalletCoreSessionOwner,
  getWalletCoreSessionScope,
  updateWalletCoreSessionScope,
  type WalletCoreSessionOwner,
  type WalletCoreSessionScope,
} from './sessionScope';
import { deleteStoredSession, type WalletCoreSession, writeInOrder } from './sessionStorage';
import type { WalletCoreTerminalDiagnostic } from './terminalDiagnostic';

interface SessionState {
  /** Grows when the session is cleared or ends; steps that began earlier then stop. */
  epoch: number;
  /** The environment that the session belongs to. */
  baseUrl: string | null;
  session: WalletCoreSession | null;
  /** Set while the session is terminal. */
  terminal: WalletCoreTerminalDiagnostic | null;
  terminalRecordLoaded: boolean;
  pendingSession: Promise<string> | null;
  pendingRefresh: Promise<string> | null;
  pendingClear: Promise<void> | null;
  pendingVerification: Promise<WalletCoreSessionScope> | null;
}

/** The device session of this process, for the session modules only. */
export const state: SessionState = {
  epoch: 0,
  baseUrl: null,
  session: null,
  terminal: null,
  terminalRecordLoaded: false,
  pendingSession: null,
  pendingRefresh: null,
  pendingClear: null,
  pendingVerification: null,
};

/** Where work with the session begins: after a sign-out has removed the former tokens. */
export async function enterSession(): Promise<number> {
  followEnvironment();
  await state.pendingClear;
  return currentEpoch();
}

/** Take the epoch before the first wait, and require it after each one. */
export function currentEpoch(): number {
  followEnvironment();
  return state.epoch;
}

export function requireEpoch(epoch: number): void {
  if (currentEpoch() !== epoch) throw new Error('Wallet session changed');
}

export function requireSessionOwner(epoch: number, owner: WalletCoreSessionOwner): void {
  requireEpoch(epoch);
  if (owner.accountId !== null && owner !== getWalletCoreSessionOwner()) {
    throw new Error('Wallet session changed');
  }
}

/** Token and proof of one session: a renewal changes both. */
export function sessionCredentials(epoch: number): {
  accessToken: string;
  deviceProof: DeviceProofContext | undefined;
} {
  if (!state.session) throw new Error('Wallet session changed');
  return { accessToken: state.session.accessToken, deviceProof: proofContext(epoch) };
}

/** For requests that prove themselves for the session as it stands now. */
export function proofContext(epoch: number): DeviceProofContext | undefined {
  const sessionId = state.session?.sessionId;
  if (sessionId === undefined) return undefined;
  const scope = getWalletCoreSessionScope();
  return {
    sessionId,
    requireCurrent: () => {
      requireEpoch(epoch);
      if (scope !== getWalletCoreSessionScope()) throw new Error('Wallet session changed');
    },
  };
}

/** Callers that come while the task runs share its outcome. */
export function joinOrStart(
  slot: 'pendingSession' | 'pendingRefresh',
  start: () => Promise<string>,
): Promise<string> {
  const running = state[slot];
  if (running) return running;
  const task = start().finally(() => {
    if (state[slot] === task) state[slot] = null;
  });
  state[slot] = task;
  return task;
}

/** Whatever still runs for the session stops at its next check, and nobody joins it any more. */
export function endSession(): void {
  state.epoch += 1;
  state.session = null;
  state.pendingSession = null;
  state.pendingRefresh = null;
}

/** Forgets the session at once; the promise covers its deletion from the storage. */
export function dropSession(): Promise<void> {
  endSession();
  const { terminalStatus } = getWalletCoreSessionScope();
  updateWalletCoreSessionScope(
    { accountId: null, deviceId: null, sessionId: null, terminalStatus },
    true,
  );
  const deletion = writeInOrder(deleteStoredSession).finally(() => {
    if (state.pendingClear === deletion) state.pendingClear = null;
  });
  state.pendingClear = deletion;
  return deletion;
}

/** Tokens of one environment are of no use in another, and none of its business. */
function followEnvironment(): void {
  const baseUrl = getAppApiBaseUrl();
  const previous = state.baseUrl;
  state.baseUrl = baseUrl;
  if (previous === null || previous === baseUrl) return;
  dropSession().catch((error) => {
    captureError(error, { operation: 'clear_session_of_former_environment' });
  });
}
