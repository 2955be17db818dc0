/*
 * Drives purchases through a replaced HTTP handler and checks that a repeated press, a cut or a
 * lost answer never makes two packages out of one purchase. The handler plays a service that files
 * each sale in `sold` under its idempotency key, so a repeated key gets its old package number
 * back. `press` submits once and reports the phase, while the callbacks write package numbers and
 * error messages into the shared `events`. `loseAnswers`, `isRefusing` and `endsAt` choose where a
 * purchase breaks off.
 */
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { keyValue } from '@/platform/key-value/keyValue';
import {
  createTicketPackagePurchase,
  type TicketPackagePurchase,
} from './createTicketPackagePurchase';
import { packageAnswer, packagePageAnswer } from './testing/packageAnswers';

const PREFIX = 'zant.ticket.package-buy.v1:';

/** The packages that were sold, by their key. */
let sold: Map<string, string>;
let loseAnswers: number;
let isRefusing: boolean;
let events: string[];

beforeEach(() => {
  sold = new Map();
  loseAnswers = 0;
  isRefusing = false;
  events = [];
  // A key left by an unfinished purchase would otherwise be taken up by the next test.
  for (const key of keyValue.keys()) keyValue.remove(key);
  resetHttp();
  setHttpHandler((url, { method, body }) => {
    if (method !== 'POST')
      return success(listPackages(Number(new URL(url).searchParams.get('page'))));
    // A refusal comes before the sale is stored and a lost answer after it, so only the second
    // leaves a package that the caller hasn't heard of.
    if (isRefusing) return refusal(40010, 'Not enough points');
    const { kind, idempotencyKey } = JSON.parse(String(body));
    const packageNo = sold.get(idempotencyKey) ?? `bought-${sold.size + 1}`;
    sold.set(idempotencyKey, packageNo);
    if (loseAnswers > 0) {
      loseAnswers -= 1;
      throw new TypeError('Network request failed');
    }
    return success({ kind, packageNo, status: 'producing' });
  });
});

/** One full page of other packages stands before the bought ones. */
function listPackages(page: number) {
  // Twenty items make a full page, and `readPage` lets no other name a next one; the bought
  // packages are found only by going on to page 2.
  const others = Array.from({ length: 20 }, (_, index) => `other-${index}`);
  const numbers = page === 1 ? others : [...sold.values()];
  const items = numbers.map((packageNo) => packageAnswer({ packageNo }));
  return packagePageAnswer(items, { page, nextPage: page === 1 ? 2 : null });
}

/** One press, whose scope ends at its `endsAt`-th check. */
async function press(
  purchase: TicketPackagePurchase,
  { owner = 'me', endsAt = Number.POSITIVE_INFINITY } = {},
) {
  let checks = 0;
  await purchase.submit('regular_mid', {
    owner,
    baseUrl: getAppApiBaseUrl(),
    accessToken: 'token',
    requireCurrent: () => {
      checks += 1;
      if (checks >= endsAt) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
    },
    onError: (error) => events.push((error as Error).message),
    onPurchased: ({ packageNo }) => events.push(packageNo),
    refresh: async () => {},
  });
  return { phase: purchase.store.getState().phase, hasEnded: checks >= endsAt };
}

test('wherever a purchase is cut off, the next press of the same confirmation completes it', async () => {
  // Cuts the first press at check 1, then at check 2 and so on, until a press gets through with
  // fewer checks than `endsAt`; that last round ends in 'idle' and leaves the loop.
  for (let endsAt = 1, hasEnded = true; hasEnded; endsAt += 1) {
    sold.clear();
    events = [];
    const purchase = createTicketPackagePurchase();
    const first = await press(purchase, { endsAt });
    hasEnded = first.hasEnded;
    expect(first.phase).toBe(hasEnded ? 'error' : 'idle');
    if (!hasEnded) break;
    expect(events).toEqual([]);
    expect((await press(purchase)).phase).toBe('idle');
    // `endsAt` stands on both sides so that a failure shows which check it was.
    expect([endsAt, events, sold.size]).toEqual([endsAt, ['bought-1'], 1]);
  }
  expect(keyValue.keys()).toEqual([]);
});

test('a later confirmation tells of the package that an interrupted purchase has brought', async () => {
  loseAnswers = 1;
  expect((await press(createTicketPackagePurchase())).phase).toBe('error');
  const later = createTicketPackagePurchase();
  // The new confirmation settles the old key and buys nothing; only its second press makes a new
  // purchase, 'bought-2'.
  expect((await press(later)).phase).toBe('earlierSettled');
  expect([events, sold.size]).toEqual([['Network request failed'], 1]);
  expect((await press(later)).phase).toBe('idle');
  expect([events.at(-1), sold.size]).toEqual(['bought-2', 2]);
});

test('a lost answer to the second try still ends in one package', async () => {
  isRefusing = true;
  await press(createTicketPackagePurchase());
  isRefusing = false;
  loseAnswers = 1;
  const later = createTicketPackagePurchase();
  await press(later);
  // The lost sale was made by this same confirmation, so it ends in 'idle' and not in
  // 'earlierSettled'.
  expect((await press(later)).phase).toBe('idle');
  expect([events, sold.size]).toEqual([
    ['Not enough points', 'Network request failed', 'bought-1'],
    1,
  ]);
});

test('two quick presses buy one package', async () => {
  const purchase = createTicketPackagePurchase();
  await Promise.all([press(purchase), press(purchase)]);
  expect([events, sold.size]).toEqual([['bought-1'], 1]);
});

test('each account keeps its own key', async () => {
  loseAnswers = 1;
  await press(createTicketPackagePurchase());
  await press(createTicketPackagePurchase(), { owner: 'you' });
  const [open, ...others] = keyValue.keys();
  // The key of 'me' stays because its answer was lost; that of 'you' went when its receipt came.
  expect([sold.size, open, others]).toEqual([2, `${PREFIX}me:regular_mid`, []]);
  expect(sold.has(keyValue.get(open ?? '') ?? '')).toBe(true);
});
