/*
 * Runs the service functions against a mocked `authorizedRequest`, so a test decides the reply and
 * can look at the request that would have gone out. Tables of cases lay a small change over a
 * valid reply or request, which ties the refusal to that change. Time moves only when a test
 * advances the fake timers, so expiry and retry waits can be checked to the millisecond. Where
 * input is refused, the tests also check that nothing was sent.
 */
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { clock } from '@/platform/clock/clock';
import { getSwapTokenByContract } from '../getSwapTokenByContract';
import {
  createTestQuote,
  TEST_COIN,
  TEST_ROUTER,
  TEST_TOKEN,
  TEST_WALLET,
} from '../testing/swapFixtures';
import { getBitgetSwapInstruction } from './getBitgetSwapInstruction';
import { getSwapCapabilities } from './getSwapCapabilities';
import { getSwapQuote } from './getSwapQuote';
import { getSwapTokens } from './getSwapTokens';
import type { SwapQuoteRequest } from './swapRecords';

// Without a factory, jest puts automatic mocks in place of the module's exports, and the service
// functions imported here call those.
jest.mock('@/api/wallet-core/authorizedRequest');
const request = jest.mocked(authorizedRequest);

beforeEach(() => {
  jest.useFakeTimers();
  // Drops replies as well as recorded calls, so a lasting `mockRejectedValue` from one test can't
  // answer in the next.
  request.mockReset();
});

/**
 * Far ahead of the clock, so the quote that uses it for both times fails for having no duration,
 * not for being over.
 */
const LATER = '2999-01-01T00:00:00Z';
/**
 * Reads the clock at each call, so it has to be called inside a test to count from that test's
 * present.
 */
const inSeconds = (seconds: number) => new Date(clock.now() + seconds * 1000).toISOString();

describe('capabilities', () => {
  const reply = {
    provider: 'bitget-wallet-x',
    mode: 'instruction',
    enabled: true,
    reasonCode: null,
    chainIds: [1, 56],
    quoteTtlSeconds: 30,
    platformFeeBps: 0,
  };

  test('chain lists may be missing; a flag counts only when it is true', async () => {
    // The text 'true' is not the boolean and reads as false. `extra` is missing from the result
    // because the record is built field by field.
    request.mockResolvedValue({ ...reply, executionMinAmountSupported: 'true', extra: 1 });
    expect(await getSwapCapabilities()).toEqual({
      ...reply,
      tokenLookupChainIds: [],
      transactionPreviewChainIds: [],
      executionChainIds: [],
      nativePreviewChainIds: [],
      executionMinAmountSupported: false,
    });
  });

  // Chain 56 is in `chainIds`, yet execution there is refused because the missing preview list
  // counts as empty. Chain 137 is not in `chainIds` at all. A `reasonCode` may be null but not
  // undefined.
  test.each<Record<string, unknown>>([
    { executionChainIds: [56] },
    { tokenLookupChainIds: [137] },
    { chainIds: [56, 56] },
    { platformFeeBps: 50 },
    { reasonCode: undefined },
    { provider: 'other' },
  ])('%j is refused', async (change) => {
    request.mockResolvedValue({ ...reply, ...change });
    await expect(getSwapCapabilities()).rejects.toThrow('SWAP_INVALID_RESPONSE');
  });
});

