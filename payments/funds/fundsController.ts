/*
 * Keeps the state of one screen's access to the funds account in a store and moves it between
 * loading, unsigned, ready, noFundsAccount and unavailable. Entering shows a retained session or
 * restores one; a login prepares a proof, tries biometrics where the wallet has them and otherwise
 * waits for a PIN or password. Work that spans an await carries a scope, and its result is dropped
 * once the generation, the scope key or the selection has changed. Sessions are also retained
 * outside the controller under the scope key, which lets other screens pick them up.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import { getAppApiBaseUrl } from '@/config/environment';
import { runAt } from '@/platform/clock/runAt';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { isBiometricRefusal, isWrongCredential } from '@/wallet/signing/authenticationFailures';
import type { WalletSelection } from '@/wallet/signing/authorizationScope';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { buildFundsScopeKey, findFundsSigner, watchSelection } from './fundsSelection';
import { restoreFunds } from './restoreFunds';
import { readRetainedSession, retainSession } from './retainedSession';
import type { ProveOwnership } from './startFundsLogin';
import type { TicketFundsController, TicketFundsSession } from './ticketFunds';
import type { TicketFundsScope } from './ticketFundsScope';

export interface FundsState
  extends Pick<
    TicketFundsController,
    'session' | 'verifying' | 'credentialModalOpen' | 'credentialKind' | 'credentialError'
  > {
  /** What the rest of the state belongs to. */
  scopeKey: string;
  /**
   * Outlasts the session while the same scope is loading again, so a renewal does not look like a
   * change of user.
   */
  userId: TicketFundsController['userId'];
  phase: 'loading' | 'unsigned' | 'ready' | 'noFundsAccount' | 'unavailable';
}

export interface FundsController
  extends Pick<
    TicketFundsController,
    'refresh' | 'login' | 'cancelLogin' | 'submitCredential' | 'scopeForCurrent'
  > {
  store: StoreApi<FundsState>;
  /** Asks once more after an outage. Rejects while that lasts. */
  restore: () => Promise<void>;
  /** Tells what is selected as of now. */
  select: (selection: WalletSelection) => void;
  /** The screen comes to the front; gives what has to run when it goes. */
  enter: () => () => void;
}

const NO_LOGIN = {
  verifying: false,
  credentialModalOpen: false,
  credentialError: null,
} as const;

