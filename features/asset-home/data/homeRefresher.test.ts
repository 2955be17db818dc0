/*
 * Tests the home refresher against a real test database, the wallet cache and a fake HTTP layer. A
 * request travels from the refresher to the account and price endpoints, and the result is read
 * back from the cache. The tests fix when a request really goes out, which account it is for, and
 * how failures are reported. The answer function and its two variables are shared: balances
 * decides what the server says, requestedAccounts records who was asked for, and both are set anew
 * before each test.
 */
import { waitFor } from '@testing-library/react-native';
import { Network } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import { assetTokens, tokens, walletAccounts, wallets } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { useAppStore } from '@/wallet/store/appStore';
import { createHomeRefresher } from './homeRefresher';
import { readUnreadNetworks } from './readUnreadNetworks';

const network = Network.PI;
const { setSelectedAccount, setSelectedNetwork, clearSelectedWallet } = getWalletSessionActions();

let balances: Record<string, string>;
let requestedAccounts: string[];

// Two wallets with one account each, so that a test can change the selection while a refresh is
// running. The database is filled before the cache is loaded, and the selection follows the load.
beforeEach(async () => {
  await resetDatabase();
  await db.insert(wallets).values([walletRow('w'), walletRow('v')]);
  await db
    .insert(walletAccounts)
    .values([
      accountRow('w', 'a', { network, address: 'GA' }),
      accountRow('v', 'b', { network, address: 'GB' }),
    ]);
  await db.insert(tokens).values({
    id: 'pi',
    network,
    address: 'NATIVE',
    name: 'Pi',
    symbol: 'PI',
    decimals: 7,
    is_native: 1,
    created_at: 1,
  });
  await db.insert(assetTokens).values({ id: 'pi', token_id: 'pi', network, created_at: 1 });
  await loadWalletCache();
  setSelectedAccount('w', 'a', network);

  balances = { GA: '1.5000000', GB: '2.5000000' };
  // Emptied last, so that a test counts only its own requests.
  requestedAccounts = [];
  resetHttp();
  setHttpHandler(answer);
});

function answer(url: string): Response {
  // Prices are answered before anything is recorded, so requestedAccounts holds account reads
  // alone.
  if (url.endsWith('/app/market/quotes')) {
    const data = { items: [{ success: true, data: { usdPrice: 2, usdChange24h: 1 } }] };
    return Response.json({ success: true, data });
  }
  // The account is whatever follows '/accounts/', so a URL ending in '/accounts/GA' gives 'GA'.
  const address = url.split('/accounts/')[1] ?? '';
  requestedAccounts.push(address);
  const entry = { asset_type: 'native', balance: balances[address] };
  return Response.json({ sequence: '1', subentry_count: 0, balances: [entry] });
}

/**
 * Undefined as long as the account has no holding of that token in the cache, which differs from a
 * balance of '0'.
 */
const shownBalance = (accountId: string, tokenId = 'pi') =>
  useWalletCacheStore
    .getState()
    .walletTokens.find(
      ({ wallet_account_id, token_id }) => wallet_account_id === accountId && token_id === tokenId,
    )?.ui_balance;

/**
 * Hands out only the request function, for tests that don't care how a refresh ended.
 */
const startRefresher = (onCacheLoaded = () => {}) =>
  createHomeRefresher({ onCacheLoaded, onEnd: () => {} }).request;

test('a new account sees its balance and its price', async () => {
  const onCacheLoaded = jest.fn();
  const refresh = startRefresher(onCacheLoaded);
  expect(await refresh('auto')).toBe(true);
  // The server's '1.5000000' loses its trailing zeros on the way to the cache.
  expect(shownBalance('a')).toBe('1.5');
  expect(useWalletCacheStore.getState().tokens[0]?.price_in_usd).toBe('2');
  expect(onCacheLoaded).toHaveBeenCalledTimes(1);
});

test('automatic refreshes of one account keep 15 seconds apart, manual ones do not', async () => {
  const refresh = startRefresher();
  await refresh('manual');
  await refresh('auto');
  await refresh('auto');
  // The manual refresh doesn't start the 15 seconds, so the first automatic one goes out too; the
  // second falls within them and is dropped.
  expect(requestedAccounts).toEqual(['GA', 'GA']);
  await refresh('manual');
  // Exactly 15 seconds are enough. The manual refresh before made the third request, this
  // automatic one makes the fourth.
  advanceClock(15_000);
  await refresh('auto');
  expect(requestedAccounts).toHaveLength(4);
  // The clock is set back an hour, which puts the last refresh in the future. Waiting for the
  // clock to catch up would block refreshes for an hour, so this one must go out.
  advanceClock(-3_600_000);
  await refresh('auto');
  expect(requestedAccounts).toHaveLength(5);
});

