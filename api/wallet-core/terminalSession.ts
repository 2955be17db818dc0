import { clock } from '@/platform/clock/clock';
import { isRecord } from '../isRecord';
import { WalletCoreErrorCode, WalletCoreSessionTerminalError } from './errors';
import { getWalletCoreSessionScope, updateWalletCoreSessionScope } from './sessionScope';
import { currentEpoch, state } from './sessionState';
import { readTerminalRecord, storeTerminalRecord, writeInOrder } from './sessionStorage';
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
  state.epoch += 1;
  state.session = null;
  enterTerminalState(diagnostic);
  await writeInOrder(() => storeTerminalRecord(writeWalletCoreTerminalDiagnostic(diagnostic)));
  return true;
}
