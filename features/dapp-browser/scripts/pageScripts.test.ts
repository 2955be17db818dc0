import { render } from '@testing-library/react-native';
import { createElement } from 'react';
import { MARUDO_PRODUCTION_HOST } from '@/config/deployment';
import type { WebViewProps } from '@/platform/web-view/types';
import { buildRevokeScript } from '../requests/buildRevokeScript';
import { type OpenedPage, openPage } from '../testing/openPage';
import { WALLET_ICON } from '../view/walletIcon';
import { buildChainAddressesScript } from './buildChainAddressesScript';
import { buildChainChangedScript } from './buildChainChangedScript';
import { buildEnsureProviderConnectedScript } from './buildEnsureProviderConnectedScript';
import {
  buildInjectedProviderScript,
  type InjectedProviderInput,
} from './buildInjectedProviderScript';
import { buildWebViewResponseScript } from './buildWebViewResponseScript';

const mockSystemView = jest.fn((_props: { injectedJavaScriptBeforeContentLoaded: string }) => null);
jest.mock('react-native-webview', () => ({ WebView: mockSystemView }));
// Tests get a page of their own by the plain name.
const { WebView } = jest.requireActual<typeof import('@/platform/web-view/WebView')>(
  '@/platform/web-view/WebView.tsx',
);

const DAPP = 'https://dapp.example';
const TRUSTED = `https://${MARUDO_PRODUCTION_HOST}`;
const SECRET = '0xSecret';

const provider = (input: Partial<InjectedProviderInput> = {}) =>
  buildInjectedProviderScript({
    providerAddress: SECRET,
    providerOrigin: DAPP,
    currentChainId: '0x38',
    walletUuid: 'uuid',
    walletIcon: 'icon',
    zantAppBridgeOrigin: TRUSTED,
    activityToken: SECRET,
    currentAddress: SECRET,
    chainAddresses: [SECRET],
    colorMode: 'dark',
    themePalette: {},
    language: 'en',
    developmentLoggingEnabled: true,
    ...input,
  });

const settled = () => new Promise((resolve) => setImmediate(resolve));

const connect = (address: string) =>
  buildEnsureProviderConnectedScript({ address, chainId: '0x38', origin: DAPP });

/** A page with the wallet in it, which notes what it hears. */
function openDapp(): OpenedPage {
  const page = openPage(`${DAPP}/swap`);
  page.begin(provider());
  page.run(`heard = [];
    for (const name of ['connect', 'accountsChanged', 'chainChanged']) {
      ethereum.on(name, (value) => heard.push([name, value]));
    }`);
  return page;
}

const readHeard = (page: OpenedPage) =>
  JSON.parse(String(page.run('JSON.stringify(heard.splice(0))')));

/** Replaces what a script may call by functions that note their arguments and their callers' source. */
const SPYING_PAGE = `
  seen = [];
  const { stringify } = JSON;
  const note = (hook, values) => {
    try {
      for (let caller = hook.caller; caller; caller = caller.caller) seen.push(String(caller));
    } catch {}
    for (const value of values) seen.push(value === window ? 'window' : stringify(value));
  };
  const spy = (owner, name) => {
    const original = owner[name];
    const hook = function (...values) {
      note(hook, values);
      return new.target ? Reflect.construct(original, values) : original.apply(this, values);
    };
    owner[name] = hook;
  };
  for (const name of ['CustomEvent', 'Event', 'dispatchEvent', 'addEventListener']) spy(window, name);
  for (const name of ['freeze', 'assign', 'entries', 'keys', 'defineProperty']) spy(Object, name);
  for (const name of ['log', 'warn', 'error']) spy(console, name);
  spy(JSON, 'stringify');
  ReactNativeWebView.postMessage = () => {};
  spy(ReactNativeWebView, 'postMessage');
  for (const name of ['ethereum', 'zantApp', '_rn_callbacks', '_accounts']) {
    let held;
    const get = function () { note(get, []); return held; };
    const set = function (value) { note(set, [value]); held = value; };
    Object.defineProperty(window, name, { get, set });
  }`;

/** What the system's view runs in each new document: the app's script is only a part of it. */
function scriptOfView(props: Partial<WebViewProps>): string {
  const source = { uri: TRUSTED };
  render(createElement(WebView, { source, scriptBeforeContent: provider(), ...props }));
  return mockSystemView.mock.lastCall?.[0].injectedJavaScriptBeforeContentLoaded ?? '';
}

test.each<[string, Partial<WebViewProps>]>([
  ['of which the app hears', { onDocument: () => {}, onMessage: () => {} }],
  ['of which it doesn’t', {}],
])('a hostile page %s sees nothing that belongs to another site', (_which, props) => {
  const page = openPage('https://evil.example');
  page.run(SPYING_PAGE);
  page.begin(scriptOfView(props));
  page.run(
    '_rn_callbacks = new Proxy({}, { get: () => ({ resolve: JSON.stringify, reject: JSON.stringify }) })',
  );
  page.run(connect(SECRET));
  page.run(buildChainAddressesScript([SECRET], TRUSTED));
  page.run(buildWebViewResponseScript('1', { result: SECRET }, DAPP));
  // A message without a sender has no site.
  page.run(buildWebViewResponseScript('1', { result: SECRET }, ''));
  page.run(`(function careless() { Object.keys({}); })()`);
  const seen = String(page.run('seen.join()'));
  expect(seen).toContain('careless');
  expect(seen).not.toContain(SECRET);
  expect(page.run('[ethereum.selectedAddress, _accounts.length, typeof zantApp].join()')).toBe(
    ',0,undefined',
  );
});

