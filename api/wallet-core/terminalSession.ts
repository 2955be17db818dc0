import { clock } from '@/platform/clock/clock';
import { isRecord } from '../isRecord';
import { WalletCoreErrorCode } from './errorCode';
import { WalletCoreSessionTerminalError } from './errors';
import { getWalletCoreSessionScope, updateWalletCoreSessionScope } from './sessionScope';
import { currentEpoch, endSession, requireEpoch, state } from './sessionState';
import {
  deleteTerminalRecord,
  readTerminalRecord,
  storeTerminalRecord,
  writeInOrder,
} from './sessionStorage';
import {
  readRequestId,
  readWalletCoreTerminalDiagnostic,
  type WalletCoreTerminalDiagnostic,
  walletCoreTerminalReason,
  writeWalletCoreTerminalDiagnostic,
} from './terminalDiagnostic';

/** Refuses to go on when the session has ended, now or in an earlier run of the app. */
export async function requireNonterminalSession(): Promise<void> {
  if (!state.terminalRecordLoaded) {
    const epoch = currentEpoch();
    const record = await readTerminalRecord();
    if (!state.terminalRecordLoaded && currentEpoch() === epoch) {
      state.terminalRecordLoaded = true;
      if (record !== null) enterTerminalState(readWalletCoreTerminalDiagnostic(record));
    }
  }
  if (state.terminal || getWalletCoreSessionScope().terminalStatus) {
    throw new WalletCoreSessionTerminalError(state.terminal ?? undefined);
  }
}

function enterTerminalState(diagnostic: WalletCoreTerminalDiagnostic): void {
  state.terminalRecordLoaded = true;
  state.terminal = diagnostic;
  updateWalletCoreSessionScope(
    { ...getWalletCoreSessionScope(), terminalStatus: 'disabled_or_revoked' },
    true,
  );
}

/** A step of a write in order; the caller then publishes the scope without another wait. */
export async function leaveTerminalState(epoch: number): Promise<void> {
  await deleteTerminalRecord();
  requireEpoch(epoch);
  state.terminal = null;
  state.terminalRecordLoaded = true;
}

/**
 * Ends the session when the server says that the account, the device or the session is disabled,
 * and tells whether it did. The tokens stay stored: the server may yet let them be renewed.
 */
export async function recordWalletCoreTerminalError(error: unknown): Promise<boolean> {
  if (error instanceof WalletCoreSessionTerminalError) return true;
  if (!isRecord(error) || error.code !== WalletCoreErrorCode.AccountDisabled) return false;

  const diagnostic: WalletCoreTerminalDiagnostic = {
    reason: walletCoreTerminalReason(error.message),
    originalServerRequestId: readRequestId(error.requestId),
    terminalAt: new Date(clock.now()).toISOString(),
  };
  endSession();
  enterTerminalState(diagnostic);
  await writeInOrder(() => storeTerminalRecord(writeWalletCoreTerminalDiagnostic(diagnostic)));
  return true;
}
