/*
 * Runs the session-switch hook against a jsdom page, so that the scripts it injects really execute
 * and their effects can be read from the page's storage and events. `openSite` prepares a
 * signed-in page and `showPage` connects the hook to it through a web view ref. Fake timers are
 * installed before each test, and reloads are counted only after the pending timers have run.
 */
import { act, renderHook } from '@testing-library/react-native';
import { openPage } from '../testing/openPage';
import { markReloginFor } from './activityRelogin';
import { useDappBrowserWalletSessionSwitch } from './useDappBrowserWalletSessionSwitch';

const SITE = 'https://activity.zanthorel.example';
const USER = 'Zanthorel_active_user-storage';
/**
 * The first three fields are ones that a wipe removes; `theme` and `version` show that the rest
 * survives.
 */
const SIGNED_IN = JSON.stringify({
  state: { token: 't', walletAddress: '0xa', user: {}, theme: 'dark' },
  version: 1,
});

function openSite(url = SITE) {
  const page = openPage(url);
  const read = (script: string) => page.run(script);
  page.run(`
    window.events = [];
    for (const name of ['start', 'cancel'])
      addEventListener('zantApp:wallet-switch-' + name, () => events.push(name));
    localStorage.setItem('${USER}', ${JSON.stringify(SIGNED_IN)});
    sessionStorage.setItem('draft', '1');`);
  return {
    run: page.run,
    getEvents: () => read('events.join()'),
    getMark: () => read("localStorage.getItem('Zanthorel_activity_relogin')"),
    getUser: () => JSON.parse(String(read(`localStorage.getItem('${USER}')`))),
    // The draft lives in session storage, which a wipe clears entirely, so its absence tells that
    // a wipe ran.
    hasDraft: () => read("sessionStorage.getItem('draft')") !== null,
  };
}

/** A browser view that shows the page, signed in as "0xa". */
function showPage(page: ReturnType<typeof openSite>) {
  // Only counts: the page isn't loaded anew, so its storage and recorded events can still be read
  // afterwards.
  const reload = jest.fn();
  const webviewRef = {
    current: { injectJavaScript: page.run, reload, goBack() {}, stopLoading() {} },
  };
  const initialProps = { activeAddress: '0xa', activityToken: 't', trustedOrigin: SITE };
  const hook = renderHook(
    (props: Omit<typeof initialProps, 'trustedOrigin'> & { trustedOrigin: string | null }) =>
      useDappBrowserWalletSessionSwitch({ ...props, webviewRef }),
    { initialProps },
  );
  return {
    session: () => hook.result.current,
    // Starts from the initial props each time, not from the last ones: a prop that isn't named
    // goes back to its first value.
    change: (props: Partial<Parameters<typeof hook.rerender>[0]>) =>
      hook.rerender({ ...initialProps, ...props }),
    // Runs the waiting timers first, so a delayed reload counts too. The number is the total since
    // the view was made.
    countReloads: () => {
      act(() => jest.runAllTimers());
      return reload.mock.calls.length;
    },
  };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('another account: the page is marked, its user wiped, and it reloads once', () => {
  const page = openSite();
  const view = showPage(page);
  view.session().start();
  view.session().finish(' 0xb ');
  // The new address and the dropped token follow from the same switch, and together with `finish`
  // they may cause one reload only.
  view.change({ activeAddress: '0xb', activityToken: '' });
  expect(view.countReloads()).toBe(1);
  expect(page.getMark()).toBe('1');
  expect(page.getUser()).toEqual({ state: { theme: 'dark' }, version: 1 });
  expect(page.getEvents()).toBe('start');
});

test('the same account, or a switch that is given up, leaves the page alone', () => {
  const page = openSite();
  const view = showPage(page);
  view.session().start();
  // Ends the switch with the account that was already active: no mark, no wipe and no cancel
  // event.
  view.session().finish('0xa');
  view.session().start();
  view.session().cancel();
  // Nothing is left to cancel, so the page hears of it once.
  view.session().cancel();
  expect(view.countReloads()).toBe(0);
  expect(page.getMark()).toBeNull();
  expect(page.getUser()).toEqual(JSON.parse(SIGNED_IN));
  expect(page.getEvents()).toBe('start,start,cancel');
});

test('a dropped sign-in reaches the trusted page only, if need be when it is back', () => {
  const page = openSite();
  const view = showPage(page);
  // The token goes while another page is shown, so nothing may be wiped yet.
  view.change({ activityToken: '', trustedOrigin: null });
  expect(view.countReloads()).toBe(0);
  expect(page.hasDraft()).toBe(true);

  // The trusted origin is back by default and the token is still empty: now the wipe that was held
  // back takes place.
  view.change({ activityToken: '' });
  expect(view.countReloads()).toBe(1);
  expect(page.hasDraft()).toBe(false);
});

test('scripts that come too late touch nothing on the next site', () => {
  // The hook is still told that `SITE` is trusted while the document belongs to another origin, as
  // when the page has moved on before a script arrives.
  const next = openSite('https://dapp.example');
  const view = showPage(next);
  view.session().start();
  view.session().finish('0xb');
  view.change({ activityToken: '' });
  expect([next.getMark(), next.getEvents(), next.hasDraft()]).toEqual([null, '', true]);
});

test('a new view for another account marks the page before its first load', () => {
  const page = openSite();
  page.run(markReloginFor(SITE, '0xa'));
  // The first run finds no earlier account and stores "0xa"; this one finds the same account.
  // Neither sets the mark, but "0xb" differs from what is stored.
  page.run(markReloginFor(SITE, '0xa'));
  expect(page.getMark()).toBeNull();
  page.run(markReloginFor(SITE, '0xb'));
  expect(page.getMark()).toBe('1');
});
