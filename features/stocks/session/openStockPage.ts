/*
 * Turns a ready launch into something on screen: a web view page, with or without a sandbox, or
 * the module's own process screen. openStockPage picks the form and checks the ticket, then
 * showPage or openProcess builds the callbacks through which the page talks back. Those callbacks
 * ask the host whether the run still counts, and they share the run's flags, renewal and process
 * session. A failure first tries other ways in, such as the process fallback or a relaunch, before
 * the host is told to fail.
 */
import { captureError } from '@/api/log/captureError';
import { PELVASTRA_TEST_H5_ORIGIN } from '@/config/deployment';
import { clock } from '@/platform/clock/clock';
import { t } from '@/ui/i18n/t';
import { readPelvastraLaunchTicket } from '../launch/launchUrl';
import { recordPelvastraStaticWarmup } from '../launch/staticWarmup';
import { createPelvastraTicketGuard } from '../launch/ticketGuard';
import type { ReadyLaunch } from '../launch/types';
import {
  buildPelvastraAppearanceScript,
  buildPelvastraFirstPaintScript,
  buildPelvastraSsoFailureScript,
  withPelvastraLaunchAppearance,
} from '../page/pageScripts';
import {
  canRetryPelvastraProfileInProcess,
  readPelvastraProfileFailure,
} from '../page/profileFailures';
import type { StockAttemptInput } from './attemptInput';
import type { StockAttemptState, StockFailure, StockPage } from './attemptState';
import type { LaunchRun } from './launchRun';
import type { LaunchService } from './launchService';
import type { PageRequests } from './pageRequests';
import { renewTicket } from './renewTicket';
import { reportOpenTiming } from './reportOpenTiming';
import { selectionChanged } from './stockScope';
import { stockSessionBridge } from './stockSessionBridge';
import type { AskingPage, ProcessSandbox, StockSandbox, UsableSandbox } from './types';

/** What a page needs of the attempt that holds it. */
export interface AttemptHost {
  service: LaunchService;
  requests: PageRequests;
  input: () => StockAttemptInput;
  isShown: () => boolean;
  /**
   * Asked by the late callbacks for paint, failure and process end, so that a run the attempt has
   * dropped changes nothing.
   */
  isOwned: (run: LaunchRun) => boolean;
  /** Owned, and its wallet is the selected one. */
  isHeld: (run: LaunchRun) => boolean;
  isConfirmed: (value: ReadyLaunch) => boolean;
  confirm: (value: ReadyLaunch, externalUid: string) => void;
  show: (state: StockAttemptState) => void;
  stop: (next: StockAttemptState) => void;
  fail: (reason: StockFailure, isBrowserFailure?: boolean) => void;
  restart: () => void;
  /** Starts anew by itself; false when that was tried already. */
  relaunch: () => boolean;
  leave: () => void;
  sandbox: () => StockSandbox;
  /** Starts anew in the module's other process; false where there is none. */
  tryProcessFallback: () => boolean;
}

/** For all attempts of the process. */
const acceptsTicket = createPelvastraTicketGuard();

/** Shows the page of an answered launch in whatever form this phone has for it. */
export function openStockPage(host: AttemptHost, run: LaunchRun, value: ReadyLaunch): void {
  // A launch with a standard web view version never asks for a sandbox, so it can end neither as
  // unavailable nor in the process screen.
  const sandbox = value.standardWebViewVersion ? null : host.sandbox();
  if (sandbox?.mode === 'unavailable') {
    host.stop({ phase: 'browserUnavailable' });
    return;
  }
  // One guard serves all attempts, so a ticket used by an earlier attempt is refused here as well.
  // The relaunch asks for a new one; the user sees a failure only if that was tried already.
  if (!acceptsTicket(value.launch)) {
    const error = new Error('PELVASTRA_LAUNCH_TICKET_REUSED');
    captureError(error, { operation: 'pelvastra_open' });
    if (!host.relaunch()) host.fail('loadFailed');
    return;
  }
  // Only a shared page has to have its user confirmed before isSignedIn holds.
  run.isShared = sandbox === null;
  // Ties the run to the present wallet session id, so isSameUser turns false when that id changes.
  // A profile sandbox and a page without one are not tied to it.
  if (sandbox && sandbox.mode !== 'profile') run.bindSession();
  const { theme, language } = host.input().look;
  const launch = withPelvastraLaunchAppearance(value.launch, theme, language);
  const opened = { ...value, launch };
  if (sandbox?.mode === 'process') openProcess(host, run, opened, sandbox);
  else showPage(host, run, opened, sandbox);
}

