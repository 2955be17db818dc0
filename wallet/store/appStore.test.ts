/*
 * Runs the real app store against the key-value store and, for lost preferences, the database. The
 * store is a single module-level object, so a new process is imitated by putting a record under
 * its key and calling load again. The tests then compare the state in memory with the stored text,
 * covering defaults, migration of older versions, repair of unfit values, the actions, and
 * recovery of wallets whose preferences are gone.
 */
import { Network, WalletType } from '@/config/network';
import { DEFAULT_ENABLED_MAIN_NETWORKS } from '@/config/networkConfigs';
import { keyValue } from '@/platform/key-value/keyValue';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { APP_STORE_PERSIST_KEY, useAppStore } from './appStore';
import { syncStoreWithWallets } from './syncStoreWithWallets';

const LANGUAGE_KEY = 'kembry_language_preference_v1';
const app = () => useAppStore.getState();
const stored = () => JSON.parse(keyValue.get(APP_STORE_PERSIST_KEY) ?? 'null');

/**
 * An object is wrapped in a record of the given version, while a string is stored untouched, which
 * lets a test supply broken JSON.
 */
function startWith(state: Record<string, unknown> | string, version = 16) {
  const text = typeof state === 'string' ? state : JSON.stringify({ state, version });
  keyValue.set(APP_STORE_PERSIST_KEY, text);
  useAppStore.load();
}

// The record has to go before load runs, or the values of the previous test would be read back.
// Load resets the kept fields; one that is not kept, such as the API token, can carry over.
beforeEach(() => {
  resetKeyValue();
  useAppStore.load();
});

test('a fresh install starts with the defaults and stores them, but nothing of this process alone', () => {
  expect(app()).toMatchObject({
    hasHydrated: true,
    language: 'zh-Hans',
    colorMode: 'dark',
    selectedNetwork: Network.BSC,
  });
  app().setApiAuthToken('secret');
  app().setHideBalance(true);
  // The token change touches no kept field and writes nothing; the hideBalance change writes the
  // record, which still leaves the token out.
  expect(stored()).toMatchObject({ version: 16, state: { hideBalance: true } });
  expect(keyValue.get(APP_STORE_PERSIST_KEY)).not.toMatch(/secret|hasHydrated|hasPendingV1/);
});

test('the language record of its own wins over the copy among the preferences', () => {
  keyValue.set(LANGUAGE_KEY, 'en');
  startWith({ language: 'th' });
  expect(app().language).toBe('en');
  app().setLanguage('vi');
  expect(keyValue.get(LANGUAGE_KEY)).toBe('vi');
  app().setLanguage(undefined);
  expect([app().language, keyValue.get(LANGUAGE_KEY)]).toEqual(['zh-Hans', null]);
  // An unknown language in the separate record falls to the system language, not to the 'th' among
  // the preferences.
  keyValue.set(LANGUAGE_KEY, 'fr');
  startWith({ language: 'th' });
  expect(app().language).toBe('zh-Hans');
});

// Below version 10 the defaults are put in front. Later versions gain just what was added since:
// version 14 gets PI and TRON, version 15 only TRON. At version 16 nothing is added, BTC is
// dropped because it is switched off, and an empty list gives way to the defaults.
test.each([
  { version: 9, list: ['POLYGON', 'BTC', 'NOWHERE'], expected: DEFAULT_ENABLED_MAIN_NETWORKS },
  { version: 15, list: ['BSC', 'ETHEREUM'], expected: ['BSC', 'ETHEREUM', 'TRON'] },
  { version: 14, list: ['BSC'], expected: ['BSC', 'PI', 'TRON'] },
  { version: 16, list: ['PI', 'BTC'], expected: ['PI'] },
  { version: 16, list: [], expected: DEFAULT_ENABLED_MAIN_NETWORKS },
])('main networks $list of version $version become $expected', ({ version, list, expected }) => {
  startWith({ enabledMainNetworks: list }, version);
  expect(app().enabledMainNetworks).toEqual(expected);
  expect(stored().version).toBe(16);
});

