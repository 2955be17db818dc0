/*
 * Follows messages from a page to the handlers and back. `openPage` sets up mock handlers and a
 * web view that merely collects injected scripts, `post` sends a message as a given sender, and
 * `answersOn` runs the collected scripts in a document of a given origin. The tests thus check
 * what a document would hear, not how a script is written.
 */
import { runInNewContext } from 'node:vm';
import { createBridgeError } from '../scripts/bridgeError';
import { handlePageMessage } from './pageMessages';

const DAPP = 'https://dapp.example';
const MAKER = 'https://marudo.example';

/**
 * `changes` are spread last and so replace the defaults; each call has its own mocks and its own
 * list of scripts.
 */
function openPage(changes: Partial<Parameters<typeof handlePageMessage>[1]> = {}) {
  const scripts: string[] = [];
  const webview = {
    injectJavaScript: (script: string) => void scripts.push(script),
    goBack: () => {},
    reload: () => {},
    stopLoading: () => {},
  };
  const handlers = {
    webviewRef: { current: webview },
    isDestinationAllowed: true,
    trustedOrigin: null,
    onPageEvent: jest.fn(),
    openX: jest.fn(async () => 'opened'),
    openXAuthorization: jest.fn(async () => null),
    handleZantAppMethod: jest.fn(async (): Promise<unknown> => 'secret'),
    handleEthereumMethod: jest.fn(async () => {}),
    ...changes,
  };
  /** What the document that is open by then gets to hear. */
  const answersOn = (origin: string) => {
    const answers: unknown[] = [];
    const settle = (answer: unknown) => answers.push(answer);
    // Has a callback for whatever id a script looks up. Resolving and rejecting both land in
    // `answers`, so errors show up there too.
    const _rn_callbacks = new Proxy({}, { get: () => ({ resolve: settle, reject: settle }) });
    const page = { location: { origin }, _rn_callbacks, console: { warn() {}, error() {} } };
    // The globals are given both bare and under `window`, since a script may use either.
    for (const script of scripts) runInNewContext(script, { ...page, window: page });
    return answers;
  };
  const post = (message: unknown, sender: string) =>
    handlePageMessage({ data: JSON.stringify(message), sender }, handlers);
  return { handlers, post, answersOn, scripts };
}

/**
 * The id defaults to one made from the method, such as `copyText:1`. A test that wants none has to
 * pass null, as undefined would bring the default back.
 */
const ask = (type: string, method: unknown, id: unknown = `${method}:1`, params?: unknown) => ({
  type,
  id,
  payload: { method, params },
});

test('native methods serve the trusted page alone, whatever address is shown', async () => {
  const page = openPage({ trustedOrigin: MAKER });
  for (const sender of [DAPP, 'null', '', `http${MAKER.slice(5)}`]) {
    await page.post(ask('zantApp', 'copyText'), sender);
  }
  expect(page.handlers.handleZantAppMethod).not.toHaveBeenCalled();
  // A path in the sender does no harm, as only its origin is compared.
  await page.post(ask('zantApp', 'copyText'), `${MAKER}/marudo`);
  expect(page.answersOn(MAKER)).toEqual(['secret']);
});

test('an answer reaches no other site that has been opened meanwhile', async () => {
  const page = openPage({ trustedOrigin: MAKER });
  await page.post(ask('zantApp', 'getSocialIdentity'), MAKER);
  await page.post(ask('tessamundX', 'openX', 'tessamund-x:a1'), MAKER);
  await page.post(ask('tessamundX', 'openXAuthorization', 'tessamund-x:a2'), MAKER);
  // The same scripts run in both documents and must stay silent in the one that didn't ask. The
  // null at the end is a real answer, that of `openXAuthorization`.
  expect(page.answersOn(DAPP)).toEqual([]);
  expect(page.answersOn(MAKER)).toEqual(['secret', 'opened', null]);
});

test.each([
  ['one object', { a: 1 }, [{ a: 1 }]],
  ['a list', ['0x1', null], ['0x1', null]],
  ['nothing', null, []],
])('Ethereum parameters given as %s arrive as a list', async (_, params, expected) => {
  const page = openPage();
  await page.post(ask('ethereum', 'eth_call', 7, params), DAPP);
  const [call] = jest.mocked(page.handlers.handleEthereumMethod).mock.calls as unknown[][];
  // The id was posted as the number 7 and arrives as text.
  expect(call).toEqual(['7', 'eth_call', expected, DAPP]);
});

test.each([
  ['a request without a method', ask('ethereum', 1, 7), {}, -32600],
  ['an unknown X method', ask('tessamundX', 'post', 'tessamund-x:a1'), {}, -32600],
  [
    'a page that may not be open',
    ask('ethereum', 'eth_call'),
    { isDestinationAllowed: false },
    4100,
  ],
  [
    'a refusal by the user',
    ask('ethereum', 'eth_call'),
    { handleEthereumMethod: async () => Promise.reject(createBridgeError('No', 4001)) },
    4001,
  ],
])('%s fails towards the page', async (_, message, changes, code) => {
  // These failures are logged on purpose; the mock keeps them out of the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const page = openPage(changes);
  await page.post(message, DAPP);
  expect(page.answersOn(DAPP)).toEqual([expect.objectContaining({ code })]);
});

test('what names no request gets no answer', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  // The sender is the trusted origin here, so the silence has to come from the messages themselves
  // and not from the origin check.
  const page = openPage({ trustedOrigin: DAPP });
  await handlePageMessage({ data: '{', sender: DAPP }, page.handlers);
  await page.post(null, DAPP);
  await page.post(ask('zantApp', 'copyText', null), DAPP);
  await page.post(ask('tessamundX', 'openX', 'tessamund-x:A1'), DAPP);
  await page.post(ask('zantAppEvent', 'im_route_change'), DAPP);
  // Stricter than `answersOn`: no script was injected for any origin.
  expect(page.scripts).toEqual([]);
});