function showPage(
  host: AttemptHost,
  run: LaunchRun,
  value: ReadyLaunch,
  sandbox: StockPage['sandbox'],
): void {
  const ticketAt = clock.monotonicNow();
  const isManaged = sandbox?.mode === 'profile' && sandbox.supportsFirstPaint;
  const presentationScript = buildPresentationScript(host, value, sandbox, isManaged);
  const isHeld = () => host.isHeld(run);
  const isInteractive = () => host.isShown() && isHeld();
  let isTimed = false;
  const reportTiming = (milestone: 'session-ready' | 'profile-paint') => {
    // A first paint that nobody looks at leaves isTimed false, so a later milestone can still be
    // reported; after one report the rest are ignored.
    if (isTimed || !isInteractive()) return;
    isTimed = true;
    reportOpenTiming(milestone, run.startedAt, ticketAt, host.input().look.language);
  };

  const bridge = stockSessionBridge(value, sandbox);
  // Without a sandbox the sign-on script is put ahead of the bridge script. If it is undefined,
  // join turns it into an empty first line.
  const page: StockPage = {
    ...bridge,
    script: sandbox ? bridge.script : [buildSignOnScript(host, value), bridge.script].join('\n'),
    value,
    sandbox,
    mode: sandbox?.mode === 'embedded' ? 'embedded' : undefined,
    presentationScript,
    outlivesBackground:
      sandbox?.mode === 'embedded' ||
      (sandbox?.mode === 'profile' && sandbox.supportsPickerRouteFocus),
    isHeld,
    isInteractive,
    // False during a renewal, so withdrawals and password resets are refused until the new ticket
    // is settled.
    isSignedIn: () => !run.renewal && (!run.isShared || host.isConfirmed(value)),
    ask: (question) => host.requests.open(page, question),
    getOpenSheet: () => host.requests.store.getState().sheet,
    confirmSession: (userCode) => {
      // The user code that the page reports must be the one in its own ticket, so a session of
      // somebody else in shared storage is not confirmed.
      const isOwn = readPelvastraLaunchTicket(value.launch)?.userCode === userCode;
      if (!isInteractive() || !value.externalUid || !isOwn) return false;
      const isTestPage = run.isShared && value.launch.origin === PELVASTRA_TEST_H5_ORIGIN;
      // Has to run before host.confirm below, because the warm-up is recorded only for a launch
      // that is not confirmed yet.
      if (isTestPage && value.pageRevision && !host.isConfirmed(value)) {
        recordPelvastraStaticWarmup(value.pageRevision);
      }
      host.confirm(value, value.externalUid);
      reportTiming('session-ready');
      return true;
    },
    getSsoToken: async (isDocumentCurrent) => {
      // A second caller is refused and does not share the renewal under way.
      if (run.renewal) throw new Error('PELVASTRA_RENEWAL_UNAVAILABLE');
      const renewal = new AbortController();
      run.renewal = renewal;
      const { baseUrl, isProduction } = host.input();
      try {
        // The await is needed: without it, finally would clear the renewal while the ticket is
        // still on its way.
        return await renewTicket({
          value,
          baseUrl,
          isProduction,
          signal: renewal.signal,
          requireCurrent: () => {
            // An open sheet also ends the renewal, as do an abort, a page no longer held and a
            // document that was replaced.
            const isWanted = !renewal.signal.aborted && !host.requests.isOpen();
            if (!isWanted || !isHeld() || !isDocumentCurrent()) throw selectionChanged();
          },
          acceptsTicket,
          requestLaunch: host.service.requestLaunch,
        });
      } finally {
        // Cleared after a failure too; otherwise isSignedIn would stay false and later renewals
        // would be refused.
        run.renewal = undefined;
      }
    },
    onFirstPaint: () => {
      if (!host.isOwned(run)) return;
      host.show({ phase: 'ready', page, isAwaitingPaint: false });
      reportTiming('profile-paint');
    },
    onFailure: (code) => {
      if (host.isOwned(run)) judgeFailure(host, run, page, code);
    },
    onOutdated: () => {
      run.isOutdated = true;
    },
  };
  // Only a managed page with a script waits for onFirstPaint. In production there is no script, so
  // the page counts as painted at once.
  const isAwaitingPaint = isManaged && presentationScript !== undefined;
  host.show({ phase: 'ready', page, isAwaitingPaint });
}