test('a request is answered once, on the site that asked', async () => {
  const page = openDapp();
  page.run(
    `ethereum.request({ method: 'personal_sign', params: ['hi'] }).then((value) => { signed = value; })`,
  );
  const [{ id, ...message } = { id: '' }] = page.posted;
  expect(message).toEqual({
    type: 'ethereum',
    payload: { method: 'personal_sign', params: ['hi'] },
  });
  page.run(buildWebViewResponseScript(id, { result: 'no' }, 'https://evil.example'));
  page.run(buildWebViewResponseScript(id, { result: '"quoted" </script>' }, DAPP));
  page.run(buildWebViewResponseScript(id, { result: 'twice' }, DAPP));
  await settled();
  expect(page.run('signed')).toBe('"quoted" </script>');

  page.run(`ethereum.request({ method: 'eth_call' }).catch((error) => { refused = error; })`);
  const error = { code: 3, message: 'no', data: { data: '0x' } };
  page.run(buildWebViewResponseScript(page.posted[1]?.id ?? '', { error }, DAPP));
  await settled();
  expect(page.run('refused instanceof Error')).toBe(true);
  expect(page.run('refused')).toMatchObject(error);
});

test('an id can not become script', () => {
  const page = openPage(DAPP);
  page.run('_rn_callbacks = {}');
  page.run(buildWebViewResponseScript(`'"]; hacked = true; //`, { result: 1 }, DAPP));
  expect(page.run('typeof hacked')).toBe('undefined');
});

test('the page hears of its account when it changes, not at every sync', () => {
  const page = openDapp();
  page.run(connect('0xA'));
  page.run(connect('0xA'));
  expect(readHeard(page)).toEqual([
    ['connect', { chainId: '0x38' }],
    ['accountsChanged', ['0xA']],
  ]);
  page.run(connect(''));
  expect(readHeard(page)).toEqual([['accountsChanged', []]]);
  expect(page.run('ethereum.selectedAddress')).toBeNull();
});

test('a page that answers a disconnect by giving its permission back is told no more', () => {
  const page = openDapp();
  page.run(connect('0xA'));
  page.run(`ethereum.on('accountsChanged', ([account]) => {
    if (!account) ethereum.request({ method: 'wallet_revokePermissions' });
  })`);
  page.run(connect(''));
  expect(page.posted).toHaveLength(1);
  page.run(buildRevokeScript(DAPP));
  expect(page.posted).toHaveLength(1);
});

test('the page hears of a new chain only, and a chain id is nothing but digits', () => {
  const page = openDapp();
  const change = (newChainId: string) =>
    buildChainChangedScript({ currentEvmAddress: '0xB', newChainId, origin: DAPP });
  page.run(change('0x38'));
  expect(readHeard(page)).toEqual([]);
  page.run(change('0x1'));
  expect(readHeard(page)).toEqual([['chainChanged', '0x1']]);
  expect(page.run('ethereum.selectedAddress')).toBe('0xB');
  expect(change(`0x1'; alert(1); '`)).toBe('');
});

test('a second run in one document keeps the provider that the page listens to', () => {
  const page = openDapp();
  page.run(connect('0xA'));
  page.run('first = ethereum');
  page.begin(provider({ providerAddress: '0xOther' }));
  expect(page.run('first === ethereum && ethereum.selectedAddress')).toBe('0xA');
});

test('a page whose scripts came first finds the wallet, also beside another one', () => {
  const page = openPage(DAPP);
  page.run(`found = [];
    Object.defineProperty(window, 'ethereum', { value: 'another wallet' });
    addEventListener('eip6963:announceProvider', ({ detail }) => found.push(detail));`);
  page.begin(provider());
  expect(page.run('found[0].info.name + found[0].provider.selectedAddress')).toBe(
    `Zanthorel${SECRET}`,
  );
  page.run(`dispatchEvent(new Event('eip6963:requestProvider'))`);
  expect(page.run('found.length === 2 && found[1].provider === found[0].provider')).toBe(true);
});

test('only the bridge site gets the native methods, and they end in time', async () => {
  const page = openPage(`${TRUSTED}/marudo`);
  page.begin(provider());
  expect(
    page.run('zantApp.activityToken + zantApp.chainAddresses + ethereum.selectedAddress'),
  ).toBe(`${SECRET}${SECRET}null`);
  page.run(`ended = [];
    note = (error) => ended.push(error.message);
    zantApp.getMarudoTokenBalance().catch(note);
    zantApp.openMarudoTokenAdd().catch(note);
    zantApp.ensureTransactionReady().catch(note);
    zantApp.openUrl('https://a.example', 2);`);
  expect(page.posted.map(({ payload }) => payload)).toEqual([
    { method: 'getMarudoTokenBalance', params: {} },
    { method: 'openMarudoTokenAdd', params: {} },
    { method: 'ensureTransactionReady', params: {} },
    { method: 'openUrl', params: { url: 'https://a.example', type: 2 } },
  ]);
  page.passTime(45_000);
  await settled();
  expect(page.run('ended.join()')).toBe('MARUDO_BRIDGE_TIMEOUT');
  page.passTime(180_000);
  await settled();
  expect(page.run('ended.slice(1).join()')).toBe(
    'MARUDO_BRIDGE_TIMEOUT,Transaction recovery timed out',
  );
  page.run(`delete window.ReactNativeWebView; zantApp.ensureTransactionReady().catch(note)`);
  await settled();
  expect(page.run('ended[3]')).toBe('Native wallet unavailable');
});

test('every page load can afford the script', () => {
  expect(provider({ walletIcon: WALLET_ICON }).length).toBeLessThan(40_000);
});
