/*
 * Serves the meme token market as a table from method and path to handler. Handlers find the token
 * by chain and contract, then take its figures from describeMemeToken, its candles from
 * drawCandles or its worth from convert. Nothing is stored: trades, candles and estimates are
 * worked out per request from the clock in the conditions.
 */
import { formatUnits, keccak256, parseUnits, stringToHex } from 'viem';
import type { Conditions } from '../conditions';
import { isRecord, parseJson, type StandinRequest } from '../http';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal, invalidRequest } from '../wallet-core/envelope';
import { convert } from './catalog';
import { drawCandles } from './memeCandles';
import { describeMemeToken, findMemeToken, listMemeTokens, type MemeToken } from './memeTokens';

const CANDLES = 48;
const EXTENDED_CANDLES = 240;
const SAMPLE_SECONDS = 60;

const COINS = { bnb: { symbol: 'BNB', decimals: 18 }, sol: { symbol: 'SOL', decimals: 9 } };

type MemeRoute = (request: StandinRequest) => unknown;

/** The market of meme tokens, under the API's root. */
export function createMemeRoutes(conditions: Conditions) {
  // Read at each request, so opening or closing the market takes effect without building the
  // routes again. The capabilities route is not wrapped in whileOpen and keeps answering while the
  // market is closed.
  const isOpen = () => conditions.swap.memeMarket;
  const whileOpen = (route: MemeRoute) => (_session: Session, request: StandinRequest) => {
    if (!isOpen()) throw new ApiRefusal(503, 503, 'SWAP_DISABLED');
    return route(request);
  };

  return {
    'GET /swap/meme/capabilities': () => ({
      provider: 'bitget-wallet-x',
      enabled: isOpen(),
      liveTrades: isOpen(),
      extendedCandles: isOpen(),
    }),
    'GET /swap/meme/rank': whileOpen(({ query }) => ({
      list: rank(listMemeTokens(query.get('chain') ?? ''), query.get('rank')),
    })),
    'GET /swap/meme/token': whileOpen(({ query }) => describeMemeToken(requireToken(query))),
    'GET /swap/meme/candles': whileOpen(({ query }) => {
      const { price } = describeMemeToken(requireToken(query));
      const length = query.get('extended') === '1' ? EXTENDED_CANDLES : CANDLES;
      const period = query.get('period') ?? '';
      // A token without a price gets an empty list before its period is looked at. An empty array
      // is truthy, so the check below refuses only the null that drawCandles returns for a period
      // such as '2m'.
      const list = price === null ? [] : drawCandles(price, period, length, conditions.now());
      if (!list) throw invalidRequest('Unknown period');
      return { list };
    }),
    'GET /swap/meme/live-trades': whileOpen(({ query }) =>
      sampleTrades(requireToken(query), conditions.now()),
    ),
    'POST /swap/meme/estimate': whileOpen((request) =>
      estimate(parseJson(request.body), conditions.now()),
    ),
  };
}

function requireToken(query: Pick<URLSearchParams, 'get'>): MemeToken {
  const token = findMemeToken(query.get('chain') ?? '', query.get('contract') ?? '');
  if (!token) throw new ApiRefusal(404, ApiCode.missing, 'SWAP_TOKEN_UNSUPPORTED');
  return token;
}

function rank(tokens: readonly MemeToken[], kind: string | null) {
  // An unknown or absent kind gives 0, which makes all tokens compare equal; the sort is stable,
  // so they keep the list's order. A missing change counts as 0. The map before the sort makes a
  // new array, which leaves the shared token list untouched.
  const direction = { topGainers: -1, topLosers: 1 }[kind ?? ''] ?? 0;
  return tokens
    .map(describeMemeToken)
    .sort((a, b) => direction * ((a.change_24h ?? 0) - (b.change_24h ?? 0)));
}

function sampleTrades(token: MemeToken, now: number) {
  const { chain, contract, price } = describeMemeToken(token);
  const to = Math.floor(now / 1000);
  // The ages are in seconds and must stay below SAMPLE_SECONDS, or a trade would fall before the
  // reported window. Each hash is seeded with the contract and the trade's second, so two requests
  // within the same second return identical trades.
  const trades = [3, 17, 41].map((age, index) => ({
    chain,
    contract,
    side: index % 2 === 0 ? 'buy' : 'sell',
    amount: `${1250 * (index + 1)}.5`,
    price: (price ?? 1).toFixed(12),
    txHash: transactionHash(chain, `${contract}${to - age}`),
    index,
    timestamp: to - age,
  }));
  const from = new Date((to - SAMPLE_SECONDS) * 1000).toISOString();
  // The stand-by price of 1 above never gets out, because a token without a price returns no
  // trades.
  return { from, to: new Date(to * 1000).toISOString(), trades: price === null ? [] : trades };
}

/** Solana writes its hashes in base58, which has no zero. */
function transactionHash(chain: string, seed: string): string {
  const hash = keccak256(stringToHex(seed));
  // The other hex digits, 1 to 9 and a to f, all belong to base58, so only the zero needs
  // replacing once the 0x prefix is cut off.
  return chain === 'sol' ? hash.slice(2).replaceAll('0', 'Z') : hash;
}

function estimate(body: unknown, now: number) {
  const { chain, contract, side, amount } = isRecord(body) ? body : {};
  const token = findMemeToken(String(chain), String(contract));
  if (!token) throw new ApiRefusal(404, ApiCode.missing, 'SWAP_TOKEN_UNSUPPORTED');
  const coin = COINS[token.chain];
  // Any side other than 'buy' is treated as a sale. The amount is in whole units of what is given:
  // selling "1000" of a token with 6 decimals converts 1000000000 units.
  const [from, to] = side === 'buy' ? [coin, token] : [token, coin];
  const output = convert(parseUnits(String(amount), from.decimals), from, to);
  // Catches both the null of an unpriced token and an output that rounds down to zero.
  if (!output) throw new ApiRefusal(404, ApiCode.missing, 'SWAP_NO_ROUTE');
  const expiresAt = new Date(now + 30_000).toISOString();
  return {
    chain,
    contract,
    side,
    input: amount,
    output: formatUnits(output, to.decimals),
    expiresAt,
  };
}
