import { advanceClock } from '@/platform/clock/clock.node';
import type { BitgetSwapReview } from '../execution/bitgetSwapReview';
import type { SwapQuote, SwapQuoteRequest } from '../service/swapRecords';
import { createInstruction } from '../testing/swapBench';
import type { QuoteSource } from './swapPreparation';
import { createSwapTrade, type SwapTrade, type SwapTradeInput } from './swapTrade';

const mockQuote = jest.fn<Promise<SwapQuote>, [SwapQuoteRequest]>();
jest.mock('../service/getSwapQuote', () => ({
  getSwapQuote: (request: SwapQuoteRequest) => mockQuote(request),
}));

const { srcToken, dstToken } = createInstruction('coin').quote;

function review(quote: SwapQuote, approvalRequired = false): BitgetSwapReview {
  const expiresAt = Date.parse(quote.expiresAt);
  return {
    quoteId: quote.id,
    terms: { amount: 1n, minimum: 1n, expiresAt, approvalRequired } as never,
  };
}

const prepareTrade = jest.fn(async (getQuote: QuoteSource) => {
  const quote = await getQuote(false);
  if (!quote) throw new Error('SWAP_QUOTE_EXPIRED');
  return review(quote);
});
const confirmTrade = jest.fn(async () => {});

let input: SwapTradeInput;
let trade: SwapTrade;
const shown = () => trade.store.getState();

beforeEach(() => {
  jest.clearAllMocks();
  mockQuote.mockImplementation(async () => createInstruction('coin', { lifeMs: 30_000 }).quote);
  input = {
    key: 'one',
    request: { chainId: 56, walletAddress: '', src: '', dst: '', amount: '1', slippageBps: 100 },
    srcToken,
    dstToken,
    isMinimumSupported: true,
    execution: { prepareTrade, confirmTrade, isInFront: () => true },
  };
  trade = createSwapTrade(input);
});

test('a quote serves a review while it has time, then a new one is asked for', async () => {
  await trade.requestQuote(false);
  advanceClock(17_500);
  await trade.openTrade();
  expect(mockQuote).toHaveBeenCalledTimes(1);
  advanceClock(1_500);
  await trade.openTrade();
  expect(mockQuote).toHaveBeenCalledTimes(2);
  expect(shown().review?.quoteId).toBe(shown().quote?.id);
});

test('whoever asks twice gets one quote, and another trade none of it', async () => {
  const quotes = [trade.requestQuote(false), trade.requestQuote(true)];
  trade.update({ ...input, key: 'two' });
  await Promise.all(quotes);
  expect(mockQuote).toHaveBeenCalledTimes(1);
  expect(shown()).toMatchObject({ key: 'two', quote: null, quoting: false, requestError: null });
});

test('a quote for a token that only looks the same is refused', async () => {
  const quote = createInstruction('coin').quote;
  mockQuote.mockResolvedValue({ ...quote, dstToken: { ...quote.dstToken, symbol: 'OTHER' } });
  expect(await trade.requestQuote(false)).toBeNull();
  expect(shown().requestError).toBe('invalidResponse');
});

test('a closed confirmation stays closed', async () => {
  const opened = trade.openTrade();
  trade.closeTrade();
  await opened;
  expect(shown()).toMatchObject({ review: null, preparingReview: false, requestError: null });
});

test.each([
  ['SWAP_FEE_CHANGED', false, { review: expect.anything(), requestError: null }],
  ['SWAP_TERMS_CHANGED', false, { review: expect.anything(), requestError: null }],
  ['SWAP_FEE_CHANGED', true, { review: null, requestError: 'feeChanged' }],
  ['SWAP_INVALID_RESPONSE', false, { review: null, requestError: 'confirmationRejected' }],
  ['WALLET_OWNERSHIP_AUTH_CANCELLED', false, { review: null, requestError: null }],
])('after %s (approval: %s) the user sees what to do', async (code, approvalRequired, expected) => {
  prepareTrade.mockImplementationOnce(async (getQuote) =>
    review((await getQuote(false)) as SwapQuote, approvalRequired),
  );
  await trade.openTrade();
  confirmTrade.mockRejectedValueOnce(new Error(code));
  await trade.confirmTrade();
  expect(shown()).toMatchObject(expected);
});

test('who leaves during a swap is not told that it failed', async () => {
  await trade.openTrade();
  trade.update({ ...input, execution: { ...input.execution, isInFront: () => false } });
  confirmTrade.mockRejectedValueOnce(new Error('SWAP_SCOPE_CHANGED'));
  await trade.confirmTrade();
  expect(shown().requestError).toBeNull();
});
