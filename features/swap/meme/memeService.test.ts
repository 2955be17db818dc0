/*
 * Feeds canned replies to the readers of the meme service and checks which are taken and which are
 * refused. The network call is a mock, while the service's own checks run for real. `judge` sets
 * one reply, runs one reader and turns the outcome into a value, so that tables can put replies
 * beside refusals. Many cases start from a fixture that passes and change one thing about it,
 * which ties the refusal to that change.
 */
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { parseMemeAsset } from '../rules/memeAsset';
import { isMemeAmount } from './memeAmount';
import {
  getMemeCandles,
  getMemeCapabilities,
  getMemeEstimate,
  getMemeRank,
  getMemeToken,
  getMemeTrades,
} from './memeService';

// Jest lifts this call above the imports, so the service already gets the mock when it loads.
jest.mock('@/api/wallet-core/authorizedRequest');
const request = jest.mocked(authorizedRequest);

/**
 * 40 hex digits in lower case, the form in which `parseMemeAsset` hands a contract back.
 */
const CONTRACT = `0x${'ab'.repeat(20)}`;
const ASSET = { chain: 'bnb', contract: CONTRACT } as const;
/**
 * Besides being an asset to ask for, it is spread over a token or trade to move that to another
 * chain, contract included.
 */
const SOL_ASSET = {
  chain: 'sol',
  contract: 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v',
} as const;
/**
 * As bare as an accepted token gets here: no name, and no figures but the price.
 */
const TOKEN = {
  ...ASSET,
  symbol: 'CAT',
  name: '',
  price: 0.5,
  change_24h: null,
  turnover_24h: null,
  market_cap: null,
  liquidity: null,
};
/**
 * Low 1, open 2, close 3, high 4: in order, so that changing a single price can break a single
 * rule.
 */
const CANDLE = { ts: 60, open: 2, high: 4, low: 1, close: 3 };
const REFUSED = 'SWAP_INVALID_RESPONSE';
const LATER = '2999-01-01T00:00:00Z';

/** The answer's refusal, or null where it was taken. */
async function judge(reply: unknown, read: () => Promise<unknown>): Promise<string | null> {
  // The reset also forgets earlier calls, so a test that looks at `request` after `judge` sees the
  // calls of this read alone.
  request.mockReset().mockResolvedValue(reply);
  // An error of another kind would show up with its own message and so fail the comparison with
  // `REFUSED`.
  return read().then(
    () => null,
    (error: Error) => error.message,
  );
}

test('nothing is offered while the market is off', async () => {
  // `liveTrades` is true here but must come out false, and the absent `extendedCandles` must come
  // out false rather than be refused.
  const reply = { provider: 'bitget-wallet-x', enabled: false, liveTrades: true };
  request.mockResolvedValue(reply);
  expect(await getMemeCapabilities()).toEqual({
    enabled: false,
    liveTrades: false,
    extendedCandles: false,
  });
  expect(await judge({ ...reply, provider: 'x' }, getMemeCapabilities)).toBe(REFUSED);
});

// The limit is 30, so 31 is the first length over it. The token of the other chain takes its chain
// and contract together from `SOL_ASSET`, leaving the mismatch with the asked "bnb" as the point
// of the case.
test.each<[string, unknown, string | null]>([
  ['a bare list', [TOKEN], null],
  ['a list in a record', { list: [TOKEN] }, null],
  ['31 tokens', Array.from({ length: 31 }, () => TOKEN), REFUSED],
  ['a token of the other chain', [{ ...TOKEN, ...SOL_ASSET }], REFUSED],
  ['a price that is a text', [{ ...TOKEN, price: '1' }], REFUSED],
])('a rank of %s', async (_name, reply, refusal) => {
  expect(await judge(reply, () => getMemeRank('bnb', 'hotpicks'))).toBe(refusal);
});

test('a token comes back under the contract that was asked for', async () => {
  expect(await judge(TOKEN, () => getMemeToken(ASSET))).toBeNull();
  // Upper case turns the prefix into "0X" as well, hence the replacement. The parser takes this
  // spelling for the same asset, yet the reader refuses it: a reply must repeat the contract as it
  // was asked for.
  const shouted = { ...TOKEN, contract: CONTRACT.toUpperCase().replace('0X', '0x') };
  expect(parseMemeAsset(shouted.chain, shouted.contract)).toEqual(ASSET);
  expect(await judge(shouted, () => getMemeToken(ASSET))).toBe(REFUSED);
});

/**
 * Times run 1, 2, 3 and so on, so a long series keeps the rule of rising times and can fail by its
 * length alone.
 */
const series = (length: number) => Array.from({ length }, (_, i) => ({ ...CANDLE, ts: i + 1 }));

