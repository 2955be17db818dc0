/*
 * Runs a stock attempt against the harness's fake launch service on a fake clock, and checks its
 * phase, its page and how many launches it sent. The tests move focus, app status, app lock,
 * wallet and session scope, then let time pass. A launch takes 100 ms in the harness, so a wait of
 * 100 ms stands for one answered launch. The cases cover a first look, preloading at home, an open
 * page, the e-mail question and ticket renewal.
 */
import { updateWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { Network } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { useAppStore } from '@/wallet/store/appStore';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { PelvastraVerifiedWalletRequired } from '../launch/launchErrors';
import type { EmailRequiredLaunch, PelvastraLaunchResult } from '../launch/types';
import { PROFILE, readyLaunch, startAttempt } from './testing/attemptHarness';
import type { EmbeddedSandbox, ProcessSandbox } from './types';

beforeEach(() => jest.useFakeTimers());
// The attempt is disconnected while the fake clock is still installed, so that its timers are
// cleared on the clock that made them.
afterEach(() => {
  started?.disconnect();
  jest.useRealTimers();
});

/**
 * The async variant also lets promises settle between timers, which a launch needs because it
 * awaits its answer.
 */
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
let started: ReturnType<typeof startAttempt> | undefined;
/**
 * Remembers the latest attempt for the cleanup. A test that starts several must disconnect the
 * earlier ones itself.
 */
function start(...args: Parameters<typeof startAttempt>) {
  started = startAttempt(...args);
  return started;
}

/**
 * Lacks a way to load unseen: the supportsPreload copied from PROFILE is no part of the embedded
 * type.
 */
const EMBEDDED: EmbeddedSandbox = { ...PROFILE, mode: 'embedded', supportsWithdrawal: true };
/**
 * Not looked at, but free to preload, since the harness sets mayPreload to true by default.
 */
const AT_HOME = { focused: false };

describe('a look at the mode', () => {
  test('launches the page; leaving before the answer drops it, coming back asks anew', async () => {
    const stocks = start();
    expect(stocks.phase()).toBe('loading');
    // Half of the 100 ms launch delay, so the user leaves while the request is still under way.
    await pass(50);
    stocks.update({ focused: false, mayPreload: false });
    await pass(20_000);
    // The count stays at 1 through 20 seconds away: nothing is sent again for a user who has left.
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual(['paused', 1]);
    stocks.update({ focused: true });
    await pass(100);
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual(['ready', 2]);
  });

  test.each([
    ['accountRequired', { status: 'account_required' }, 1],
    ['partnerUnavailable', { status: 'partner_unavailable' }, 2],
    ['testUnavailable', { status: 'test_unavailable' }, 1],
    ['walletRequired', new PelvastraVerifiedWalletRequired(), 1],
    ['unavailable', new TypeError('Network request failed'), 1],
  ])('%s is told, and a retry opens the page', async (reason, answer, requests) => {
    const stocks = start();
    const answered = answer as PelvastraLaunchResult | Error;
    // Queues as many failures as requests are expected. For partnerUnavailable that is 2, since
    // the attempt repeats that launch once by itself; the retry then finds an empty queue and gets
    // a ready launch.
    stocks.answers.push(...Array.from({ length: requests }, () => answered));
    await pass(12_000);
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual([reason, requests]);
    stocks.attempt.retry();
    await pass(100);
    expect(stocks.phase()).toBe('ready');
  });

  test('a phone that was signed out is told so, and opens the page once it is verified', async () => {
    const stocks = start();
    const revoked = { accountId: '70', deviceId: '80', sessionId: null };
    // The session is revoked while the first launch is still running, and the retry starts another
    // under the revoked scope. That one meets the queued refusal, which must be told as a
    // signed-out phone and not as a plain failure.
    updateWalletCoreSessionScope({ ...revoked, terminalStatus: 'disabled_or_revoked' }, true);
    stocks.attempt.retry();
    stocks.answers.push(new TypeError('refused'));
    await pass(12_000);
    expect(stocks.phase()).toBe('phoneSignedOut');
    // A new session id is enough to open the page; the test calls no second retry.
    updateWalletCoreSessionScope({ ...revoked, sessionId: '2', terminalStatus: null }, true);
    await pass(100);
    expect(stocks.phase()).toBe('ready');
  });

  test('a page that the phone can only show after an update opens once that is there', async () => {
    const readDiagnostics = () => ({});
    const stocks = start({
      sandbox: { mode: 'unavailable', reason: 'no-isolation', readDiagnostics },
    });
    await pass(100);
    expect(stocks.phase()).toBe('browserUnavailable');
    // The new sandbox arrives as ordinary input, and the attempt leaves its failed phase without a
    // retry.
    stocks.update({ sandbox: PROFILE });
    await pass(100);
    expect(stocks.phase()).toBe('ready');
  });
});

describe('at home', () => {
  // The page is opened after 30 seconds, within its minute. Being looked at for 60 seconds and
  // then left for another 60 must neither replace it nor cost a second launch.
  test('one launch prepares the page for a minute; opening it costs none', async () => {
    const stocks = start(AT_HOME);
    await pass(30_000);
    const page = stocks.page();
    stocks.update({ focused: true });
    await pass(60_000);
    expect(stocks.page()).toBe(page);
    stocks.update({ focused: false });
    await pass(60_000);
    expect(stocks.page()).toBe(page);
    expect(stocks.requestLaunch).toHaveBeenCalledTimes(1);
  });

  test('an unused page goes, and home asks for another at a visit ten minutes later', async () => {
    const stocks = start(AT_HOME);
    await pass(60_000);
    expect(stocks.phase()).toBe('paused');
    // An update that changes nothing must not bring the expired page back.
    stocks.update({});
    // Turning mayPreload off and on again stands for leaving home and returning to it.
    const comeBack = async (after: number) => {
      await pass(after);
      stocks.update({ mayPreload: false });
      stocks.update({ mayPreload: true });
      await pass(100);
      return [stocks.phase(), stocks.requestLaunch.mock.calls.length];
    };
    // The first return comes about 6 minutes after the start and sends nothing. The second comes
    // after about 11 minutes, past the ten-minute wait, and sends launch number 2.
    expect(await comeBack(300_000)).toEqual(['paused', 1]);
    expect(await comeBack(300_000)).toEqual(['ready', 2]);
    // Whoever trades may come again soon.
    stocks.update({ focused: true });
    // Once the page has been looked at, a new one may be prepared at home without another
    // ten-minute wait, which makes launch number 3.
    stocks.update({ focused: false });
    stocks.attempt.retry();
    await pass(100);
    expect(stocks.requestLaunch).toHaveBeenCalledTimes(3);
  });

  test('a launch that the busy service refuses is sent again only for somebody who waits', async () => {
    const refused = { status: 'partner_unavailable', owner: readyLaunch().owner } as const;
    const stocks = start(AT_HOME);
    stocks.answers.push(refused);
    await pass(20_000);
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual(['paused', 1]);
    stocks.disconnect();

    // The refusal arrives after 100 ms, while nobody is looking. The user comes at 5 seconds, and
    // by 11 seconds the second request has been sent and answered.
    const visited = start(AT_HOME);
    visited.answers.push(refused);
    await pass(5_000);
    visited.update({ focused: true });
    await pass(6_000);
    expect([visited.phase(), visited.requestLaunch.mock.calls.length]).toEqual(['ready', 2]);
  });

  test('a view that cannot load unseen gets the prepared address when it is looked at', async () => {
    const stocks = start({ ...AT_HOME, sandbox: EMBEDDED });
    // Just short of the minute that a prepared launch is kept. The phase is still loading although
    // the answer came long ago, because this view has to be visible to load.
    await pass(59_000);
    expect(stocks.phase()).toBe('loading');
    stocks.update({ focused: true });
    // No launch delay is needed here: the address is already there, so the count stays at 1.
    await pass(0);
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual(['ready', 1]);
  });

  test('questions and failures keep quiet until the user comes', async () => {
    const stocks = start(AT_HOME);
    // With a user looking, the same answer gives accountRequired. At home it ends in paused, so no
    // question is waiting on a screen nobody opened.
    stocks.answers.push({ status: 'account_required', owner: readyLaunch().owner });
    await pass(30_000);
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual(['paused', 1]);
  });
});

describe('an open page', () => {
  // Only the background state ends a page whose view lacks supportsPickerRouteFocus; inactive, as
  // under a system dialog, does not. After the return to active the page is ready in all three
  // cases, kept or launched anew.
  test.each([
    ['stays behind another app', PROFILE, 'background', 'ready'],
    [
      'of a lesser view goes',
      { ...PROFILE, supportsPickerRouteFocus: false },
      'background',
      'paused',
    ],
    [
      'stays while a system dialog is up',
      { ...PROFILE, supportsPickerRouteFocus: false },
      'inactive',
      'ready',
    ],
  ] as const)('%s', async (_name, sandbox, status, phase) => {
    const stocks = start({ sandbox });
    await pass(100);
    setAppStatus(status);
    expect(stocks.phase()).toBe(phase);
    setAppStatus('active');
    await pass(100);
    expect(stocks.phase()).toBe('ready');
  });

  test('goes with the app lock and comes back after it', async () => {
    const stocks = start();
    await pass(100);
    useAppLockStore.setState({ isLocked: true });
    expect(stocks.phase()).toBe('paused');
    await pass(60_000);
    // A minute behind the lock sends no launch; the new page is asked for after unlocking.
    expect(stocks.requestLaunch).toHaveBeenCalledTimes(1);
    useAppLockStore.setState({ isLocked: false });
    await pass(100);
    expect(stocks.phase()).toBe('ready');
  });

  test('ends with its account, its kind of network and its session', async () => {
    // TRON is not an EVM network, so selecting it ends the page even though the account stays the
    // same. The last change replaces the session's account and leaves the wallet selection alone.
    const changes: (() => void)[] = [
      () => useAppStore.getState().setSelectedAccount('wallet', 'other', Network.BSC),
      () => useAppStore.getState().setSelectedNetwork(Network.TRON),
      () =>
        updateWalletCoreSessionScope({
          accountId: 'other',
          deviceId: '80',
          sessionId: '1',
          terminalStatus: null,
        }),
    ];
    for (const change of changes) {
      // startAttempt resets the wallet, network and session, so one change does not leak into the
      // next round.
      const stocks = start();
      await pass(100);
      change();
      expect(stocks.phase()).toBe('sessionEnded');
      stocks.disconnect();
    }
  });

  test('that fails starts anew by itself once, then on request', async () => {
    const stocks = start();
    await pass(100);
    // The first failure leads to launch number 2 without any request from the user.
    stocks.page().onFailure('load-failed');
    await pass(100);
    const second = stocks.page();
    second.onFailure('load-failed');
    // A page may report its failure twice. The repeat must change nothing: the count stays at 2
    // and the phase stays loadFailed.
    second.onFailure('load-failed');
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual(['loadFailed', 2]);
  });

  test('moves to the other process when its view cannot go on', async () => {
    // The failed view names its own replacement in processFallback, and the next page must run in
    // that sandbox.
    const stocks = start({ sandbox: { ...PROFILE, processFallback: EMBEDDED } });
    await pass(100);
    stocks.page().onFailure('renderer-gone');
    await pass(100);
    expect(stocks.page().sandbox?.mode).toBe('embedded');
  });

  test('whose ticket was used before is not opened', async () => {
    const stocks = start();
    const used = readyLaunch();
    // The same object three times means the same ticket three times. The first opens the page; the
    // retry gets it again, one more launch is tried, and that repeat ends in loadFailed after 3
    // requests.
    stocks.answers.push(used, used, used);
    await pass(100);
    stocks.attempt.retry();
    await pass(200);
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual(['loadFailed', 3]);
  });

  test('is replaced at the next visit when the service has newer ones', async () => {
    const stocks = start();
    await pass(100);
    const page = stocks.page();
    page.onOutdated();
    stocks.update({});
    // Someone may be using the page, so it stays until focus has gone and come back.
    expect(stocks.page()).toBe(page);
    stocks.update({ focused: false });
    stocks.update({ focused: true });
    await pass(100);
    expect(stocks.page()).not.toBe(page);
  });
});

test('a page on a screen of its own leads back to the wallet, and opens again on return', async () => {
  const end: { screen?: (result: 'closed' | 'failed') => void } = {};
  const opened = jest.fn();
  const sandbox: ProcessSandbox = {
    ...PROFILE,
    mode: 'process',
    supportsWithdrawal: true,
    // Keeps the callback for the end of the screen, so that the test can close it or let it fail
    // by hand.
    createSession: (_id, onEnd) => {
      end.screen = onEnd;
      return { start: opened, cancel: () => {} };
    },
  };
  const stocks = start({ sandbox });
  await pass(100);
  setAppStatus('background');
  // The app goes to the background when its page has a screen of its own, and this must not end
  // the page.
  expect(stocks.phase()).toBe('process');
  end.screen?.('closed');
  expect(stocks.input.onExit).toHaveBeenCalledTimes(1);
  setAppStatus('active');
  await pass(1000);
  // Coming back to the app alone must not reopen the screen that the user has just closed; that
  // takes a new visit to the stock screen.
  expect(opened).toHaveBeenCalledTimes(1);
  stocks.update({ focused: false, mayPreload: false });
  stocks.update({ focused: true });
  await pass(100);
  expect(opened).toHaveBeenCalledTimes(2);
  end.screen?.('failed');
  expect(stocks.phase()).toBe('loadFailed');
});

describe('the question for an e-mail', () => {
  // Starts an attempt whose first launch is answered with the e-mail question. The changes go into
  // the scope of that question.
  const ask = async (changes = {}) => {
    const stocks = start({ isProduction: false });
    const { owner } = readyLaunch();
    const scope = { owner, baseUrl: '', walletAddressId: '9', allowedDomains: ['m.example'] };
    const gate: EmailRequiredLaunch = {
      status: 'email_required',
      owner,
      scope: { ...scope, ...changes },
    };
    stocks.answers.push(gate);
    await pass(100);
    return { stocks, gate };
  };

  test('waits while its user reads the mail, even behind the app lock', async () => {
    const { stocks, gate } = await ask();
    setAppStatus('background');
    useAppLockStore.setState({ isLocked: true });
    // Ten minutes in the background and behind the lock, both of which would end an open page in
    // some sandboxes.
    await pass(600_000);
    setAppStatus('active');
    useAppLockStore.setState({ isLocked: false });
    expect([stocks.phase(), stocks.attempt.isAsked(gate)]).toEqual(['email', true]);
    stocks.attempt.retry();
    await pass(100);
    expect(stocks.phase()).toBe('ready');
  });

  test('can be left where it is optional; the launch for that is ready by then', async () => {
    const { stocks, gate } = await ask({ zanthorelEmailOnly: true });
    // While the question is on screen, a second launch runs for the case that the user skips it.
    // Its 100 ms pass here, so skipping needs no further wait.
    await pass(100);
    stocks.attempt.skipEmail(gate);
    await pass(0);
    expect([stocks.phase(), stocks.requestLaunch.mock.calls.length]).toEqual(['ready', 2]);
    expect(stocks.requestLaunch).toHaveBeenLastCalledWith(
      expect.objectContaining({ skippedGate: gate }),
    );
  });
});

describe('a page in the standard web view', () => {
  const open = async () => {
    const stocks = start({ isProduction: false });
    stocks.answers.push(readyLaunch({ standardWebViewVersion: 1 }));
    await pass(100);
    return stocks;
  };

  test('signs in as the user of its ticket only, and then survives a change of account', async () => {
    const stocks = await open();
    const page = stocks.page();
    // The harness puts user u1 into the ticket, so u2 is refused and u1 confirmed. The account 77
    // is then reported through onConfirmed.
    expect([page.confirmSession('u2'), page.confirmSession('u1')]).toEqual([false, true]);
    expect(stocks.input.onConfirmed).toHaveBeenCalledWith('77');
    useAppStore.getState().setSelectedAccount('wallet', 'other', Network.BSC);
    stocks.update({ focused: false });
    expect(stocks.page()).toBe(page);
    // Another account on an EVM network was fine after the sign-in, but a network of another kind
    // still ends the page.
    useAppStore.getState().setSelectedNetwork(Network.TRON);
    expect(stocks.phase()).toBe('paused');
  });

  // Each row differs from the running page in one thing at most. An undefined
  // standardWebViewVersion overrides the 1 and stands for a launch meant for another view.
  test.each([
    ['the same account', {}, 'u1', true],
    ['another account', { externalUid: '78' }, 'u1', false],
    ['another user', {}, 'u2', false],
    ['another web view', { standardWebViewVersion: undefined }, 'u1', false],
  ])('gets a new ticket for %s: %s', async (_name, changes, userCode, expected) => {
    const stocks = await open();
    stocks.answers.push(readyLaunch({ standardWebViewVersion: 1, ...changes }, userCode));
    const renewal = stocks.page().getSsoToken(() => true);
    // Both outcomes are handled before the clock moves, so a refused renewal does not surface as
    // an unhandled rejection.
    const result = renewal.then(
      () => true,
      () => false,
    );
    await pass(100);
    expect(await result).toBe(expected);
  });

  test('gets no ticket while a sheet is open', async () => {
    const stocks = await open();
    stocks.ask({ method: 'authorizeOperation', requestId: 'a' });
    // The clock is not moved, so the refusal has to come without waiting for a launch.
    await expect(stocks.page().getSsoToken(() => true)).rejects.toThrow();
  });
});