// Each bad value costs only itself: the wallet id and hideBalance survive beside it, and within
// the tab addresses just the numeric entry goes.
test('stored values that no longer fit give way to defaults, one by one', () => {
  startWith({
    colorThemeId: 'gold',
    fontSizePreference: 'huge',
    selectedNetwork: 'BTC',
    aiTradingBetaEnabled: true,
    developerMode: 'yes',
    bottomTabUrlOverrides: { a: 'https://a.example', b: 1 },
    versionInfo: { latestVersion: 2 },
    selectedWalletId: 'w',
    hideBalance: true,
  });
  expect(app()).toMatchObject({
    colorThemeId: 'purple',
    fontSizePreference: 'standard',
    selectedNetwork: Network.BSC,
    aiTradingBetaEnabled: false,
    developerMode: false,
    bottomTabUrlOverrides: { a: 'https://a.example' },
    versionInfo: null,
    selectedWalletId: 'w',
    hideBalance: true,
  });
});

test.each([
  ['3.0.0', true],
  ['1.0.0', false],
])('a known update to %s is still one after the start: %s', (latestVersion, isNewer) => {
  // Version 1.0.0 is newer than the recorded currentVersion of 0.9.0 and is still dropped, so the
  // recorded value is not what decides.
  const versionInfo = { currentVersion: '0.9.0', latestVersion, updateType: 'force' };
  startWith({ needUpdate: true, versionInfo });
  expect([app().needUpdate, app().versionInfo !== null]).toEqual([isNewer, isNewer]);
});

test('selecting an account switches its network on; a disabled network changes nothing', () => {
  startWith({ enabledMainNetworks: ['BSC'] });
  // BTC is switched off, so the action returns before it sets the wallet or the account.
  app().setSelectedAccount('w', 'a', Network.BTC);
  expect(app().selectedWalletId).toBeUndefined();
  app().setSelectedAccount('w', 'a', Network.PI);
  expect(app()).toMatchObject({
    selectedAccountId: 'a',
    selectedNetwork: Network.PI,
    enabledMainNetworks: ['BSC', 'PI'],
  });
  app().setSelectedNetwork(Network.BTC);
  expect(app().selectedNetwork).toBe(Network.BSC);
});

test('toggles and developer overrides, and how developer mode is left', () => {
  app().toggleTestNetwork(Network.BSC_TESTNET);
  // BTC is switched off and stays out; TRON is among the defaults, so its toggle removes it.
  app().toggleMainNetwork(Network.BTC);
  app().toggleMainNetwork(Network.TRON);
  app().setBottomTabUrlOverride('one', ' https://one.example ');
  expect(app().enabledTestNetworks).toEqual([Network.BSC_TESTNET]);
  expect(app().enabledMainNetworks).not.toContain(Network.TRON);
  expect(app().bottomTabUrlOverrides).toEqual({ one: 'https://one.example' });
  app().setBottomTabUrlOverride('one', '  ');
  expect(app().bottomTabUrlOverrides).toEqual({});

  app().exitDeveloperMode();
  expect(app().enabledTestNetworks).toEqual([]);
  expect(app().enabledMainNetworks).toEqual(DEFAULT_ENABLED_MAIN_NETWORKS);
});

describe('lost preferences', () => {
  beforeEach(resetDatabase);

  test('do not hide the wallets that are still there', async () => {
    const account = { wallet_type: WalletType.HD, created_at: 1 };
    await db.insert(wallets).values({ id: 'w', name: 'Wallet', ...account });
    // The orphan belongs to a wallet that does not exist and must not be selected, although it is
    // inserted first. The Ethereum account also works on BSC, so the default network stays
    // selected.
    await db.insert(walletAccounts).values([
      {
        ...account,
        id: 'orphan',
        name: 'A',
        wallet_id: 'gone',
        network: Network.PI,
        address: 'G',
        sort: 1,
      },
      { ...account, id: 'a', name: 'A', wallet_id: 'w', network: Network.ETHEREUM, address: '0x1' },
    ]);
    // Text cut off in the middle fails to parse, so load starts from defaults, with no wallet
    // known and none selected.
    startWith('{"state":{"isInitW');
    await syncStoreWithWallets();
    expect(app()).toMatchObject({
      isInitWallet: true,
      selectedWalletId: 'w',
      selectedAccountId: 'a',
      selectedNetwork: Network.BSC,
    });
  });

  test.each([false, true])(
    'without a wallet everybody is a newcomer (known: %s)',
    async (known) => {
      // The database is empty here, so even a stored true has to turn false.
      app().setIsInitWallet(known);
      await syncStoreWithWallets();
      expect(app().isInitWallet).toBe(false);
    },
  );
});
