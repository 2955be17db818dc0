export type TerminalStatus = 'disabled_or_revoked' | null;

/** The account and device that the server keeps for this installation. */
export interface WalletCoreSessionOwner {
  readonly accountId: string | null;
  readonly deviceId: string | null;
  readonly terminalStatus: TerminalStatus;
  /** Counts the owners since the start. */
  readonly generation: number;
}

export interface WalletCoreSessionScope extends WalletCoreSessionOwner {
  readonly sessionId: string | null;
}

type ScopeFields = Omit<WalletCoreSessionScope, 'generation'>;

const NOBODY = { accountId: null, deviceId: null, terminalStatus: null, generation: 0 };

let owner: WalletCoreSessionOwner = Object.freeze({ ...NOBODY });
let scope: WalletCoreSessionScope = Object.freeze({ ...NOBODY, sessionId: null });
const listeners = new Set<() => void>();

/**
 * Work that must stop at any change of session keeps this object and compares it after each wait:
 * a change always makes a new one.
 */
export function getWalletCoreSessionScope(): WalletCoreSessionScope {
  return scope;
}

/** The same for work that outlives a mere renewal of the session. */
export function getWalletCoreSessionOwner(): WalletCoreSessionOwner {
  return owner;
}

export function subscribeWalletCoreSessionScope(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** For the session modules only. `forced` makes new objects even when no field differs. */
export function updateWalletCoreSessionScope(next: ScopeFields, forced = false): void {
  const { accountId, deviceId, sessionId, terminalStatus } = next;
  const isNewOwner =
    forced ||
    accountId !== owner.accountId ||
    deviceId !== owner.deviceId ||
    terminalStatus !== owner.terminalStatus;
  if (!isNewOwner && sessionId === scope.sessionId) return;

  if (isNewOwner) {
    const generation = owner.generation + 1;
    owner = Object.freeze({ accountId, deviceId, terminalStatus, generation });
  }
  const generation = scope.generation + 1;
  scope = Object.freeze({ accountId, deviceId, sessionId, terminalStatus, generation });
  for (const listener of listeners) listener();
}
