/*
 * Drives the bridge hook as a page would: openView renders it with a mocked host, `ask` sends a
 * method, and the tests look at the answer, the error code and what the host was asked to do.
 * Routing, messaging and the token balance are mocked, while the stores, the clipboard and the
 * signing run through app code. The view can change wallet or address, or close, while a question
 * is open, which is how stale answers are tested.
 */
import { renderHook } from '@testing-library/react-native';
import { Network } from '@/config/network';
import { openMessaging } from '@/frame/openMessaging';
import { clipboard } from '@/platform/clipboard/clipboard';
import { savePermission } from '@/platform/media/media.node';
import { pressAlertButton } from '@/platform/system-alert/systemAlert.node';
import { initI18n } from '@/ui/i18n/i18n';
import { encodeStrKey } from '@/wallet/pi/strKey';
import { useBrowserStore } from '@/wallet/signing/useBrowserStore';
import { useAppStore } from '@/wallet/store/appStore';
import { openPage } from '../testing/openPage';
import { getMarudoTokenBalance } from './mining/getMarudoTokenBalance';
import { useDappBrowserZantAppBridge } from './useDappBrowserZantAppBridge';

/**
 * Jest lifts jest.mock above the imports and lets its factory use only outer variables whose names
 * begin with "mock". The arrow function below reads this one only when `push` is called, after it
 * has been set.
 */
const mockPush = jest.fn();
jest.mock('expo-router', () => ({ router: { push: (route: unknown) => mockPush(route) } }));
jest.mock('@/frame/openMessaging', () => ({ openMessaging: jest.fn() }));
jest.mock('./mining/getMarudoTokenBalance', () => ({ getMarudoTokenBalance: jest.fn() }));

const SITE = 'https://marudo.example';
/** An account by the first test vector of its curve (RFC 8032). */
const PI = {
  address: encodeStrKey(
    'address',
    fromHex('d75a980182b10ab7d54bfed3c964073a0ee172f3daa62325af021a68f707511a'),
  ),
  privateKey: encodeStrKey(
    'secretSeed',
    fromHex('9d61b19deffd5a60ba844af492ec2cc44449c5697b326919703bac031cae7f60'),
  ),
};
/**
 * A well-formed key of an account other than PI's.
 */
const OTHER_KEY = encodeStrKey('secretSeed', new Uint8Array(32).fill(7));

function fromHex(text: string): Uint8Array {
  return Uint8Array.from(Buffer.from(text, 'hex'));
}

/**
 * By default the view shows the mining page with a BSC account. `requestConfirmation` and
 * `requestNetworkSwitch` return undefined until a test gives them an answer.
 */
function openView(changes: { address?: string; network?: Network; url?: string } = {}) {
  const host = {
    ensureTransactionReady: jest.fn(async () => {}),
    openWalletSession: jest.fn(async () => true),
    requestConfirmation: jest.fn(),
    requestNetworkSwitch: jest.fn(),
    setInvalidRouteAlert: jest.fn(),
  };
  const injectJavaScript = jest.fn();
  // Made once, outside the render callback, so that the hook gets the same ref on each rerender.
  const webviewRef = {
    current: { injectJavaScript, reload() {}, goBack() {}, stopLoading() {} },
  };
  const initialProps = { address: '0xa', network: Network.BSC, url: `${SITE}/marudo`, ...changes };
  const { result, rerender, unmount } = renderHook(
    ({ address, network, url }: typeof initialProps) =>
      useDappBrowserZantAppBridge({
        ...host,
        webviewRef,
        activeAccount: { address },
        activeNetwork: network,
        currentUrl: url,
        trusted: true,
      }),
    { initialProps },
  );
  return {
    ...host,
    injectJavaScript,
    // `result.current` is read at the time of the call, so a question after `change` goes to the
    // newest handler. The sender remains the origin that the view was opened with.
    ask: (method: string, params: unknown = {}) =>
      result.current.handleZantAppMethod('id', method, params, new URL(initialProps.url).origin),
    // Builds on the initial props, not on the previous change: a second call undoes what the first
    // one changed unless it repeats it.
    change: (next: Partial<typeof initialProps>) => rerender({ ...initialProps, ...next }),
    close: unmount,
  };
}

beforeAll(() => initI18n());
beforeEach(() => mockPush.mockClear());