describe('tokens', () => {
  // The last entry tells whether the catalog is accepted. The repeated token has its address in
  // lower case the second time, so repeats must be found whatever the spelling.
  test.each([
    ['an empty name', [{ ...TEST_TOKEN, name: '' }, TEST_COIN], true],
    ['an empty symbol', [{ ...TEST_TOKEN, symbol: '' }], false],
    ['a coin of other decimals', [{ ...TEST_COIN, decimals: 20 }], false],
    ['a coin that says it is a token', [{ ...TEST_COIN, isNative: false }], false],
    ['a token that says it is the coin', [{ ...TEST_TOKEN, isNative: true }], false],
    ['a token of another chain', [{ ...TEST_TOKEN, chainId: 1 }], false],
    [
      'one token twice',
      [TEST_TOKEN, { ...TEST_TOKEN, address: TEST_TOKEN.address.toLowerCase() }],
      false,
    ],
  ])('a catalog with %s', async (_name, tokens, isAccepted) => {
    request.mockResolvedValue({ tokens });
    // Not awaited yet, because `rejects` needs the promise itself.
    const answer = getSwapTokens(56);
    if (isAccepted) expect(await answer).toEqual(tokens);
    else await expect(answer).rejects.toThrow('SWAP_INVALID_RESPONSE');
  });

  test('a contract is looked up in lower case; only the very token is an answer', async () => {
    request.mockResolvedValue(TEST_TOKEN);
    expect(await getSwapTokenByContract(56, TEST_TOKEN.address)).toEqual(TEST_TOKEN);
    const path = `/wallet-app/v1/swap/token?chainId=56&contract=0x${'ab'.repeat(20)}`;
    expect(request).toHaveBeenCalledWith(path, {});
    // The mock still answers with TEST_TOKEN, whose address is not the one asked for here.
    await expect(getSwapTokenByContract(56, TEST_ROUTER)).rejects.toThrow('SWAP_INVALID_RESPONSE');
    // Forgets the earlier lookups, so the last check counts only the call with the all-zero
    // contract, which must fail before a request is made.
    request.mockClear();
    await expect(getSwapTokenByContract(56, `0x${'0'.repeat(40)}`)).rejects.toThrow(
      'SWAP_INVALID_INPUT',
    );
    expect(request).not.toHaveBeenCalled();
  });
});

