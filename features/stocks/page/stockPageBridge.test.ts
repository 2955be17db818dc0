/** @jest-environment node */
import { JSDOM } from 'jsdom';
import { setAppStatus } from '@/platform/app-state/appState.node';
import type { PageOwner } from './answerPageCall';
import { createStockDocument } from './createStockDocument';
import { buildPelvastraBridgeScript } from './pageBridge';

const ORIGIN = 'https://stocks.example';
const TICKET = `${ORIGIN}/?ssoToken=t1&userCode=u1`;
const HOME = `${ORIGIN}/home`;
const ID = 'a'.repeat(64);
const EVERYTHING = {
  authorization: true,
  tradePasswordReset: true,
  deposit: true,
  withdrawal: true,
  profileWithdrawalUI: true,
  sessionRenewal: true,
  sessionRecovery: true,
  close: true,
};

const pages: JSDOM[] = [];
beforeEach(() => setAppStatus('active'));
// Taking the pages out of the list also empties it for the next test. Closing a window stops its
// timers, among them the time limits of calls that were never answered.
afterEach(() => {
  for (const page of pages.splice(0)) page.window.close();
});

/** The partner's page with the bridge in it, and the app that follows its documents. */
function openPage(changes: Partial<PageOwner> = {}) {
  const owner: PageOwner = {
    launch: { uri: TICKET, origin: ORIGIN },
    capabilities: EVERYTHING,
    isInteractive: () => true,
    isCurrent: () => true,
    onFailure: jest.fn(),
    onAction: jest.fn((_action, reply) => reply('authorized')),
    onSessionReady: (userCode) => userCode === 'u1',
    onGetSsoToken: async () => ({ ssoToken: 't2', userCode: 'u1' }),
    onSsoFailure: jest.fn(),
    ...changes,
  };
  const app = createStockDocument(owner);
  const bridge = buildPelvastraBridgeScript(ORIGIN, owner.capabilities);
  const goBack = jest.fn();
  let page: JSDOM;
  let hasPrevious = false;

  // Leaving out the sender, or passing undefined, makes the message come from the page's own
  // origin.
  const post = (data: string, sender = ORIGIN) => app.onMessage({ data, sender });
  const arrive = (url: string) => {
    app.onNavigate({ url, canGoBack: hasPrevious, canGoForward: false });
    app.onLoadEnd(url);
  };
  const load = (url: string) => {
    // With 'outside-only' the window gets an eval for the test to use, while scripts in the page's
    // own markup don't run.
    const next = new JSDOM('', { url, runScripts: 'outside-only' });
    // Has to be there before the bridge is evaluated, because the bridge gives up when it finds no
    // channel.
    next.window.ReactNativeWebView = { postMessage: (data: string) => post(data) };
    page = next;
    pages.push(next);
    next.window.eval(bridge);
    app.onLoadStart(url);
    arrive(url);
    // Set after the arrival is reported, so the first load says there is nothing to go back to and
    // the next one says there is.
    hasPrevious = true;
  };
  app.attach({
    // Runs in whichever document is open at that moment, not in the one that asked. A late answer
    // can thus land in a newer document, as it could in a real web view.
    injectJavaScript: (script) => page.window.eval(script),
    goBack,
    reload: () => {},
    stopLoading: () => {},
  });
  load(TICKET);
  return {
    app,
    owner,
    goBack,
    load,
    post,
    /** The page replaces its address, as it does once it has signed in. */
    replaceAddress: (url: string) => {
      // The document stays the same, so its id and its open calls outlive the change of address.
      page.window.history.replaceState(null, '', url);
      hasPrevious = false;
      arrive(url);
    },
    // A refused call yields its error message, so tests can compare refusals just like answers.
    call: (method: string, params: object = {}) =>
      page.window.PelvBridge.callHandler(method, params).catch((error: Error) => error.message),
    documentId: () => page.window.__pelvBridgeDocument as string,
  };
}