test('a failed refresh says so, keeps what is shown and is not waited for', async () => {
  const refresh = startRefresher();
  await refresh('auto');
  // Past the gap, so that the next automatic request really reaches the failing server.
  advanceClock(15_000);
  setHttpHandler(() => new Response('', { status: 500 }));
  expect(await refresh('auto')).toBe(false);
  expect(shownBalance('a')).toBe('1.5');
  setHttpHandler(answer);
  balances.GA = '9.0000000';
  // No time has passed since the failure: only a successful refresh makes the next automatic one
  // wait.
  expect(await refresh('auto')).toBe(true);
  expect(shownBalance('a')).toBe('9');
});

test('an account selected during a refresh gets its own afterwards', async () => {
  const refresh = startRefresher();
  const first = refresh('auto');
  setSelectedAccount('v', 'b', network);
  // While a refresh runs, a second request gets the same promise, even though another account has
  // been selected meanwhile.
  expect(refresh('auto')).toBe(first);
  await first;
  await refresh('auto');
  // The first refresh stayed with the account it began with. The second isn't held back by the 15
  // seconds, since they count per account.
  expect(requestedAccounts).toEqual(['GA', 'GB']);
  expect([shownBalance('a'), shownBalance('b')]).toEqual(['1.5', '2.5']);
});

describe('the total of all networks', () => {
  // Runs after the outer setup, so these rows are in the database but not yet in the cache; the
  // refresher has to bring them in.
  beforeEach(async () => {
    const testPi = { token_id: 'test-pi', network: Network.PI_TESTNET, created_at: 1 };
    await db.insert(tokens).values({
      ...testPi,
      id: 'test-pi',
      address: 'NATIVE',
      name: 'Pi',
      symbol: 'PI',
      decimals: 7,
      is_native: 1,
    });
    await db.insert(assetTokens).values({ ...testPi, id: 'test-pi' });
    useAppStore.setState({
      developerMode: true,
      showTestNetworks: true,
      enabledTestNetworks: [Network.PI_TESTNET],
    });
  });

  test('includes one that was never opened, which is read once', async () => {
    const refresh = startRefresher();
    await refresh('auto');
    // The read of the main network is forgotten here, so what is counted below comes after the
    // switch to all networks.
    requestedAccounts = [];

    // No network selected means all of them.
    setSelectedNetwork(undefined);
    await refresh('auto');
    // The balance may arrive after the refresh itself has resolved, hence the waiting.
    await waitFor(() => expect(shownBalance('a', 'test-pi')).toBe('1.5'));
    await refresh('manual');
    await readUnreadNetworks(accountRow('w', 'a', { network, address: 'GA' }));
    // The one read is that of the test network. Neither the manual refresh nor the direct call
    // asks for it again, as it is no longer unread.
    expect(requestedAccounts).toEqual(['GA']);
  });

  test('is complete only once all have answered, and asks only those that have not', async () => {
    const failures: boolean[] = [];
    const { request, lookAgain } = createHomeRefresher({
      onCacheLoaded: () => {},
      onEnd: (hasFailed) => failures.push(hasFailed),
    });
    setSelectedNetwork(undefined);
    // Each network is asked at a host of its own, and a set keeps insertion order: whichever host
    // is asked first answers, and the other fails.
    const hosts = new Set<string>();
    setHttpHandler((url) => {
      if (!url.includes('/accounts/')) return answer(url);
      hosts.add(new URL(url).host);
      const isFirst = [...hosts][0] === new URL(url).host;
      return isFirst ? answer(url) : new Response('', { status: 500 });
    });
    // The request itself succeeds although one network failed; that failure is reported through
    // onEnd.
    expect(await request('auto')).toBe(true);
    await waitFor(() => expect(failures).toEqual([true]));
    expect(hosts.size).toBe(2);
    // Looking again while the server still fails rejects, and reports a second failure.
    await expect(lookAgain()).rejects.toThrow();

    setHttpHandler(answer);
    requestedAccounts = [];
    await lookAgain();
    // One request, not two: the network that had answered isn't asked again.
    expect(requestedAccounts).toEqual(['GA']);
    expect(failures).toEqual([true, true, false]);
  });
});

test('at a start the holdings are read once, after the wallets', async () => {
  // The cache is emptied to resemble a start at which the wallets aren't loaded yet.
  useWalletCacheStore.getState().setWalletsAndAccounts([], []);
  const setWalletTokens = jest.spyOn(useWalletCacheStore.getState(), 'setWalletTokens');
  const refresh = startRefresher();
  // Asked for before the wallets are there, so it has to wait for the load in the next line.
  const first = refresh('auto');
  await loadWalletCache();
  await Promise.all([first, refresh('auto')]);
  await refresh('auto');
  // Three requests, yet the holdings went into the cache as a whole just once; reading them again
  // could overwrite newer balances.
  expect(setWalletTokens).toHaveBeenCalledTimes(1);
  expect(shownBalance('a')).toBe('1.5');
  setWalletTokens.mockRestore();
});

test('without an account only the rows are read', async () => {
  clearSelectedWallet();
  // Nothing to ask a server for counts as success, not as failure.
  expect(await startRefresher()('auto')).toBe(true);
  expect(useWalletCacheStore.getState().tokens).toHaveLength(1);
  expect(httpRequests).toEqual([]);
});