/** Tries another way to show the page before the user hears of a failure. */
function judgeFailure(host: AttemptHost, run: LaunchRun, page: StockPage, code?: string): void {
  const { sandbox } = page;
  const failure = readPelvastraProfileFailure(code);
  // tryProcessFallback acts when called, so it stands last and runs only for a failure that the
  // other process may cure.
  if (failure && canRetryPelvastraProfileInProcess(failure) && host.tryProcessFallback()) return;
  // Nobody is looking at a preload, so it pauses without a report and without using up the
  // relaunch.
  if (run.isBackground) {
    host.stop({ phase: 'paused' });
    return;
  }

  // The first three codes count as passing everywhere, the others only in production. With
  // 'renderer-gone', for example, production relaunches first and reports only if that was tried
  // before, while elsewhere it is reported at once.
  const isPassing =
    code === 'sso-exchange' ||
    code === 'initial-paint-timeout' ||
    code === 'preload-cancelled' ||
    (host.input().isProduction &&
      (code === undefined || code === 'load-failed' || code === 'renderer-gone'));
  if (isPassing && host.relaunch()) return;
  const mode = sandbox?.mode ?? 'standard';
  const meta = { operation: 'pelvastra_webview', code, mode };
  captureError(new Error('PELVASTRA_WEBVIEW_LOAD_FAILED'), meta);
  host.fail('loadFailed');
}

/** Opens the module's own screen and waits for its end. */
function openProcess(
  host: AttemptHost,
  run: LaunchRun,
  value: ReadyLaunch,
  sandbox: ProcessSandbox,
): void {
  const { script, capabilities } = stockSessionBridge(value, sandbox);
  // Serves only as the asking side of requests. Its 'activity' mode lets sheets open although the
  // app itself may not be the active one.
  const page: AskingPage = {
    value,
    capabilities,
    mode: 'activity',
    isHeld: () => host.isHeld(run),
    isSignedIn: () => true,
  };
  const onEnd = (result: 'closed' | 'failed') => {
    if (!host.isOwned(run)) return;
    // Cleared first, so that a later stop of the run does not cancel a session that has already
    // ended.
    run.processSession = undefined;
    // With the user on another screen, either result starts anew; nothing is left or reported.
    if (!host.input().focused) return host.restart();
    if (result === 'closed') return host.leave();
    const { failureStage, ...device } = sandbox.readDiagnostics();
    const meta = { operation: 'pelvastra_webview', mode: 'process', code: failureStage, ...device };
    captureError(new Error('PELVASTRA_WEBVIEW_LOAD_FAILED'), meta);
    host.fail('loadFailed', true);
  };
  run.processSession = sandbox.createSession(crypto.randomUUID(), onEnd, (action, reply, isOpen) =>
    host.requests.open(page, { action, reply, isDocumentCurrent: isOpen }),
  );
  // Shown before start, so that an end reported during start is not overwritten by this phase.
  host.show({ phase: 'process' });
  const { theme, language, dockLabel } = host.input().look;
  run.processSession.start({
    url: value.launch.uri,
    appearanceScript: buildPelvastraAppearanceScript({
      origin: value.launch.origin,
      theme,
      language,
      dockLabel,
    }),
    closeLabel: t('common.close'),
    presentationScript: buildPresentationScript(host, value, sandbox, false),
    authorizationScript: script || undefined,
  });
}

function buildSignOnScript(host: AttemptHost, value: ReadyLaunch): string | undefined {
  const { background, foreground } = host.input().look;
  const { origin } = value.launch;
  const loading = t('pelvastra.loading');
  return buildPelvastraSsoFailureScript({ origin, background, foreground, loading });
}

function buildPresentationScript(
  host: AttemptHost,
  value: ReadyLaunch,
  sandbox: UsableSandbox | null,
  managed: boolean,
): string | undefined {
  const { isProduction, look } = host.input();
  // Without this script showPage does not wait for a first paint.
  if (isProduction || !sandbox) return undefined;
  return buildPelvastraFirstPaintScript({
    origin: value.launch.origin,
    background: look.background,
    foreground: look.foreground,
    loading: t('pelvastra.loading'),
    failed: t('pelvastra.openingFailed'),
    managed,
  });
}