test.each([
  ['another wallet', (view: ReturnType<typeof openView>) => view.change({ address: '0xb' })],
  ['another page', (view: ReturnType<typeof openView>) => view.change({ url: `${SITE}/` })],
  ['a closed view', (view: ReturnType<typeof openView>) => view.close()],
])('what was read for one wallet and page is not given to %s', async (_, leave) => {
  let answer = (_balance: object) => {};
  // The promise runs its executor at once, so `answer` is already the real resolver when the view
  // opens.
  jest.mocked(getMarudoTokenBalance).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve as typeof answer;
    }),
  );
  const view = openView();
  const pending = view.ask('getMarudoTokenBalance');
  // Leaving comes after the question and before its answer, so the refusal can only come from
  // comparing the scope again at the end.
  leave(view);
  answer({ balance: '1' });
  await expect(pending).rejects.toMatchObject({ code: 4100 });
});

test('the mining methods are closed to the site’s other pages', async () => {
  // Same origin as the mining page and just as trusted; only the path differs.
  const view = openView({ url: `${SITE}/marudo/tasks` });
  for (const method of ['getMarudoTokenBalance', 'prepareMarudoMiningWallet', 'openLiveRoom']) {
    await expect(view.ask(method)).rejects.toMatchObject({ code: 4100 });
  }
});

test('an unknown method gets no answer, whatever its name', async () => {
  const view = openView();
  // The last three names exist on ordinary objects by inheritance, so a plain lookup in a table of
  // methods would find something for them.
  for (const name of ['mine', 'constructor', '__proto__', 'toString']) {
    await expect(view.ask(name)).resolves.toBeUndefined();
  }
});

describe('a Pi login', () => {
  const login = { message: 'Sign in', network: Network.PI };
  // Answers every later confirmation of this view, once any answer set with mockResolvedValueOnce
  // is used up.
  const approve = (view: ReturnType<typeof openView>, privateKey: string) =>
    view.requestConfirmation.mockResolvedValue({ success: true, privateKey, params: [] });

  test('is signed by the account that the user saw, once the user agrees', async () => {
    const view = openView({ address: PI.address, network: Network.PI });
    view.requestConfirmation.mockResolvedValueOnce({ success: false });
    await expect(view.ask('signLoginMessage', login)).rejects.toMatchObject({ code: 4001 });

    approve(view, PI.privateKey);
    await expect(view.ask('signLoginMessage', login)).resolves.toMatchObject({
      address: PI.address,
      signatureBase64: expect.any(String),
    });
    // The user is shown the address along with the message, and the origin of the page that asks.
    expect(view.requestConfirmation).toHaveBeenLastCalledWith(
      expect.objectContaining({ params: ['Sign in', PI.address], origin: SITE }),
    );

    // The user agrees, but the key that comes back belongs to another account, so no signature may
    // be given for the address shown.
    approve(view, OTHER_KEY);
    await expect(view.ask('signLoginMessage', login)).rejects.toThrow('changed during signing');
  });

  // The view is on Pi, so the test network is a mismatch (4100), while BSC is no valid parameter
  // for this login (-32602). The row with "é" has 31 characters but 28 + 2 + 2 = 32 bytes in
  // UTF-8, so a limit counted in characters would miss it.
  test.each([
    [{ ...login, network: Network.PI_TESTNET }, 4100],
    [{ ...login, network: Network.BSC }, -32602],
    [{ ...login, message: ' ' }, -32602],
    // As long as what is signed of a payment.
    [{ ...login, message: `${'a'.repeat(28)}é\n\n` }, -32602],
    [{ ...login, message: 'a'.repeat(60_000) }, -32602],
  ])('%j asks the user nothing', async (params, code) => {
    const view = openView({ address: PI.address, network: Network.PI });
    await expect(view.ask('signLoginMessage', params)).rejects.toMatchObject({ code });
    // Refusing isn't enough: the confirmation sheet must never have opened.
    expect(view.requestConfirmation).not.toHaveBeenCalled();
  });
});

