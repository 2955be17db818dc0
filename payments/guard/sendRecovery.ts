/*
 * Stands between a send, the dialog and the recovery run. beforeSend starts the run and gives it
 * ports that write each step to the store, while the port that asks for consent leaves an open
 * promise in the run's decision. The dialog's calls, such as authorize, chooseAction and
 * submitCredential, prepare and settle that promise, and the run goes on from there. A guard made
 * at the start is asked again after waits and before sending, so a change of account, screen or
 * app status stops the work. However a run ends, its signal is aborted and the store goes back to
 * idle.
 */
import { createStore } from 'zustand/vanilla';
import { appState } from '@/platform/app-state/appState';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { readSelectionIds } from '@/wallet/signing/authorizationScope';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import { readRecoveryOutcome } from '@/wallet/stuck-payments/readRecoveryOutcome';
import type { EvmRecoveryQuote } from '@/wallet/stuck-payments/recoveryQuote';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';
import { chooseCredential } from './chooseCredential';
import { discoverForSend, type SendRecoveryDiagnostics } from './discoverForSend';
import { submitReplacement } from './followReplacement';
import { runEvmSendRecovery } from './runEvmSendRecovery';
import { SendRecoveryError } from './SendRecoveryError';
import type { RecoveryDecision, SendRecoveryPorts } from './sendRecoveryPorts';

export type SendRecoveryPhase =
  'idle' | 'discovering' | 'confirming' | 'authorizing' | 'submitting' | 'waiting';

export interface SendRecoveryState {
  phase: SendRecoveryPhase;
  /** Waits for the user's decision. */
  quote: EvmRecoveryQuote | null;
  /** What the user is asked for. */
  credential: 'password' | 'pin' | null;
  /** The replacement that is on its way. */
  attempt: EvmRecoveryAttempt | null;
  /** Why the last run failed; null once dismissed. */
  error: unknown;
}

interface Decision {
  /**
   * The same object as in the store while the dialog is open. The two are compared by identity, so
   * a tap on an outdated quote has no effect.
   */
  quote: EvmRecoveryQuote;
  /** Something is being prepared for it; further taps do nothing. */
  isWorking: boolean;
  resolve: (decision: RecoveryDecision) => void;
  reject: (error: unknown) => void;
}

interface Run {
  abort: AbortController;
  /**
   * The key at the start of the run; another one later ends it.
   */
  selectionKey: string;
  /** The caller's, with this controller's own guard. */
  scope: EvmRecoveryScope;
  decision?: Decision;
  /** The caller's: replacements are sent in it. */
  turn: EvmSendTurn;
  /** The replacement that is being signed or sent. */
  submission?: Promise<unknown>;
}

/**
 * Leaves out the error on purpose: the store merges what it is given, so the reset at the end of a
 * run keeps the error for the screen to show.
 */
const IDLE = { phase: 'idle', quote: null, credential: null, attempt: null } as const;

/** The addresses that are being cleared, by network, in the whole app. */
const busyKeys = new Set<string>();

export type SendRecovery = ReturnType<typeof createSendRecovery>;

