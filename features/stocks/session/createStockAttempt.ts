/*
 * Holds the state of one wallet's stock page, from paused through loading to a page, an e-mail
 * question or a failure. Changes of app, lock, wallet, session or input end a run that can't go
 * on; settle then starts or shows what is due. `run` marks the current launch: async steps compare
 * themselves with it and give up once it is replaced. An opened page acts on the attempt through
 * `host`. Nothing starts before connect, and the function it returns pauses again.
 */
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import {
  getWalletCoreSessionOwner,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { isEvm } from '@/config/networkFamilies';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import {
  getWalletSessionSnapshot,
  subscribeWalletSessionSelection,
} from '@/wallet/session/walletSession';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import {
  describePelvastraLaunchError,
  PelvastraVerifiedWalletRequired,
} from '../launch/launchErrors';
import { recoverPelvastraLaunch } from '../launch/recoverPelvastraLaunch';
import { shouldPausePelvastraOnAppState } from '../launch/shouldPausePelvastraOnAppState';
import type { EmailRequiredLaunch, PelvastraLaunchResult, ReadyLaunch } from '../launch/types';
import type { StockAttemptInput } from './attemptInput';
import type { StockAttemptState, StockFailure } from './attemptState';
import { createLaunchRequests } from './launchRequests';
import { createLaunchRun, type LaunchRun } from './launchRun';
import { LAUNCH_SERVICE, type LaunchService } from './launchService';
import { type AttemptHost, openStockPage } from './openStockPage';
import { createPageRequests } from './pageRequests';
import { isAppUsable, isSelectedStockWallet, selectionChanged } from './stockScope';

/**
 * Least time between two background launches: 600 000 ms, ten minutes.
 */
const PRELOAD_PAUSE_MS = 600_000;

export type StockAttempt = ReturnType<typeof createStockAttempt>;

/**
 * Brings up one wallet's stock page and keeps it: launches when the user comes to look (or shortly
 * before), and pauses or ends the page as app, lock, wallet and session change.
 */
export function createStockAttempt(
  initial: StockAttemptInput,
  service: LaunchService = LAUNCH_SERVICE,
) {
  const store = createStore<StockAttemptState>(() => ({ phase: 'paused' }));
  // Here and below, input is read through a function, because update replaces it; a copy would go
  // stale.
  const requests = createPageRequests(() => input.focused);
  const launches = createLaunchRequests(service, () => input);
  let input = initial;
  let isConnected = false;
  /** The page that is held or on its way. */
  let run: LaunchRun | null = null;
  // The launch result whose page has signed in, compared by identity. It survives a pause; a new
  // start, an e-mail question or a failure discards it.
  let confirmed: ReadyLaunch | null = null;
  /** This visit to the wallet has yet to have its page prepared. */
  let isNewVisit = true;
  // Minus infinity lets the first preload through, as any time minus it exceeds the pause.
  let lastPreload = Number.NEGATIVE_INFINITY;
  /** One launch by itself for each that the user asked for. */
  let mayRelaunch = true;
  /** The user has closed the page's own screen and is on the way out. */
  let isLeaving = false;
  let usesProcessFallback = false;

  const isShown = () => input.focused && isAppUsable();
  const mayPreload = () => input.mayPreload && isAppUsable();
  const isSelected = () => isSelectedStockWallet(input.selection);
  // The selected wallet isn't part of this; isHeld adds it.
  const isOwned = (mine: LaunchRun) =>
    run === mine && mine.isSameUser() && input.canAccess() && getAppApiBaseUrl() === input.baseUrl;

  const findSandbox = () => {
    const { sandbox } = input;
    const fallback = sandbox.mode === 'profile' ? sandbox.processFallback : undefined;
    // Without a fallback the flag changes nothing, which is how tryProcessFallback finds out that
    // there is none.
    return (usesProcessFallback && fallback) || sandbox;
  };

  const stop = (next: StockAttemptState) => {
    const ended = run;
    // Cleared before the run is stopped, so a callback set off by stopping no longer finds itself
    // current and can't stop a second time.
    run = null;
    ended?.stop();
    requests.close();
    store.setState(next, true);
  };
  const pause = () => stop({ phase: 'paused' });
  const discardConfirmed = () => {
    if (!confirmed) return;
    // Cleared first, so one confirmation is discarded once.
    confirmed = null;
    input.onDiscarded();
  };
  const fail = (reason: StockFailure, isBrowserFailure = false) => {
    discardConfirmed();
    stop({ phase: 'failed', reason, isBrowserFailure });
  };

  /** Whoever isn't there needs no message: the page starts anew when they come. */
  const endSession = () => (input.focused ? fail('sessionEnded') : pause());

  const start = (isBackground: boolean) => {
    discardConfirmed();
    isNewVisit = false;
    lastPreload = isBackground ? clock.monotonicNow() : Number.NEGATIVE_INFINITY;
    const mine = createLaunchRun(isBackground, () => {
      if (run === mine) pause();
    });
    run = mine;
    store.setState({ phase: 'loading' }, true);
    void launch(mine);
  };

  /** Most people at home don't come to trade: each preload is a sign-in at the partner. */
  const isPreloadDue = () => isNewVisit && clock.monotonicNow() - lastPreload >= PRELOAD_PAUSE_MS;

  /** Starts what should run by now. */
  const settle = () => {
    // After leave, focus may linger until the exit is through, and starting then would reopen what
    // the user has just closed. The first call without focus lifts the block.
    if (!isConnected || (isLeaving && input.focused)) return;
    isLeaving = false;
    // Looking at the mode lifts the ten-minute pause. Otherwise a preload at minute 0 keeps a new
    // visit at minute 4 from preloading (240 000 < 600 000), while one at minute 10 may.
    if (input.focused) lastPreload = Number.NEGATIVE_INFINITY;
    if (input.focused || !mayPreload()) isNewVisit = true;
    if (run) {
      // A launch prepared in the background is taken over, not begun anew.
      if (isShown()) run.show();
      else if (run.isBackground && !mayPreload()) pause();
    } else if (store.getState().phase === 'paused') {
      // Only 'paused' gets here: a failure or an e-mail question stays until something restarts
      // it.
      if (isShown()) start(false);
      else if (mayPreload() && !input.focused && isPreloadDue()) start(true);
    }
  };
  const restart = () => {
    // Has to come first, since settle starts a launch from 'paused' alone.
    pause();
    settle();
  };

  const launch = async (mine: LaunchRun) => {
    const requireCurrent = () => {
      // A background launch is wanted unseen too, as long as preloading is allowed.
      const isWanted = isShown() || (mine.isBackground && mayPreload());
      if (!isWanted || !isOwned(mine) || !isSelected()) throw selectionChanged();
    };
    try {
      const result = await recoverPelvastraLaunch({
        launch: () => launches.send(mine, requireCurrent),
        requireCurrent,
        signal: mine.abort.signal,
        isProduction: input.isProduction,
        isAwaited: () => !mine.isBackground,
      });
      mine.bindOwner(result.owner);
      // A page that can't load unseen waits here until the user comes. The check that follows is
      // needed because wallet, user or access may have changed during the wait.
      if (mine.isBackground && !canPrepare(result)) {
        warmTestPage(result);
        await mine.shown;
      }
      requireCurrent();
      // Cleared before the result is accepted, since a pending run counts as one that must be seen
      // and would be paused on losing focus.
      mine.isPending = false;
      accept(mine, result);
    } catch (error) {
      // A replaced run ends silently, as the state belongs to its successor. A failed preload
      // returns to 'paused' without a message, because nobody is waiting for it.
      if (run !== mine) return;
      if (mine.isBackground) pause();
      else failLaunch(error);
    }
  };

  /** Some views can load the page unseen; for the others its address waits. */
  const canPrepare = (result: PelvastraLaunchResult) => {
    const sandbox = findSandbox();
    const isOwnView = result.status === 'ready' && !result.standardWebViewVersion;
    return isOwnView && sandbox.mode === 'profile' && sandbox.supportsPreload;
  };

  const warmTestPage = (result: PelvastraLaunchResult) => {
    if (input.isProduction || result.status !== 'ready') return;
    const sandbox = findSandbox();
    // For the standard web view the revision goes into the state, and the attempt's view loads the
    // files; a sandbox loads them itself.
    if (result.standardWebViewVersion) {
      store.setState({ phase: 'loading', staticRevision: result.pageRevision }, true);
    } else if (sandbox.mode !== 'unavailable') {
      sandbox.prewarmStaticAssets?.();
    }
  };

  const accept = (mine: LaunchRun, result: PelvastraLaunchResult) => {
    switch (result.status) {
      case 'ready':
        return openStockPage(host, mine, result);
      case 'email_required':
        return askForEmail(result);
      case 'account_required':
        return fail('accountRequired');
      case 'partner_unavailable':
        return fail('partnerUnavailable');
      case 'test_unavailable':
        return fail('testUnavailable');
    }
  };

  const failLaunch = (error: unknown) => {
    // A missing wallet proof and a signed-out phone are for the user to settle, so they return
    // before the error is captured.
    if (error instanceof PelvastraVerifiedWalletRequired) return fail('walletRequired');
    if (getWalletCoreSessionOwner().terminalStatus) return fail('phoneSignedOut');
    const failure = describePelvastraLaunchError(error);
    captureError(new Error(String(failure.code)), { operation: 'pelvastra_open', ...failure });
    fail('unavailable');
  };

  /** Reading a mail in another app must not end this, so no run goes on behind it. */
  const askForEmail = (gate: EmailRequiredLaunch) => {
    discardConfirmed();
    stop({ phase: 'email', value: gate });
    launches.onEmailAsked(gate, () => {
      // Can't use isOwned: the stop above has already cleared the run.
      if (!isShown() || !isSelected() || !input.canAccess()) throw selectionChanged();
    });
  };

  const host: AttemptHost = {
    service,
    requests,
    input: () => input,
    isShown,
    isOwned,
    isHeld: (mine) => isOwned(mine) && isSelected(),
    isConfirmed: (value) => confirmed === value,
    confirm: (value, externalUid) => {
      confirmed = value;
      mayRelaunch = true;
      input.onConfirmed(externalUid);
    },
    show: (state) => store.setState(state, true),
    stop,
    fail,
    restart,
    // One automatic relaunch, then false until a confirmed sign-in, a retry or a return to the
    // mode renews it. A page that keeps failing before sign-in therefore can't relaunch forever.
    relaunch: () => {
      const isAllowed = mayRelaunch;
      mayRelaunch = false;
      if (isAllowed) restart();
      return isAllowed;
    },
    leave: () => {
      // Set before pausing and leaving, so that a settle set off by either doesn't start a new
      // launch.
      isLeaving = true;
      pause();
      input.onExit();
    },
    sandbox: findSandbox,
    tryProcessFallback: () => {
      const before = findSandbox();
      usesProcessFallback = true;
      if (findSandbox() === before) return false;
      restart();
      return true;
    },
  };

  /** Whether the page can't go on unseen, or would have to start anew anyway. */
  const mustBeSeen = (mine: LaunchRun) =>
    mine.isPending || (mine.isShared && !confirmed) || mine.processSession !== undefined;

  const mustPause = (mine: LaunchRun) => {
    // Background runs are left to settle, which pauses them once preloading isn't allowed.
    if (mine.isBackground) return false;
    // Behind the lock, a production page always ends; a test page goes on if it can do so unseen.
    if (useAppLockStore.getState().isLocked && (input.isProduction || mustBeSeen(mine)))
      return true;
    const state = store.getState();
    return shouldPausePelvastraOnAppState(appState.current(), {
      launchPending: mine.isPending,
      unconfirmedSharedSession: mine.isShared && !confirmed,
      productionEmbedded: input.isProduction && !mine.processSession,
      retainedProfile:
        state.phase === 'ready' && !state.isAwaitingPaint && state.page.outlivesBackground,
    });
  };

  const onPresence = () => {
    // Pausing comes first, so the same event can also start a fresh run if the user is there.
    if (run && mustPause(run)) pause();
    settle();
  };

  const watchSelection = () => {
    let last = getWalletSessionSnapshot();
    return subscribeWalletSessionSelection(() => {
      const next = getWalletSessionSnapshot();
      const hasNewAccount =
        next.selectedWalletId !== last.selectedWalletId ||
        next.selectedAccountId !== last.selectedAccountId;
      // Updated even when nothing runs, so the next change is compared with the selection just
      // before it.
      last = next;
      if (!run) return;
      run.renewal?.abort();
      requests.selectionChanged(hasNewAccount ? 'account' : 'network');
      const canTrade = next.selectedNetwork !== undefined && isEvm(next.selectedNetwork);
      // A confirmed page survives a change of account, an unconfirmed one doesn't. A change of
      // network ends either only if the new one is missing or not EVM.
      if (!canTrade || (hasNewAccount && !confirmed)) endSession();
    });
  };

  return {
    store,
    requests,
    /** Runs until the returned function is called. */
    connect: () => {
      const ends = [
        appState.subscribe(onPresence),
        useAppLockStore.subscribe(onPresence),
        watchSelection(),
        subscribeWalletCoreSessionScope(() => {
          if (run && !run.isSameUser()) endSession();
          const state = store.getState();
          const wasSignedOut = state.phase === 'failed' && state.reason === 'phoneSignedOut';
          // Once the session is no longer terminal, that failure clears without a press on retry.
          if (wasSignedOut && !getWalletCoreSessionOwner().terminalStatus) restart();
        }),
      ];
      // Has to be set before settle, which does nothing while unconnected.
      isConnected = true;
      settle();
      return () => {
        // Reset first, so nothing that happens while unsubscribing can start a launch.
        isConnected = false;
        for (const end of ends) end();
        pause();
      };
    },
    update: (next: StockAttemptInput) => {
      const previous = input;
      // Replaced before the checks below, because the functions they call read `input`.
      input = next;
      const isProbedAnew = previous.sandbox !== next.sandbox;
      if (previous.focused && !next.focused) {
        // Else a sheet would lie over the screen that follows.
        requests.close();
        if (run && mustBeSeen(run)) pause();
      }
      if (!previous.focused && next.focused) mayRelaunch = true;
      // The moment at which newer pages are taken up: the user comes back and finds the page
      // restarted.
      if (next.focused && !previous.focused && run?.isOutdated) restart();
      else if (isProbedAnew && store.getState().phase === 'browserUnavailable') restart();
      else settle();
    },
    /** The service's question for an e-mail still stands, for the same wallet. */
    isAsked: (gate: EmailRequiredLaunch) => {
      const state = store.getState();
      // Compared by identity, so a later question for the same wallet makes the earlier one void.
      return state.phase === 'email' && state.value === gate && isSelected() && input.canAccess();
    },
    /** The user asks for another launch. */
    retry: () => {
      mayRelaunch = true;
      restart();
    },
    /** Goes on without the e-mail that the service has asked for. */
    skipEmail: (gate: EmailRequiredLaunch) => {
      // Told to the launch requests before restarting, since the restart may send the next launch
      // at once.
      launches.skipEmail(gate);
      restart();
    },
  };
}
