/*
 * Checks how long stored history pages may be used and what an invalidation does to the caches,
 * the loads under way, the detail index and the subscribers. Time is a variable that the tests
 * move by hand, so limits are met to the millisecond. The caches are module state shared by the
 * tests, which is why they are emptied before each one.
 */
import { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { accountRow } from '@/wallet/session/testing/rows';
import {
  getCachedGlobalTxList,
  getCachedGlobalTxListIfFresh,
  getGlobalTxListInflight,
  setCachedGlobalTxList,
  setGlobalTxListInflight,
} from './globalTxListCache';
import { getCachedTokenTxPage, setCachedTokenTxPage } from './tokenTxListCache';
import { indexTxForDetailNavigation, lookupTxForDetail } from './txDetailIndex';
import {
  getTxListRevision,
  invalidateTxListCaches,
  subscribeTxListInvalidation,
} from './txListInvalidation';
import type { TxRecord } from './txRecord';

/**
 * Not reset between tests: the mocked clock reads it at each call, and the tests count from
 * wherever it stands.
 */
let now = 1e12;
beforeEach(() => {
  jest.spyOn(clock, 'now').mockImplementation(() => now);
  invalidateTxListCaches({ discardSnapshots: true });
});

const account = accountRow('w', 'Aa');
const page = { items: [], hasMore: false, page: 1 };
const usdt = {
  isNative: false,
  contractAddress: '0x55',
  localTokenId: 't',
  tokenSymbol: 'USDT',
  tokenDecimals: 18,
};

test('a page spares requests for 45 seconds and fills the list for a day', () => {
  setCachedGlobalTxList(account, Network.BSC, page);
  now += 44_999;
  expect(getCachedGlobalTxListIfFresh(account, Network.BSC)).toMatchObject(page);
  now += 1;
  expect(getCachedGlobalTxListIfFresh(account, Network.BSC)).toBeNull();
  // The page is 45,000 ms old here, so this makes it 86,399,999 ms: the last millisecond of its
  // day.
  now += 86_400_000 - 45_001;
  expect(getCachedGlobalTxList(account, Network.BSC)).toMatchObject(page);
  now += 1;
  expect(getCachedGlobalTxList(account, Network.BSC)).toBeNull();
});

// The page's age becomes -3,600,000 ms, which a plain "less than 45 seconds" would accept until
// the clock had caught up; its absolute value is too large.
test('a clock that was an hour fast and is put right makes no page fresh for an hour', () => {
  setCachedGlobalTxList(account, Network.BSC, page);
  now -= 3_600_000;
  expect(getCachedGlobalTxListIfFresh(account, Network.BSC)).toBeNull();
});

test('an incomplete page is never taken for fresh, and a long one is cut', () => {
  const items = Array.from({ length: 600 }, (_, index) => ({ id: `${index}` }) as TxRecord);
  setCachedGlobalTxList(account, Network.BSC, { ...page, items, warning: new Error('PARTIAL') });
  // The page is 0 ms old, so it is the warning alone that rules it out.
  expect(getCachedGlobalTxListIfFresh(account, Network.BSC)).toBeNull();
  expect(getCachedGlobalTxList(account, Network.BSC)?.items).toHaveLength(500);
});

// The store holds 64 keys, so the 65th list pushes out account '0'. Reading a list does not renew
// its place: the order of storing decides.
test('of 65 lists, the one that was stored first goes', () => {
  const accounts = Array.from({ length: 65 }, (_, index) => accountRow('w', `${index}`));
  for (const each of accounts) setCachedGlobalTxList(each, Network.BSC, page);
  const kept = accounts.filter((each) => getCachedGlobalTxList(each, Network.BSC));
  expect(kept).toEqual(accounts.slice(1));
});

test('after a change nothing old passes for current', async () => {
  const load = Promise.resolve({ ...page, fetchedAt: now });
  setCachedGlobalTxList(account, Network.BSC, page);
  // The token cache stores the snapshot as it is given, so the time has to be supplied here.
  setCachedTokenTxPage(account, Network.BSC, usdt, { ...page, fetchedAt: now });
  setGlobalTxListInflight(account, Network.BSC, load);
  indexTxForDetailNavigation({ id: '1' } as TxRecord);
  const heard = jest.fn();
  const unsubscribe = subscribeTxListInvalidation(heard);
  // Other tests raise the shared revision as well, so the expected numbers are relative to this
  // one.
  const revision = getTxListRevision();

  invalidateTxListCaches();
  expect(getCachedGlobalTxListIfFresh(account, Network.BSC)).toBeNull();
  expect(getCachedGlobalTxList(account, Network.BSC)).toMatchObject({ invalidated: true });
  // A load that began before the change must not be handed to whoever asks after it.
  expect(getGlobalTxListInflight(account, Network.BSC)).toBeUndefined();
  expect(lookupTxForDetail('1')).toBeNull();

  invalidateTxListCaches({ discardSnapshots: true });
  expect(getCachedGlobalTxList(account, Network.BSC)).toBeNull();
  expect(getCachedTokenTxPage(account, Network.BSC, usdt)).toBeNull();

  unsubscribe();
  invalidateTxListCaches();
  // The third invalidation is missing because it came after the subscription had ended.
  expect(heard.mock.calls).toEqual([
    [revision + 1, undefined],
    [revision + 2, { discardSnapshots: true }],
  ]);
});

test('a load that ends does not hide a newer one', async () => {
  const snapshot = { ...page, fetchedAt: now };
  const older = Promise.resolve(snapshot);
  const newer = new Promise<typeof snapshot>(() => undefined);
  setGlobalTxListInflight(account, Network.BSC, older);
  setGlobalTxListInflight(account, Network.BSC, newer);
  await older;
  // Gives clean-up that follows the older load a turn to run before the newer one, which never
  // settles, is looked up.
  await Promise.resolve();
  expect(getGlobalTxListInflight(account, Network.BSC)).toBe(newer);
});