/** Clears an address for one send at a time and asks the user on the way. */
export function createSendRecovery(initialSelectionKey: string) {
  const state = createStore<SendRecoveryState>(() => ({ ...IDLE, error: null }));
  let selectionKey = initialSelectionKey;
  let isScreenInFront = false;
  let run: Run | null = null;
  // Outlives the run it came from and is dropped when the next one starts.
  let diagnostics: SendRecoveryDiagnostics | null = null;

  function startRun(callerScope: EvmRecoveryScope, turn: EvmSendTurn): Run {
    const abort = new AbortController();
    const selection = readSelectionIds();
    const startKey = selectionKey;
    // An aborted run counts as outdated too, so work that comes back after a cancel stops here and
    // does not write to the store.
    const requireCurrent = () => {
      callerScope.requireCurrent();
      const isCurrent =
        isScreenInFront &&
        !abort.signal.aborted &&
        appState.current() === 'active' &&
        selectionKey === startKey &&
        readSelectionIds() === selection;
      if (!isCurrent) throw new SendRecoveryError('RECOVERY_SCOPE_CHANGED');
    };
    return { abort, selectionKey, turn, scope: { ...callerScope, requireCurrent } };
  }

  async function beforeSend(callerScope: EvmRecoveryScope, turn: EvmSendTurn): Promise<void> {
    // The address is lowercased so that two spellings of it cannot be cleared side by side.
    const busyKey = JSON.stringify([callerScope.address.toLowerCase(), callerScope.network]);
    // Nothing is awaited between this check and the entry in busyKeys, so two calls cannot both
    // get through. It stands before the try block, or a refused call would reset the run in
    // progress.
    if (run || busyKeys.has(busyKey)) throw new SendRecoveryError('RECOVERY_BUSY');
    callerScope.requireCurrent();
    const current = startRun(callerScope, turn);
    run = current;
    busyKeys.add(busyKey);
    diagnostics = null;
    state.setState({ ...IDLE, phase: 'discovering', error: null });
    try {
      await runEvmSendRecovery(current.scope, createPorts(current), current.abort.signal);
      // The last step may have taken a while, and the caller sends right after this.
      current.scope.requireCurrent();
    } catch (error) {
      // An abort is the user's own doing and shows no error. The caller still gets it thrown and
      // does not send.
      if (!current.abort.signal.aborted) state.setState({ error });
      throw error;
    } finally {
      // Also needed when the time limit ends the run while the dialog is open, as it rejects the
      // decision left behind. After a success it changes nothing the caller sees.
      endRun(current);
      run = null;
      busyKeys.delete(busyKey);
      state.setState(IDLE);
      // The caller's turn ends with this: what is being sent must not outlive it.
      await current.submission?.catch(() => undefined);
    }
  }

  function createPorts(current: Run): SendRecoveryPorts {
    const { requireCurrent } = current.scope;
    return {
      discover: (scope) =>
        discoverForSend(scope, (found) => {
          diagnostics = found;
        }),
      quote: quoteEvmRecovery,
      authorize: async (quote) => {
        requireCurrent();
        return new Promise((resolve, reject) => {
          // Set before the store, whose listeners run at once: a dialog that answers immediately
          // must find the decision.
          current.decision = { quote, isWorking: false, resolve, reject };
          state.setState({ quote, phase: 'confirming' });
        });
      },
      submit: async (scope, quote, authentication) => {
        requireCurrent();
        state.setState({ credential: null, phase: 'submitting' });
        const { turn } = current;
        const submission = submitReplacement({ scope, quote, authentication, turn });
        // Kept because a cancel can end the run while this is still under way, and beforeSend then
        // has to wait for it.
        current.submission = submission;
        return submission;
      },
      outcome: readRecoveryOutcome,
      onWaiting: (attempt) => {
        // Asked before each pause, so a run whose screen or selection is gone stops waiting here.
        requireCurrent();
        state.setState({ quote: null, credential: null, attempt, phase: 'waiting' });
      },
    };
  }

  /** Prepares the user's decision; a failure ends the run. */
  async function workOnDecision(
    work: (decision: Decision, scope: EvmRecoveryScope) => Promise<void>,
  ): Promise<void> {
    // A decision already taken stays in the run with isWorking set, so late taps are ignored until
    // the run asks again.
    const decision = run?.decision;
    if (!run || !decision || decision.isWorking || decision.quote !== state.getState().quote)
      return;
    decision.isWorking = true;
    state.setState({ phase: 'authorizing' });
    // Rejecting the decision fails the authorize port, and with it the run.
    await work(decision, run.scope).catch(decision.reject);
  }

  const authorize = () =>
    workOnDecision(async ({ quote, resolve }, { walletId, requireCurrent }) => {
      const kind = await chooseCredential(walletId);
      requireCurrent();
      // Biometrics need no input here and answer the run directly. For a password or PIN the
      // decision stays in work until submitCredential brings it.
      if (kind === 'biometrics') resolve({ quote, authentication: { kind } });
      else state.setState({ credential: kind });
    });

  async function chooseAction(action: RecoveryAction): Promise<void> {
    if (state.getState().quote?.action === action) return;
    await workOnDecision(async (decision, scope) => {
      const quote = await quoteEvmRecovery(scope, decision.quote.txHash, action);
      // If the user cancelled while the quote was fetched, this throws, and the closed dialog does
      // not open again.
      scope.requireCurrent();
      decision.quote = quote;
      // Frees the dialog again: the user still has to confirm the new quote through authorize.
      decision.isWorking = false;
      state.setState({ quote, phase: 'confirming' });
    });
  }

  function submitCredential(credential: string): void {
    const { credential: kind, quote } = state.getState();
    const decision = run?.decision;
    // Accepts input only after authorize has asked for it. The credential kind is cleared below,
    // so a second tap ends here.
    if (!run || !kind || !quote || !decision?.isWorking || decision.quote !== quote) return;
    try {
      // Inside the try block, so an outdated scope ends the run and does not throw into the
      // dialog.
      run.scope.requireCurrent();
      decision.resolve({ quote, authentication: { kind, credential } });
      state.setState({ credential: null, phase: 'submitting' });
    } catch (error) {
      decision.reject(error);
    }
  }

  function cancel(): void {
    if (!run) return;
    // The run itself stays set until beforeSend has cleaned up. A new send before that is refused
    // as busy.
    endRun(run);
    // Closes the dialog at once, without waiting for the run to wind down.
    state.setState({ quote: null, credential: null });
  }

  return {
    state,
    beforeSend,
    authorize,
    chooseAction,
    submitCredential,
    cancel,
    dismissError: () => state.setState({ error: null }),
    readDiagnostics: () => diagnostics,
    /** Another wallet, account or network ends what is running. */
    selectionChanged: (key: string) => {
      // Stored even when nothing runs, as the next run takes it as its starting key. The same key
      // again leaves a run alone.
      selectionKey = key;
      if (run && run.selectionKey !== key) cancel();
    },
    /** Gives a function that ends what is running: nobody could answer its dialogs. */
    enterScreen: () => {
      // Until this is called the guard refuses each run.
      isScreenInFront = true;
      return () => {
        isScreenInFront = false;
        cancel();
      };
    },
  };
}

/**
 * May be called twice for one run: a second abort does nothing, and neither does rejecting a
 * decision that is already settled.
 */
function endRun({ abort, decision }: Run): void {
  abort.abort();
  decision?.reject(new SendRecoveryError('RECOVERY_AUTH_CANCELLED'));
}