test('what the signed-in page asks for is proved, done and answered', async () => {
  const page = openPage();
  page.replaceAddress(HOME);
  expect(await page.call('authorizeOperation', { requestId: ID })).toEqual({
    requestId: ID,
    status: 'authorized',
  });
  // The owner gives the same 'authorized' as before, but for this method the page reads
  // 'confirmed'.
  expect(await page.call('verifyTradePasswordReset', { challengeId: 'c1' })).toEqual({
    status: 'confirmed',
  });
  expect(await page.call('sessionReady', { userCode: 'u1' })).toBe(true);
  expect(await page.call('getSsoToken')).toEqual({ ssoToken: 't2', userCode: 'u1' });
  // The new ticket is still to be used.
  expect(await page.call('getSsoToken')).toBe('unavailable');
  expect(await page.call('openDeposit', { source: 'elsewhere' })).toBe(false);
  expect(await page.call('eval')).toBe('unsupported');
});

test('frames, other sites and pages with their ticket still in the address get nothing', async () => {
  const page = openPage();
  const params = { requestId: 'b'.repeat(64) };
  // Builds the text with the same keys in the same order as the bridge, so that only the values
  // set a forged request apart.
  const ask = (doc: string, sender?: string) =>
    page.post(JSON.stringify({ id: '1', doc, method: 'authorizeOperation', params }), sender);
  // Asked while the ticket is still in the address, so it must not reach the owner. It is also the
  // first call of this document and holds id '1', the id the forged messages use. The bridge would
  // find that call, but its text differs in the requestId, so it sends no proof.
  void page.call('authorizeOperation', { requestId: ID });
  page.replaceAddress(HOME);
  // Another frame of the page knows the document, but its bridge never sent this.
  ask(page.documentId());
  ask('0'.repeat(32));
  ask(page.documentId(), 'https://evil.example');
  expect(page.owner.onAction).not.toHaveBeenCalled();
});

test('an answer never reaches a document that came later', async () => {
  let answer = (_status: 'authorized') => {};
  // Keeps the reply instead of using it, so the test decides when the answer is given.
  const onAction: PageOwner['onAction'] = (_action, reply) => {
    answer = reply;
  };
  const page = openPage({ onAction });
  page.replaceAddress(HOME);
  void page.call('authorizeOperation', { requestId: ID });
  page.load(`${ORIGIN}/orders`);
  // Each document's bridge starts counting at 1, so this call has the same id '1' as the one made
  // before the load. The id alone couldn't tell the two apart; the document's id has to.
  const later = page.call('authorizeOperation', { requestId: 'b'.repeat(64) });
  const answerLater = answer;
  page.load(HOME);
  answerLater('authorized');
  expect(await Promise.race([later, Promise.resolve('silence')])).toBe('silence');
});

test('the first load may be redirected, and a repeated start of it ends nothing', () => {
  const redirected = openPage();
  expect(redirected.app.mayLoad({ url: HOME })).toBe(true);
  redirected.app.onLoadStart(TICKET);
  expect(redirected.owner.onFailure).not.toHaveBeenCalled();
  redirected.load(HOME);
  // The same start that was harmless during the first load is a failure once another page has
  // loaded.
  redirected.app.onLoadStart(TICKET);
  expect(redirected.owner.onFailure).toHaveBeenCalledTimes(1);
});

test('the way back ends before the address with the used ticket', () => {
  const page = openPage();
  page.load(HOME);
  // The web view reports a page to go back to, but that page is the one with the ticket.
  expect(page.app.goBackIfPossible()).toBe(false);
  page.load(`${ORIGIN}/orders`);
  expect(page.app.goBackIfPossible()).toBe(true);
  // The mocked goBack moves nothing, so this load plays the arrival on the earlier page.
  page.load(HOME);
  expect(page.app.goBackIfPossible()).toBe(false);
  expect(page.goBack).toHaveBeenCalledTimes(1);
});
