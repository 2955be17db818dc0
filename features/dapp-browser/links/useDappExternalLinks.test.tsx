/*
 * Drives the hook as a browser screen would, with simulated app status, incoming links and address
 * opening, and records what it injects, alerts and shows. The first tests cover where a link goes:
 * into the page, to X, to another app after a question, or nowhere. The others follow a sign-in
 * from the page's request to its end, by an answer, a return without one, a page change,
 * unmounting or expiry. Timers are simulated, so the waits pass at once.
 */
import { act, renderHook } from '@testing-library/react-native';
import { TESSAMUND_SITES, TESSAMUND_X_HANDLE, X_HOSTS } from '@/config/deployment';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { receiveLink } from '@/platform/incoming-links/subscribeIncomingLinks.node';
import {
  openedAddresses,
  refuseAddresses,
  resetOpenAddress,
} from '@/platform/open-address/openAddress.node';
import { initI18n } from '@/ui/i18n/i18n';
import type { BrowserAlert } from './browserAlert';
import { useDappExternalLinks } from './useDappExternalLinks';

const [SITE = { origin: '', xCallbackUrl: '' }] = TESSAMUND_SITES;
const PAGE = `${SITE.origin}/tasks`;
const X = `https://${X_HOSTS[0]}`;
const PROFILE = `${X}/${TESSAMUND_X_HANDLE}`;
/**
 * Its state equals the one in SIGN_IN, which is what ties this link to the pending sign-in.
 */
const CALLBACK = 'zant-wallet://tessamund/x-callback?state=s.zant~p&ticket=t';
const SIGN_IN = `${X}/i/oauth2/authorize?${new URLSearchParams({
  redirect_uri: SITE.xCallbackUrl,
  response_type: 'code',
  client_id: 'client',
  code_challenge: 'challenge',
  code_challenge_method: 'S256',
  state: 's.zant~p',
  scope: 'follows.read users.read tweet.read',
})}`;

/**
 * Renders the hook for one page and collects its effects in arrays. A URL passed to setVisibleUrl
 * is recorded but not fed back, so the page changes only through show().
 */
function openBrowser(url = PAGE) {
  const injected: string[] = [];
  const alerts: BrowserAlert[] = [];
  const visible: string[] = [];
  const webview = { injectJavaScript: (script: string) => void injected.push(script) };
  const webviewRef = { current: { ...webview, goBack() {}, reload() {}, stopLoading() {} } };
  const { result, rerender, unmount } = renderHook(
    ({ visibleUrl }: { visibleUrl: string }) =>
      useDappExternalLinks({
        visibleUrl,
        nativeApp: 'zant',
        webviewRef,
        setVisibleUrl: (next) => visible.push(next),
        checkUrl: () => {},
        setAlertState: (alert) => alerts.push(alert),
      }),
    { initialProps: { visibleUrl: url } },
  );
  const show = (visibleUrl: string) => rerender({ visibleUrl });
  return { links: result, injected, alerts, visible, show, unmount };
}

/**
 * Turns a rejection into a [code, message] pair that can be compared like a value. Catching at
 * once also keeps an early rejection from counting as unhandled.
 */
const outcome = (promise: Promise<unknown>) =>
  promise.catch((error) => [error.code, error.message]);

beforeAll(initI18n);
// The opened addresses and the app status live in modules that the tests share, so both are set
// back before each one.
beforeEach(() => {
  jest.useFakeTimers();
  resetOpenAddress();
  setAppStatus('active');
});

/**
 * Leaves the app and returns, which is how the hook learns that the user is back from X.
 */
function visitX() {
  setAppStatus('background');
  setAppStatus('active');
}

test('web pages load in place, the sibling’s links to X leave, files never load', () => {
  const { links, alerts, visible } = openBrowser();
  const mayLoad = (url: string, isTopFrame?: boolean) =>
    links.current.onShouldStartLoadWithRequest({ url, isTopFrame });
  // The same profile link leaves the app from the top frame but loads inside a frame, because the
  // check for X links applies to the top frame alone.
  expect([mayLoad(PROFILE), mayLoad(PROFILE, false), mayLoad('http://a.example')]).toEqual([
    false,
    true,
    true,
  ]);
  expect([mayLoad('about:blank'), mayLoad('file:///data')]).toEqual([true, false]);
  // A frame does not change the address of its page.
  expect(visible).toEqual(['http://a.example']);
  // Of the five requests only the profile in the top frame opened an address.
  expect(openedAddresses).toHaveLength(1);
  expect(alerts).toEqual([]);
  const other = openBrowser('https://dapp.example');
  // On a page that is not the sibling's, the profile is an ordinary web address and loads in
  // place.
  expect(other.links.current.onShouldStartLoadWithRequest({ url: PROFILE })).toBe(true);
  expect([links.current.enabled, other.links.current.enabled]).toEqual([true, false]);
});