// The lengths sit on both sides of the two limits, 48 and 240. The high of 2.5 still lies above
// the open of 2 and fails against the close of 3.
test.each<[string, unknown[], boolean, string | null]>([
  ['48 candles', series(48), false, null],
  ['49 candles', series(49), false, REFUSED],
  ['240 extended candles', series(240), true, null],
  ['241 extended candles', series(241), true, REFUSED],
  ['one time twice', [CANDLE, CANDLE], false, REFUSED],
  ['a price of nothing', [{ ...CANDLE, low: 0 }], false, REFUSED],
  ['a high below the close', [{ ...CANDLE, high: 2.5 }], false, REFUSED],
  ['a time in milliseconds', [{ ...CANDLE, ts: 253402300800 }], false, REFUSED],
  ['no turnover', [{ ...CANDLE, turnover: null }], false, null],
  ['a turnover below nothing', [{ ...CANDLE, turnover: -1 }], false, REFUSED],
])('a series with %s', async (_name, reply, isExtended, refusal) => {
  expect(await judge(reply, () => getMemeCandles(ASSET, '1h', {}, isExtended))).toBe(refusal);
  // A plain series leaves the parameter out instead of sending a zero. The path can be checked for
  // refused replies too, because the request goes out before the reply is judged.
  const query = `chain=bnb&contract=${CONTRACT}&period=1h${isExtended ? '&extended=1' : ''}`;
  expect(request.mock.calls[0]?.[0]).toBe(`/wallet-app/v1/swap/meme/candles?${query}`);
});

test('an estimate answers the very question, for some time', async () => {
  const reply = { ...ASSET, side: 'buy', input: '0.5', output: '10', expiresAt: LATER };
  const estimate = () => getMemeEstimate(ASSET, 'buy', '0.5');
  expect(await judge(reply, estimate)).toBeNull();
  // The same number in another spelling: the amounts are compared as texts.
  expect(await judge({ ...reply, input: '0.50' }, estimate)).toBe(REFUSED);
  expect(await judge({ ...reply, expiresAt: '2020-01-01' }, estimate)).toBe(REFUSED);
  expect(await judge(reply, () => getMemeEstimate(ASSET, 'buy', '1e3'))).toBe(
    'SWAP_AMOUNT_INVALID',
  );
  // `judge` has just reset the mock, so this shows that a malformed amount stops before anything
  // is sent.
  expect(request).not.toHaveBeenCalled();
});

test('amounts are positive decimals of limited length', () => {
  // Up to 18 digits pass on either side of the point; the refused list has 19 on each.
  const accepted = ['0.5', '9'.repeat(18), `0.${'1'.repeat(18)}`];
  const refused = [
    '0',
    '0.000',
    '.5',
    '1.',
    '05',
    ' 1',
    '1e3',
    '9'.repeat(19),
    `0.${'1'.repeat(19)}`,
    1,
  ];
  // Comparing whole lists makes a failure name the entries that were judged wrongly.
  expect(accepted.filter(isMemeAmount)).toEqual(accepted);
  expect(refused.filter(isMemeAmount)).toEqual([]);
});

describe('trades', () => {
  // The hash mixes upper and lower case, and the first case below shows that this is accepted.
  const trade = {
    ...ASSET,
    side: 'sell',
    amount: '1',
    price: '2',
    txHash: `0x${'aB'.repeat(32)}`,
    index: 0,
    timestamp: 1,
  };
  // `changes` replaces fields of the sample, `asset` fields of its one trade. The window starts
  // and ends at the same moment, which is allowed.
  const sample = (changes: object = {}, asset: object = {}) => ({
    from: '2026-01-01T00:00:00Z',
    to: '2026-01-01T00:00:00Z',
    trades: [{ ...trade, ...asset }],
    ...changes,
  });

  test.each<[string, unknown, string | null]>([
    ['one trade', sample(), null],
    ['a window that ends before it starts', sample({ to: '2025-01-01' }), REFUSED],
    ['21 trades', sample({ trades: Array.from({ length: 21 }, () => trade) }), REFUSED],
    ['a trade before the first', sample({}, { index: -1 }), REFUSED],
    ['a trade of another token', sample({}, SOL_ASSET), REFUSED],
  ])('a sample with %s', async (_name, reply, refusal) => {
    expect(await judge(reply, () => getMemeTrades(ASSET))).toBe(refusal);
  });

  test('each chain has its own form of hash', async () => {
    const read = () => getMemeTrades(SOL_ASSET);
    // The very hash that passes on "bnb" is refused once the trade is on "sol".
    expect(await judge(sample({}, SOL_ASSET), read)).toBe(REFUSED);
    expect(await judge(sample({}, { ...SOL_ASSET, txHash: '5'.repeat(88) }), read)).toBeNull();
  });
});
