/*
 * Runs the endpoint functions against a scripted backend and checks both directions: the paths,
 * headers and bodies that leave, and what good, partial or refused answers become. `beforeEach`
 * puts a new backend in place, `backend.on` scripts the answer of one path, and `takePaths` hands
 * over the paths asked for since it was last called, with `/wallet-app/v1` cut off.
 */
import { setAppInfo } from '@/platform/app-info/appInfo.node';
import { getAppConfig } from './appEndpoints';
import { listClientMessages, markClientMessageRead } from './clientMessages';
import { submitClientEvents } from './clientReports';
import { getMarketQuoteBySymbol } from './marketQuotes';
import { type Call, refusal, startBackend, success } from './testing/backend';
import { listWalletTransactions, listWalletTransfers } from './walletHistory';
import { listWallets } from './walletRegistry';

let backend: ReturnType<typeof startBackend>;
beforeEach(() => {
  backend = startBackend();
});

// The empty path list shows that the call fails before anything is sent, even with no events to
// report.
test('events wait for a session to belong to', async () => {
  await expect(submitClientEvents({ events: [] })).rejects.toThrow('Event session is unavailable');
  expect(backend.takePaths()).toEqual([]);
});

// `' mpol '` is trimmed and upper-cased to `MPOL`, which has an entry among the coin ids, so the
// id is sent; `WIF` has none and goes out as a symbol.
test.each([
  [' mpol ', { coinId: 'polygon-ecosystem-token' }],
  ['wif', { symbol: 'WIF' }],
])('a quote for %j asks for %j', async (symbol, asset) => {
  let asked: Call | undefined;
  backend.on('/app/market/quotes', (call) => {
    asked = call;
    return success({ items: [{ success: true, data: { usdPrice: '0.5' } }] });
  });
  expect(await getMarketQuoteBySymbol(symbol)).toEqual({ usdPrice: '0.5' });
  // Had the handler not been called, parsing the empty text would throw, so the test can't pass
  // without a request.
  expect(JSON.parse(asked?.body ?? '')).toEqual({ assets: [asset] });
});

test('a missing quote is an error', async () => {
  // With neither `data` nor `error` in the item, the code falls back to -1 and the message is
  // built from the upper-cased symbol.
  backend.on('/app/market/quotes', () => success({ items: [{ success: false }] }));
  await expect(getMarketQuoteBySymbol('wif')).rejects.toMatchObject({
    code: -1,
    message: 'Market quote unavailable for WIF',
  });
});

test('the configuration call names the native version only when all of it is known', async () => {
  const seen: (string | null)[][] = [];
  backend.on('/app/config', ({ headers }) => {
    seen.push(['accept-language', 'x-app-version'].map((name) => headers.get(name)));
    return success();
  });
  await getAppConfig();
  // The version name is still known here, yet its header has to go too: the platform, version and
  // build headers are set together or not at all.
  setAppInfo({ versionCode: null });
  await getAppConfig();
  expect(seen).toEqual([
    ['zh-Hans', '2.6.0'],
    ['zh-Hans', null],
  ]);
});

const MESSAGES = '/wallet-app/v1/messages?limit=50';
const message = { code: 'a', title: 'A', content: 'Text' };

test('messages asked for twice at once are fetched once', async () => {
  // The second item has a number for its code and is dropped without spoiling the list.
  backend.on(MESSAGES, () => success({ items: [message, { code: 1 }], unreadCount: 1 }));
  const [first, second] = await Promise.all([listClientMessages('en'), listClientMessages('en')]);
  // `toBe` asks for the very same object: both callers share one result, so neither may change it.
  expect(first).toBe(second);
  expect(first.items.map(({ code }) => code)).toEqual(['a']);
  expect(backend.takePaths().filter((path) => path.startsWith('/messages'))).toHaveLength(1);
});

test('announcements stand in for messages that can not be had', async () => {
  backend.on(MESSAGES, () => refusal(40001));
  backend.on('/app/announcements', () => success({ list: [message] }));
  // An announcement counts as read and adds nothing to the unread count, since there is no message
  // behind it to mark.
  expect(await listClientMessages('en')).toMatchObject({
    items: [{ ...message, read: true, openType: 'in_app' }],
    unreadCount: 0,
  });
});

test('paths and queries hold what they are given and no more', async () => {
  // Clears the list. No sign-in paths are expected below, so a session that these calls need must
  // exist by now.
  backend.takePaths();
  // The slash becomes `%2F`; left as it is, it would split the id into two path segments.
  await markClientMessageRead('a/b');
  await listWalletTransactions('7', { chainId: '56' });
  // The contract address is trimmed but keeps its case, and it wins over `assetId`, which does not
  // reach the query.
  await listWalletTransfers('7', {
    chainId: '56',
    contractAddress: ' 0xA ',
    assetId: 'x',
    limit: 5,
  });
  expect(backend.takePaths()).toEqual([
    '/messages/a%2Fb/read',
    '/wallets/7/transactions?chainId=56',
    '/wallets/7/transfers?chainId=56&limit=5&contractAddress=0xA',
  ]);
  // A blank address counts as none, and without an `assetId` nothing is left to select transfers
  // by.
  const nameless = listWalletTransfers('7', { chainId: '56', contractAddress: ' ' });
  await expect(nameless).rejects.toThrow('listWalletTransfers requires contractAddress or assetId');
});

test('the registry lists what it can read, whatever stands beside it', async () => {
  const address = { id: '11', namespace: 'evm', address: '0xab', ownershipVerifiedAt: null };
  const wallet = { id: '7', status: 'active', source: 'linked', isDefault: true };
  // Unreadable entries are dropped at both levels: two of the three wallets go, and the good one
  // stays but loses its address without an id.
  backend.on('/wallet-app/v1/wallets', () =>
    success({ list: [{ id: 8 }, null, { ...wallet, addresses: [address, { address: '0xcd' }] }] }),
  );
  expect(await listWallets()).toEqual([{ ...wallet, addresses: [address] }]);

  // Replaces the answer scripted above. A missing list is an error, not an empty registry, so a
  // broken answer can't pass for a user without wallets.
  backend.on('/wallet-app/v1/wallets', () => success({}));
  await expect(listWallets()).rejects.toThrow('WALLET_REGISTRY_INVALID_RESPONSE');
});