describe('the mining wallet', () => {
  const ready = { ready: true, address: PI.address, network: Network.PI };

  test('is the selected account, or the one that the user then selects', async () => {
    const selected = openView({ address: PI.address, network: Network.PI });
    await expect(selected.ask('prepareMarudoMiningWallet')).resolves.toEqual(ready);
    expect(selected.requestNetworkSwitch).not.toHaveBeenCalled();

    const view = openView();
    // The view starts on BSC, so the result has to come from this switch and not from the selected
    // account.
    view.requestNetworkSwitch.mockResolvedValue({ address: PI.address, network: Network.PI });
    await expect(view.ask('prepareMarudoMiningWallet')).resolves.toEqual(ready);
    // The switch still leads to the main network, which isn't the one that the page expects.
    const expected = { expectedNetwork: Network.PI_TESTNET };
    await expect(view.ask('prepareMarudoMiningWallet', expected)).rejects.toMatchObject({
      message: 'MARUDO_WALLET_NETWORK_MISMATCH',
    });
  });

  test('on a hidden test network fails at once and offers to show it', async () => {
    useAppStore.setState({ showTestNetworks: false });
    const view = openView({ url: 'https://test.marudo.example/marudo' });
    await expect(view.ask('prepareMarudoMiningWallet')).rejects.toMatchObject({ code: 4902 });
    // The method has already failed by now; the alert outlives it and leads to the network
    // settings.
    pressAlertButton('去启用');
    expect(mockPush).toHaveBeenCalledWith('/config/network-management');
  });
});

test('pages lead only to web pages and to the app’s open screens', async () => {
  const view = openView();
  await expect(view.ask('openDapp', { url: 'javascript:alert(1)' })).rejects.toMatchObject({
    code: -32602,
  });
  // A closed screen isn't an error to the page: the call resolves without a result and the view
  // shows the path in its own alert.
  await expect(view.ask('routeTo', { path: '/config/security' })).resolves.toBeUndefined();
  expect(view.setInvalidRouteAlert).toHaveBeenCalledWith('/config/security');
  expect(mockPush).not.toHaveBeenCalled();

  await expect(view.ask('routeTo', { path: '/im/social/invitation' })).resolves.toBe(true);
  expect(openMessaging).toHaveBeenCalledWith('/im/social/invitation');
  // The address has its own "?" and "&". Unencoded, "&b" would be read as a second parameter of
  // the browser's route.
  await expect(view.ask('openDapp', { url: 'https://a.example/?a=1&b' })).resolves.toBe(true);
  expect(mockPush).toHaveBeenCalledWith(
    `/dapp-browser?url=${encodeURIComponent('https://a.example/?a=1&b')}`,
  );
});

test('an address that the page opens in place can’t become a script elsewhere', async () => {
  const view = openView();
  // The quote and semicolon try to end a string in the injected script and run an assignment of
  // their own.
  await view.ask('openUrl', { url: '#"; window.stolen = 1; "', type: 1 });
  const [[script]] = view.injectJavaScript.mock.calls;
  const own = openPage(SITE);
  own.run(script);
  expect(own.run('location.hash')).toContain('stolen');
  // The same script in a page of another origin, as if the view had moved on before the injection
  // ran.
  const next = openPage('https://dapp.example');
  next.run(script);
  // The text reached the hash of its own page without being run, and the other page's hash stayed
  // empty.
  expect([own.run('window.stolen'), next.run('location.hash')]).toEqual([undefined, '']);
});

test('a second picture has to wait for the first', async () => {
  const view = openView();
  const png = 'iVBORw0KGgoAAAANSUhEUgAAAAgAAAAICAAAAADhZOFXAAAA';
  const save = () => view.ask('saveMarudoQrImage', { dataUrl: `data:image/png;base64,${png}` });
  savePermission.set({}, 'granted');
  // Not awaited, so that it is still running when the second one is asked for; the last call shows
  // that the wait ends with it.
  const first = save();
  await expect(save()).rejects.toMatchObject({ code: -32000 });
  await expect(first).resolves.toEqual({ saved: true });
  await expect(save()).resolves.toEqual({ saved: true });
});

test('the phone’s services take only what they are made for', async () => {
  const view = openView();
  // Empty text is a valid copy and leaves the clipboard empty; a number isn't turned into text.
  await expect(view.ask('copyText', { text: '' })).resolves.toBe(true);
  expect(await clipboard.read()).toBe('');
  await expect(view.ask('copyText', { text: 5 })).rejects.toMatchObject({ code: -32602 });
  await expect(view.ask('requestMediaPermissions')).resolves.toEqual({
    microphone: 'granted',
    camera: 'undetermined',
  });
  // A truthy string isn't taken for a yes.
  await expect(view.ask('requestMediaPermissions', { video: 'yes' })).rejects.toMatchObject({
    code: -32602,
  });
  // Stored under "0xA" and found under "0xa": the case of the address doesn't count.
  await view.ask('setActivityToken', { address: '0xA', value: 'token' });
  expect(useBrowserStore.getState().getActivityToken('0xa')).toBe('token');
});