/** One screen's access to the funds account of the selected wallet. */
export function createFundsController(initial: WalletSelection): FundsController {
  let selection = initial;
  /** Whatever began before the last change of it is out of date. */
  let generation = 0;
  /** A login that waits for a PIN or a password. */
  let waiting: { prove: ProveOwnership; scope: TicketFundsScope } | null = null;
  let isInFront = false;
  let stopWatchingExpiry = () => {};

  // Computed anew at each call, since the environment and the selected account can change without
  // a call to select.
  const currentKey = () =>
    buildFundsScopeKey(getAppApiBaseUrl(), selection, getWalletSessionSnapshot().selectedAccountId);
  const store = createStore<FundsState>(() => {
    const scopeKey = currentKey();
    const session = readRetainedSession(scopeKey);
    return {
      scopeKey,
      phase: session ? 'ready' : 'loading',
      session,
      userId: session?.userId ?? null,
      credentialKind: 'password',
      ...NO_LOGIN,
    };
  });

  const scopeForCurrent = (): TicketFundsScope => {
    const made = { generation, scopeKey: currentKey() };
    const isSelected = watchSelection(selection);
    return {
      baseUrl: getAppApiBaseUrl(),
      address: selection.selectedAccount?.address.toLowerCase() ?? '',
      // The generation catches a cancelled or newer login, the key another environment, wallet or
      // account, and isSelected also a change to a network that is not EVM.
      requireCurrent: () => {
        const isCurrent =
          generation === made.generation && currentKey() === made.scopeKey && isSelected();
        if (!isCurrent) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
      },
    };
  };

  // Raising the generation makes running work stale, and stale work no longer resets verifying
  // itself. That is why the flags are cleared here.
  const cancelLogin = () => {
    generation += 1;
    waiting = null;
    store.setState(NO_LOGIN);
  };

  const show = (phase: FundsState['phase'], session: TicketFundsSession | null = null) => {
    const scopeKey = currentKey();
    const held = store.getState();
    // Example: user 7 goes from ready to loading under the same key and userId stays 7; under
    // another key, or with the phase unsigned, it becomes null.
    const isRenewal = phase === 'loading' && held.scopeKey === scopeKey;
    const userId = session?.userId ?? (isRenewal ? held.userId : null);
    store.setState({ scopeKey, phase, session, userId });
  };

  /** Shows nothing until the answer is there. */
  const restore = async () => {
    const signer = findFundsSigner(selection);
    if (!signer) return;
    const scope = scopeForCurrent();
    const outcome = await restoreFunds(scope, signer);
    // The selection may have changed during the request. Without this check the session would be
    // retained and shown under the key of another account.
    scope.requireCurrent();
    if (outcome === null) show('unsigned');
    else if (outcome === 'empty') show('noFundsAccount');
    else {
      retainSession(currentKey(), outcome);
      show('ready', outcome);
    }
  };

  const refresh = async () => {
    // Comes before the scope is taken below, because it raises the generation and would otherwise
    // make this very refresh stale.
    cancelLogin();
    retainSession(currentKey(), null);
    if (!findFundsSigner(selection)) return;
    const { requireCurrent } = scopeForCurrent();
    show('loading');
    try {
      await restore();
    } catch (error) {
      // Someone who has moved on gets neither a log entry nor the phase unavailable for a request
      // that no longer concerns him.
      if (!stillHolds(requireCurrent)) return;
      captureError(error, { module: 'ticket', action: 'restoreFundsSession' });
      show('unavailable');
    }
  };

  const succeed = (session: TicketFundsSession) => {
    waiting = null;
    retainSession(currentKey(), session);
    store.setState(NO_LOGIN);
    show('ready', session);
  };

  const fail = (error: unknown) => {
    const credentialError = judgeFailure(error);
    if (!credentialError) return;
    // A mistyped PIN or password is an ordinary event and is not logged.
    if (credentialError !== 'invalid') {
      captureError(error, { module: 'ticket', action: 'authorizeFundsSession' });
    }
    // Dropping the waiting login lets login() start afresh. After invalid or failed it is kept,
    // and an open dialog takes another try.
    if (credentialError === 'serviceUnavailable') {
      waiting = null;
      store.setState({ credentialModalOpen: false });
    }
    store.setState({ credentialError });
  };

  /** One step of a login, which shows how it ends unless the user has moved on. */
  const attempt = async (scope: TicketFundsScope, work: () => Promise<void>) => {
    // Also serves as the lock: login and submitCredential do nothing while it is set.
    store.setState({ verifying: true, credentialError: null });
    try {
      await work();
    } catch (error) {
      if (stillHolds(scope.requireCurrent)) fail(error);
    }
    // A stale attempt must leave the flag alone, since it may by now belong to a newer one.
    if (stillHolds(scope.requireCurrent)) store.setState({ verifying: false });
  };

  const login = () => {
    const signer = findFundsSigner(selection);
    if (!signer || waiting || store.getState().verifying) return;
    generation += 1;
    const scope = scopeForCurrent();
    const { requireCurrent } = scope;
    show('unsigned');
    // The import is part of the attempt, so a module that fails to load ends as a failed login and
    // not as an unhandled rejection.
    void attempt(scope, async () => {
      const { startFundsLogin } = await import('./startFundsLogin');
      const prove = await startFundsLogin({ ...signer, requireCurrent });
      const security = await getWalletSecurityInfo(signer.wallet.id);
      requireCurrent();
      if (security.isV2 && security.hasBiometrics) {
        try {
          const session = await prove({ kind: 'biometrics' });
          requireCurrent();
          return succeed(session);
        } catch (error) {
          requireCurrent();
          // Only a refusal of biometrics falls through to the PIN, and only if the wallet has one.
          // Other errors end the attempt.
          if (!security.hasPin || !isBiometricRefusal(error)) throw error;
        }
      }
      if (security.isV2 && !security.hasPin) throw new Error('TICKET_FUNDS_WALLET_CANNOT_SIGN');
      // The attempt ends here without a session; verifying goes back to false and the dialog waits
      // for submitCredential, which uses the same prove and scope.
      waiting = { prove, scope };
      const credentialKind = security.isV2 ? 'pin' : 'password';
      store.setState({ credentialKind, credentialModalOpen: true });
    });
  };

  const submitCredential = (credential: string) => {
    const { credentialKind: kind, verifying } = store.getState();
    if (!waiting || !credential || verifying) return;
    const { prove, scope } = waiting;
    void attempt(scope, async () => {
      const session = await prove({ kind, credential });
      scope.requireCurrent();
      succeed(session);
    });
  };

  /** Only the screen in front renews its session; the others find it when they come back. */
  const watchExpiry = () => {
    // The old timer goes first, so at most one is pending for this screen.
    stopWatchingExpiry();
    const { session } = store.getState();
    stopWatchingExpiry =
      isInFront && session
        ? runAt(Date.parse(session.expiresAt) + 1, () => void refresh())
        : () => {};
  };
  store.subscribe((state, previous) => {
    if (state.session !== previous.session) watchExpiry();
  });

  const enter = () => {
    isInFront = true;
    const session = findFundsSigner(selection) && readRetainedSession(currentKey());
    if (session) {
      show('ready', session);
      // Needed in addition to the subscription, which stays silent if the store already held this
      // same session object.
      watchExpiry();
    } else void refresh();
    return () => {
      // Must precede watchExpiry, which then only stops the timer and sets no new one.
      isInFront = false;
      watchExpiry();
      cancelLogin();
    };
  };

  // Neither touches the store nor loads anything; scopes made for another wallet or account fail
  // from here on because the key differs.
  const select = (next: WalletSelection) => {
    selection = next;
  };
  return {
    store,
    select,
    enter,
    restore,
    refresh,
    login,
    cancelLogin,
    submitCredential,
    scopeForCurrent,
  };
}

/** What the user is told; null where he knows it himself. */
function judgeFailure(error: unknown): FundsState['credentialError'] {
  if (error instanceof Error && error.message === 'WALLET_OWNERSHIP_AUTH_CANCELLED') return null;
  if (error instanceof WalletCoreApiError) {
    // For example 503 and 404 give serviceUnavailable, 401 gives failed. A code that is not a
    // number becomes NaN, fails each comparison and gives failed too.
    const code = Number(error.code);
    return code === 404 || (code >= 500 && code < 600) ? 'serviceUnavailable' : 'failed';
  }
  return isWrongCredential(error) ? 'invalid' : 'failed';
}