test('another app opens only when the user agrees, and a refusal is told', async () => {
  const { links, alerts } = openBrowser();
  // The load is refused at once; the question to the user is answered later, through the alert's
  // onConfirm.
  expect(links.current.onShouldStartLoadWithRequest({ url: 'pay:me' })).toBe(false);
  expect(openedAddresses).toEqual([]);
  await act(async () => alerts[0]?.onConfirm?.());
  expect(openedAddresses).toEqual(['pay:me']);
  refuseAddresses(true);
  // Confirms the same first alert again, now with opening refused, so the second alert is the one
  // that reports the failure.
  await act(async () => alerts[0]?.onConfirm?.());
  expect(alerts).toHaveLength(2);
});

test('a new window opens outside the app', () => {
  const { links, alerts } = openBrowser();
  links.current.onOpenWindow('https://a.example/');
  expect(openedAddresses).toEqual(['https://a.example/']);
  // An address that is not a web address takes the route of a normal page load, which asks first.
  links.current.onOpenWindow('pay:me');
  expect(alerts).toHaveLength(1);
});

test('a sign-in gets its answer from the link that carries its state', async () => {
  const { links, injected } = openBrowser();
  // Left unawaited, since it settles only when a matching link arrives; until then a second
  // sign-in and a plain openX are both turned away.
  const answer = links.current.openXAuthorization(SIGN_IN, SITE.origin);
  expect(await outcome(links.current.openXAuthorization(SIGN_IN))).toEqual([
    -32002,
    'X authorization is pending',
  ]);
  expect(await outcome(links.current.openX(PROFILE))).toEqual([
    -32002,
    'X authorization is pending',
  ]);
  visitX();
  // Still within the time that a returning user's link is waited for; the case below shows that
  // wait over after 1500 ms.
  jest.advanceTimersByTime(1000);
  // The first link has the right scheme but the state 'other.zant~p', the second has the right
  // state but belongs to zant-dev. Neither may end the sign-in, so the third still finds it
  // pending.
  receiveLink(CALLBACK.replace('state=s', 'state=other'));
  receiveLink(CALLBACK.replace('zant-wallet', 'zant-wallet-dev'));
  receiveLink(CALLBACK);
  expect(await answer).toEqual({ state: 's.zant~p', ticket: 't' });
  expect(injected).toHaveLength(1);
  // Runs out whatever timers are left: none of them may send the page a second answer.
  jest.runAllTimers();
  expect(injected).toHaveLength(1);
});

test.each<[string, (browser: ReturnType<typeof openBrowser>) => void, unknown]>([
  [
    'comes back without one',
    () => {
      visitX();
      jest.advanceTimersByTime(1500);
    },
    null,
  ],
  [
    'has moved on to another page',
    ({ show }) => {
      // The page changes before a fully valid link arrives, so the new page must not receive the
      // ticket meant for the old one.
      show(`${PAGE}/2`);
      receiveLink(CALLBACK);
    },
    null,
  ],
  ['closes the browser', ({ unmount }) => unmount(), null],
  [
    'never comes back',
    () => jest.advanceTimersByTime(290_000),
    [-32000, 'X authorization expired'],
  ],
])('a sign-in ends without an answer when the user %s', async (_, act_, expected) => {
  const browser = openBrowser();
  const answer = outcome(browser.links.current.openXAuthorization(SIGN_IN));
  act_(browser);
  expect(await answer).toEqual(expected);
});

test('only the page that is shown may send the user to X', async () => {
  const { links, show } = openBrowser();
  // The request names PAGE as its source while another site is shown, as happens when a message
  // arrives after the user has moved on.
  show('https://dapp.example');
  expect(await outcome(links.current.openX(PROFILE, PAGE))).toEqual([
    -32602,
    'Invalid X link source',
  ]);
  expect(await outcome(links.current.openXAuthorization(SIGN_IN, PAGE))).toEqual([
    -32602,
    'Invalid X authorization source',
  ]);
  show(PAGE);
  // The first state is still the valid one; the address fails because it has eight query entries
  // but seven different keys.
  expect(await outcome(links.current.openXAuthorization(`${SIGN_IN}&state=2`, PAGE))).toEqual([
    -32602,
    'Invalid X authorization URL',
  ]);
  refuseAddresses(true);
  expect(await outcome(links.current.openXAuthorization(SIGN_IN, PAGE))).toEqual([
    -32603,
    'X sign-in link could not open',
  ]);
  // Nothing is left pending.
  refuseAddresses(false);
  // A sign-in that was still held after the refusal would make this reject with -32002.
  expect(await links.current.openX(PROFILE, PAGE)).toBe('opened');
});
