/**
 * Checks that sign-in tokens lie in the secure store under lower-case addresses, and that tokens
 * found in the open `app-browser` record are moved there without loss. Each test takes fresh
 * modules, puts any earlier data into the stores, starts the app and waits for the tokens to load.
 * It then compares what the browser store answers with what lies in storage.
 */
const ADDRESS = '0xAbCdef0000000000000000000000000000000001';
const KEY = ADDRESS.toLowerCase();

/** A phone of its own, on which the app has not started yet. */
function takePhone() {
  // Modules required from here on are loaded anew, so nothing that one test stored reaches the
  // next. `startApp` requires the browser store late for the same reason: an import at the top
  // would bind it to other instances.
  jest.resetModules();
  const { keyValue } = require('@/platform/key-value/keyValue');
  const secure = require('@/platform/secure-store/secureStore.node');
  return {
    keyValue: keyValue as typeof import('@/platform/key-value/keyValue').keyValue,
    secure: secure as typeof import('@/platform/secure-store/secureStore.node'),
    readItem: () => {
      const item = secure.secureItems.get('app-browser-activity-tokens');
      return item && JSON.parse(item.value);
    },
    startApp: () => require('./useBrowserStore') as typeof import('./useBrowserStore'),
  };
}

/**
 * The tests do not await a set or a clear itself; when this resolves, the promise callbacks
 * already queued have run.
 */
const written = () => new Promise((resolve) => setImmediate(resolve));

test('a token is found in any letter case and lies in the secure store alone', async () => {
  const { keyValue, readItem, startApp } = takePhone();
  const { useBrowserStore, waitForActivityTokens } = startApp();
  await waitForActivityTokens();
  const { setActivityToken, getActivityToken, clearActivityToken } = useBrowserStore.getState();
  setActivityToken(ADDRESS, 'token');
  await written();
  expect([getActivityToken(KEY), getActivityToken(KEY.toUpperCase())]).toEqual(['token', 'token']);
  expect(getActivityToken()).toBe('');
  expect(readItem()).toEqual({ [KEY]: 'token' });
  expect(keyValue.get('app-browser')).toBeNull();

  clearActivityToken(ADDRESS);
  await written();
  expect(readItem()).toEqual({});
});

const OLD_RECORD = JSON.stringify({
  state: { activityTokensByAddress: { [KEY]: 'old' }, thorelDappPass: 'old-pass!' },
  version: 0,
});

test('the tokens of earlier versions leave the open store once the secure one has them', async () => {
  const { keyValue, secure, readItem, startApp } = takePhone();
  keyValue.set('app-browser', OLD_RECORD);
  secure.failSecureStore(new Error('LOCKED'));
  const { useBrowserStore, waitForActivityTokens } = startApp();
  await waitForActivityTokens();
  // A failing secure store has to stop the move before the open record is touched, so that the
  // next wait can try again.
  expect(keyValue.get('app-browser')).toBe(OLD_RECORD);

  secure.failSecureStore(null);
  await waitForActivityTokens();
  expect(useBrowserStore.getState().getActivityToken(ADDRESS)).toBe('old');
  expect(readItem()).toEqual({ [KEY]: 'old' });
  expect(JSON.parse(keyValue.get('app-browser') ?? '')).toEqual({
    state: { thorelDappPass: 'old-pass!' },
    version: 0,
  });
});

test('a change made before the stored tokens are there holds, and leaves the others alone', async () => {
  const { secure, readItem, startApp } = takePhone();
  const value = JSON.stringify({ [KEY]: 'old', other: 'stays' });
  secure.secureItems.set('app-browser-activity-tokens', { value, prompted: false });
  const { useBrowserStore, waitForActivityTokens } = startApp();
  useBrowserStore.getState().clearActivityToken(ADDRESS);
  useBrowserStore.getState().setActivityToken('New', 'fresh');
  await waitForActivityTokens();
  await written();
  // The early clear drops `old`, the early set adds `New` as `new`, and `other` comes through the
  // merge.
  const tokens = { other: 'stays', new: 'fresh' };
  expect(useBrowserStore.getState().activityTokensByAddress).toEqual(tokens);
  expect(readItem()).toEqual(tokens);
});
