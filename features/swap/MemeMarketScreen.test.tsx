/*
 * Renders the meme market screen inside its routes while a fake request function stands in for the
 * service. The fake logs each call in `requests`, as the last path segment plus its query, and
 * answers from one fixed token. Tests therefore check what was asked, in order, as well as what is
 * on screen. `enabled` is read when capabilities are answered, so a test can close or reopen the
 * market midway; both variables are reset before each test.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { Network } from '@/config/network';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { MemeMarketScreen } from './MemeMarketScreen';

jest.mock('@/api/wallet-core/authorizedRequest', () => ({
  authorizedRequest: jest.fn(),
  ensureWalletCoreSessionScope: async () => undefined,
}));
jest.mock('@/api/log/captureError');

const WBNB = BSC_CORE_MARKET.wbnb.toLowerCase();
const CAT = `0x${'ab'.repeat(20)}`;
const MINT = 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v';

let requests: string[];
let enabled: boolean;

beforeAll(initI18n);
beforeEach(() => {
  requests = [];
  enabled = true;
  jest.mocked(authorizedRequest).mockImplementation(async (path) => {
    // The base only lets a relative path be parsed; it never reaches the log. A path ending in
    // `/rank?chain=bnb` is logged as `rank?chain=bnb`.
    const url = new URL(path, 'https://market.example');
    const operation = url.pathname.split('/').pop() ?? '';
    requests.push(operation + url.search);
    return answer(operation, url.searchParams);
  });
});

function answer(operation: string, query: URLSearchParams): unknown {
  if (operation === 'capabilities') {
    return { provider: 'bitget-wallet-x', enabled, liveTrades: false };
  }
  const chain = query.get('chain');
  const listed = chain === 'sol' ? MINT : CAT;
  // Echoes the contract asked for, so a lookup gets its own address back; a list, which names
  // none, gets the sample contract of its chain.
  const token = { ...TOKEN, chain, contract: query.get('contract') ?? listed };
  if (operation === 'token') return token;
  // Other operations, such as candles, get an empty list, so the detail page renders without chart
  // data.
  return operation === 'rank' ? [token] : [];
}
const TOKEN = {
  symbol: 'CAT',
  name: 'A cat',
  price: 2,
  change_24h: 0,
  turnover_24h: null,
  market_cap: 1e6,
  liquidity: null,
};

async function open(query: string) {
  const app = renderRoutes(
    { 'swap/meme': MemeMarketScreen, 'swap/token': () => null },
    `/swap/meme${query}`,
  );
  await settle();
  return app;
}
/**
 * Advancing by zero flushes pending promises and due timers inside `act`, so state updates are
 * applied before the next assertion.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(0));

test('a list leads to a token, and the token to the page that buys it', async () => {
  const app = await open('?chain=other');
  // An unknown chain falls back to bnb.
  expect(requests).toEqual(['capabilities', 'rank?chain=bnb&rank=hotpicks']);
  fireEvent.press(screen.getByText('CAT'));
  await settle();
  // Checks for one entry rather than the whole log, as opening a token may ask for more than its
  // candles.
  expect(requests).toContain(`candles?chain=bnb&contract=${CAT}&period=1h`);
  fireEvent.press(screen.getByText(t('meme.buy')));
  await settle();
  expect(app.getPathnameWithParams()).toBe(`/swap/token?network=BSC&tokenAddress=${CAT}&side=buy`);
  expect(getWalletSessionSnapshot().selectedNetwork).toBe(Network.BSC);
});

test('only a whole contract of the chosen chain can be looked up', async () => {
  await open('');
  const lookup = () => screen.getByLabelText(t('meme.lookup'));
  const type = (text: string) => fireEvent.changeText(screen.getByTestId('meme-address'), text);
  // Spaces around a pasted address must not disable the lookup.
  type(` ${CAT} `);
  expect(lookup()).toBeEnabled();
  type(MINT);
  expect(lookup()).toBeDisabled();
  fireEvent.press(screen.getByTestId('choice-sol'));
  await settle();
  // Switching the chain empties the field, so an address typed for one chain is not carried over
  // to the other.
  expect(screen.getByTestId('meme-address')).toHaveDisplayValue('');
  type(MINT);
  fireEvent.press(lookup());
  await settle();
  expect(requests).toContain(`token?chain=sol&contract=${MINT}`);
  // A Solana token can be viewed, but no trade bar is offered for it.
  expect(screen.queryByText(t('meme.buy'))).toBeNull();
});

test("the network's coin is shown by its wrapped token, which isn't for sale then", async () => {
  await open(`?chain=bnb&contract=${WBNB}&reference=native`);
  expect(screen.getByText('BNB')).toBeOnTheScreen();
  // The symbol is CAT because the fake gives its fixed token for any contract, the wrapped coin's
  // included.
  expect(screen.getByText(t('meme.wrappedReference', { symbol: 'CAT' }))).toBeOnTheScreen();
  expect(screen.queryByText(t('meme.marketCap'))).toBeNull();
  expect(screen.queryByText(t('meme.buy'))).toBeNull();
});

test('a contract of another chain is asked about nowhere', async () => {
  await open(`?chain=sol&contract=${CAT}`);
  expect(screen.getByText(t('meme.unavailable'))).toBeOnTheScreen();
  // The exact match matters: neither a token nor a candle request may follow for a contract that
  // does not fit the chain.
  expect(requests).toEqual(['capabilities']);
});

test('a closed market can be asked again', async () => {
  enabled = false;
  await open('');
  expect(requests).toEqual(['capabilities']);
  enabled = true;
  fireEvent.press(screen.getByText(t('common.retry')));
  await settle();
  expect(screen.getByText('CAT')).toBeOnTheScreen();
});