describe('quotes', () => {
  const asked: SwapQuoteRequest = {
    chainId: 56,
    walletAddress: TEST_WALLET,
    src: TEST_COIN.address,
    dst: TEST_TOKEN.address.toLowerCase(),
    amount: (10n ** 18n).toString(),
    slippageBps: 100,
  };

  // 2 ** 256 is one more than the largest uint256, and "01" is a second spelling of 1. The last
  // case writes the source address in capitals and restores its 0x prefix, so both sides are the
  // same token in different letters.
  test.each<Partial<SwapQuoteRequest>>([
    { amount: '0' },
    { amount: '01' },
    { amount: (2n ** 256n).toString() },
    { slippageBps: 0 },
    { slippageBps: 501 },
    { dst: asked.src.toUpperCase().replace('0X', '0x') },
  ])('%j is never sent', async (change) => {
    await expect(getSwapQuote({ ...asked, ...change })).rejects.toThrow('SWAP_INVALID_INPUT');
    expect(request).not.toHaveBeenCalled();
  });

  test('a quote passes whole, with fields that this version does not know', async () => {
    const quote = { ...createTestQuote({ platformFeeBps: 50 }), route: 'x' };
    request.mockResolvedValue(quote);
    // `toBe` checks identity: the reply object is passed through, `route` included, not copied.
    expect(await getSwapQuote(asked)).toBe(quote);
    // The exact minimum here is a fraction, so this quote passes only if the check rounds down.
    const small = createTestQuote({ dstAmount: '999', slippageBps: 1, minDstAmount: '998' });
    request.mockResolvedValue(small);
    expect(await getSwapQuote({ ...asked, slippageBps: 1 })).toBe(small);
  });

  // The minimums 989 and 991 lie one unit either side of 990, which is 1000 less 100 basis points.
  // For another tolerance the minimum moves along, 1000 less 200 basis points being 980, so what
  // refuses that quote is the mismatch with the request. A fee of 30 is neither of the two
  // accepted values, 0 and 50.
  test.each<[string, Record<string, unknown>]>([
    ['a looser minimum', { minDstAmount: '989' }],
    ['a tighter minimum', { minDstAmount: '991' }],
    ['another amount', { amount: '1' }],
    ['another wallet', { walletAddress: TEST_ROUTER }],
    ['another token', { dstToken: { ...TEST_TOKEN, address: TEST_ROUTER } }],
    ['a coin of other decimals', { srcToken: { ...TEST_COIN, decimals: 20 } }],
    ['another tolerance', { slippageBps: 200, minDstAmount: '980' }],
    ['no life', { quotedAt: LATER, expiresAt: LATER }],
    ['no gas field', { gasEstimate: undefined }],
    ['a fee of its own', { platformFeeBps: 30 }],
  ])('a quote with %s is refused', async (_name, change) => {
    request.mockResolvedValue({ ...createTestQuote(), ...change });
    await expect(getSwapQuote(asked)).rejects.toThrow('SWAP_INVALID_RESPONSE');
  });

  test('a quote that ran out on its way is no quote', async () => {
    // The quote has a valid life of nine seconds that ends at this very moment, so it passes the
    // shape check and fails on expiry alone.
    request.mockResolvedValue(
      createTestQuote({ quotedAt: inSeconds(-9), expiresAt: inSeconds(0) }),
    );
    await expect(getSwapQuote(asked)).rejects.toThrow('SWAP_QUOTE_EXPIRED');
  });

  describe('a failure that may pass', () => {
    const unreachable = new TypeError('Network request failed');

    // The number is the expected wait in milliseconds. The gateway's message is not one that the
    // retry knows, so that case rests on the error's code.
    test.each<[string, Error, number]>([
      ['a rate limit', new WalletCoreApiError(429, 'SWAP_RATE_LIMITED'), 1200],
      ['a busy provider', new WalletCoreApiError(500, 'SWAP_UPSTREAM_UNAVAILABLE'), 650],
      ['a gateway', new WalletCoreApiError(503, 'HTTP 503'), 650],
      ['a lost connection', unreachable, 650],
    ])('%s is tried once more', async (_name, failure, wait) => {
      const quote = createTestQuote();
      request.mockRejectedValueOnce(failure).mockResolvedValueOnce(quote);
      const answer = getSwapQuote(asked);
      // One millisecond short of the wait there has been one request; the next millisecond brings
      // the second.
      await jest.advanceTimersByTimeAsync(wait - 1);
      expect(request).toHaveBeenCalledTimes(1);
      await jest.advanceTimersByTimeAsync(1);
      expect(await answer).toBe(quote);
    });

    test('it is not tried a third time, nor after an abort, nor when it took long', async () => {
      // The `catch` is attached before the timers run, so the rejection is never left unhandled.
      // `splice(0)` counts the calls and empties the list at once, so the next run counts from
      // zero.
      const settle = async (answer: Promise<unknown>) => {
        const outcome = answer.catch((error: unknown) => error);
        await jest.advanceTimersByTimeAsync(10_000);
        expect(await outcome).toBe(unreachable);
        return request.mock.calls.splice(0).length;
      };
      request.mockRejectedValue(unreachable);
      expect(await settle(getSwapQuote(asked))).toBe(2);

      const abort = new AbortController();
      const aborted = settle(getSwapQuote(asked, { signal: abort.signal }));
      // The first request has already gone out, since async functions run synchronously up to
      // their first await, but its failure hasn't been handled yet. The abort is therefore seen
      // when the retry is decided.
      abort.abort();
      expect(await aborted).toBe(1);

      // Failing after 6001 ms is one past the deadline of 6000, so the error comes back without a
      // second try.
      request.mockImplementation(
        () => new Promise((_resolve, reject) => setTimeout(() => reject(unreachable), 6001)),
      );
      expect(await settle(getSwapQuote(asked))).toBe(1);
    });

    test('a server error is none', async () => {
      // The busy provider above has status 500 too and is retried for its message; this error has
      // neither a known message nor a transient status.
      request.mockRejectedValue(new WalletCoreApiError(500, 'HTTP 500'));
      await expect(getSwapQuote(asked)).rejects.toThrow('HTTP 500');
      expect(request).toHaveBeenCalledTimes(1);
    });
  });
});

describe('instructions', () => {
  // A function and not a constant: the body of `describe` runs before `beforeEach`, and
  // `expiresAt` has to be read from the clock within the test.
  const instruction = () => ({
    quoteId: 'q1',
    chainId: 56,
    router: TEST_ROUTER,
    minAmount: '995',
    outAmount: '1000',
    expiresAt: inSeconds(30),
    providerFee: { feeSymbol: 'TKN', feeRate: '0', feeDueAmount: '0' },
    value: (10n ** 18n).toString(),
    data: '0x1234',
  });

  test('the transaction goes from the quoted wallet to the router', async () => {
    request.mockResolvedValue(instruction());
    const quote = createTestQuote();
    const { transaction, preview } = await getBitgetSwapInstruction(quote, {}, '995');
    // The third argument has to reach the service as `minDstAmount` in the body.
    expect(request.mock.calls[0]?.[1]).toEqual({
      method: 'POST',
      body: { quoteId: 'q1', minDstAmount: '995' },
      privateBody: true,
    });
    expect(transaction).toEqual({
      chainId: 56,
      from: TEST_WALLET,
      to: TEST_ROUTER,
      value: (10n ** 18n).toString(),
      data: '0x1234',
    });
    expect(preview).not.toHaveProperty('data');
  });

  const feeOf = (feeRate: string, feeDueAmount: string) => ({
    platformFeeBps: 50,
    providerFee: { feeSymbol: 'TKN', feeRate, feeDueAmount },
  });

  // The number is the quote's platform fee in basis points; the last entry is the expected error,
  // or null for success. 50 basis points are a rate of 0.005, so "0.0050" passes despite its extra
  // zero, while "0.00500001" is too high by a hair. With the right rate, an amount due of "0.000"
  // is still refused.
  test.each<[string, Record<string, unknown>, number, string | null]>([
    ['less than quoted', { minAmount: '989' }, 0, 'SWAP_INVALID_RESPONSE'],
    ['an output below its minimum', { outAmount: '994' }, 0, 'SWAP_INVALID_RESPONSE'],
    ['another quote', { quoteId: 'q2' }, 0, 'SWAP_INVALID_RESPONSE'],
    ['a longer life', { expiresAt: inSeconds(3600) }, 0, 'SWAP_INVALID_RESPONSE'],
    ['a second transaction', { transaction: {} }, 0, 'SWAP_INVALID_RESPONSE'],
    ['a value that is no amount', { value: '0x1' }, 0, 'SWAP_INVALID_RESPONSE'],
    ['an end that has passed', { expiresAt: inSeconds(-1) }, 0, 'SWAP_QUOTE_EXPIRED'],
    ['no word of the fee', {}, 50, 'SWAP_INVALID_RESPONSE'],
    ['the quoted fee', feeOf('0.0050', '0.12'), 50, null],
    ['a higher fee', feeOf('0.00500001', '0.12'), 50, 'SWAP_INVALID_RESPONSE'],
    ['a fee of nothing', feeOf('0.005', '0.000'), 50, 'SWAP_INVALID_RESPONSE'],
  ])('with %s', async (_name, change, platformFeeBps, failure) => {
    request.mockResolvedValue({ ...instruction(), ...change });
    const answer = getBitgetSwapInstruction(createTestQuote({ platformFeeBps }));
    if (failure) await expect(answer).rejects.toThrow(failure);
    else expect((await answer).preview.minAmount).toBe('995');
  });

  test('the least amount asked for must be met', async () => {
    // The reply promises at least 995, one unit short of the 996 asked for, and that is the error
    // reported although `value` is missing as well.
    request.mockResolvedValue({ ...instruction(), value: undefined });
    const quote = createTestQuote();
    await expect(getBitgetSwapInstruction(quote, {}, '996')).rejects.toThrow('SWAP_TERMS_CHANGED');
    request.mockClear();
    await expect(getBitgetSwapInstruction(quote, {}, '0')).rejects.toThrow('SWAP_INVALID_INPUT');
    expect(request).not.toHaveBeenCalled();
  });
});
