import { refusal, success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import { setHttpHandler } from '@/platform/http/http.node';
import { keyValue, resetKeyValue } from '@/platform/key-value/keyValue.node';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import { withConversionFeedback } from './conversionFeedback';
import { type TicketConversionInput, ticketConversionIntents } from './conversionIntent';
import { createTicketConversion } from './createTicketConversion';

const FLASH = { kind: 'flash', quantity: 5, maxPay: '103' } as const;
const TIER = { kind: 'tier', fromTier: 'T3', quantity: 5 } as const;
const NONE = Number.POSITIVE_INFINITY;

type Mode = 'submit' | 'read' | 'close';

/** What the service has made of each request. */
let ledger: Map<string, 'executed' | 'canceled'>;
/** Answers that will be lost, after the service has acted or before. */
let lostAnswers: Mode[];
let isOffline: boolean;
let rejection: Response | null;
let errors: string[];

beforeEach(() => {
  ledger = new Map();
  lostAnswers = [];
  isOffline = false;
  rejection = null;
  errors = [];
  resetKeyValue();
  hideToast();
  setHttpHandler((_url, { body }) => {
    if (isOffline) throw new TypeError('Network request failed');
    const request = JSON.parse(String(body));
    const mode: Mode = request.recoverOnly ? 'read' : request.closeOnly ? 'close' : 'submit';
    const answer = serve(request, mode);
    const lost = lostAnswers.indexOf(mode);
    if (lost < 0) return answer;
    lostAnswers.splice(lost, 1);
    throw new TypeError('Network request failed');
  });
});

function serve(request: Record<string, unknown>, mode: Mode): Response {
  const requestId = String(request.idempotencyKey);
  if (!ledger.has(requestId)) {
    if (mode === 'read') return success({ found: false });
    if (mode === 'submit' && rejection) return rejection;
    ledger.set(requestId, mode === 'close' ? 'canceled' : 'executed');
  }
  const isFlash = 'ticketQty' in request;
  const quantity = Number(request.ticketQty ?? request.ticketCount);
  const status = isFlash ? 'credited' : 'done';
  return success({
    found: true,
    inventoryBasis: 't1_entitlement_v1',
    requestId,
    ticketCount: String(quantity),
    fromTier: request.fromTier,
    status: ledger.get(requestId) === 'canceled' ? 'canceled' : status,
    price: '20',
    totalPay: String((quantity * 2060) / 100),
    deliveredQuantity: String(quantity),
    creditAt: '2026-05-06T08:00:00Z',
    compensationPTS: String(quantity * 8),
    completedAt: '2026-05-06T08:00:00Z',
  });
}

const countExecuted = () => [...ledger.values()].filter((state) => state === 'executed').length;

/** One run of the app, which ends at its `endsAt`-th step. */
function startApp(kind: TicketConversionInput['kind'], endsAt = NONE, isInFront = () => true) {
  let steps = 0;
  const told = { executed: 0, changes: 0 };
  const conversion = createTicketConversion({
    owner: 'me',
    baseUrl: getAppApiBaseUrl(),
    accessToken: 'token',
    scopeForCurrent: () => ({
      baseUrl: '',
      address: '',
      requireCurrent: () => {
        steps += 1;
        if (steps >= endsAt) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
      },
    }),
    onError: (error) => errors.push((error as Error).message),
    kind,
    isInFront,
    onChanged: () => {
      told.changes += 1;
    },
    onChangedUnseen: () => {},
  });
  conversion.store.subscribe(({ phase, receipt }) => {
    if (phase === 'done' && receipt?.status !== 'canceled') told.executed += 1;
  });
  const phaseNow = () => conversion.store.getState().phase;
  return { conversion, phaseNow, told, hasEnded: () => steps >= endsAt };
}

test.each<[TicketConversionInput, Mode[]]>([
  [FLASH, []],
  [FLASH, ['submit']],
  [FLASH, ['submit', 'read']],
  [FLASH, ['submit', 'close']],
  [FLASH, ['submit', 'read', 'close']],
  [TIER, ['submit', 'read', 'close']],
])('%j is made once and told, wherever the app ends; answers lost: %j', async (input, lost) => {
  for (let endsAt = 1, isComplete = false; !isComplete; endsAt += 1) {
    ledger.clear();
    lostAnswers = [...lost];
    const first = startApp(input.kind, endsAt);
    await first.conversion.restore();
    await first.conversion.start(input);
    isComplete = !first.hasEnded();
    // The second run ends as early; the others lose what is left to lose, and the last one stays.
    const laterRuns = [endsAt, NONE, NONE, NONE].map((end) => startApp(input.kind, end));
    const runs = [first, ...laterRuns];
    for (const { conversion } of laterRuns) await conversion.restore();

    const made = countExecuted();
    const told = runs.reduce((sum, run) => sum + run.told.executed, 0);
    expect([endsAt, made <= 1, told]).toEqual([endsAt, true, made]);
    expect(keyValue.keys()).toEqual([]);
    const last = startApp(input.kind);
    lostAnswers = [];
    await last.conversion.restore();
    await last.conversion.start(input);
    expect([last.phaseNow(), countExecuted()]).toEqual(['done', made + 1]);
  }
});

test.each([
  ['has acted', ['submit', 'read'] as Mode[], false],
  ['never heard of it', [] as Mode[], true],
])(
  'a second press after the connection broke makes no second exchange: the service %s',
  async (_name, lost, neverSent) => {
    const { conversion, phaseNow } = startApp('flash');
    await conversion.restore();
    lostAnswers = lost;
    isOffline = neverSent;
    await conversion.start(FLASH);
    expect(phaseNow()).toBe('pending');
    await conversion.start({ ...FLASH, maxPay: '110' });
    if (neverSent) {
      expect([phaseNow(), keyValue.keys().length]).toEqual(['pending', 1]);
      isOffline = false;
      await conversion.start(FLASH);
    }
    expect([phaseNow(), countExecuted(), keyValue.keys()]).toEqual(['done', 1, []]);
  },
);

test('another quantity is another exchange, and the open one is still settled', async () => {
  const { conversion, phaseNow, told } = startApp('flash');
  lostAnswers = ['submit', 'read'];
  await conversion.start(FLASH);
  await conversion.start({ ...FLASH, quantity: 4 });
  expect([phaseNow(), countExecuted(), keyValue.keys().length]).toEqual(['done', 2, 1]);
  await conversion.restore();
  expect([told.executed, keyValue.keys()]).toEqual([2, []]);
  await conversion.restore();
  expect(phaseNow()).toBe('ready');
});

test('a look that nobody asked for is silent until it knows, and then tells it once', async () => {
  const { conversion, phaseNow } = startApp('flash');
  const shown = withConversionFeedback(conversion, 'flash');
  lostAnswers = ['submit', 'read'];
  await shown.start(FLASH);
  hideToast();
  const phases: string[] = [];
  conversion.store.subscribe(({ phase }) => phases.push(phase));
  isOffline = true;
  await expect(shown.look()).rejects.toThrow('Network request failed');
  expect([phases, getToasts(), errors.length]).toEqual([[], [], 2]);

  isOffline = false;
  await shown.look();
  expect(phases).toEqual(['done']);
  expect(getToasts()).toMatchObject([{ action: 'success' }]);
  hideToast();
  await shown.look();
  expect([phaseNow(), getToasts(), countExecuted()]).toEqual(['ready', [], 1]);
});

test('a press during such a look makes no second exchange, and is told once', async () => {
  const { conversion, told } = startApp('flash');
  lostAnswers = ['submit', 'read'];
  await conversion.start(FLASH);
  await Promise.all([conversion.look(), conversion.start(FLASH)]);
  expect([told.executed, countExecuted(), keyValue.keys()]).toEqual([1, 1, []]);
});

test('two quick presses make one exchange', async () => {
  const { conversion } = startApp('flash');
  await Promise.all([conversion.start(FLASH), conversion.start(FLASH)]);
  expect(countExecuted()).toBe(1);
});

test('a refused exchange is forgotten, and price and balance are read again', async () => {
  rejection = refusal(40005, 'The price has moved');
  const { conversion, phaseNow, told } = startApp('flash');
  const shown = withConversionFeedback(conversion, 'flash');
  await shown.start(FLASH);
  expect([phaseNow(), told.changes, keyValue.keys()]).toEqual(['ready', 1, []]);
  expect(getToasts()).toMatchObject([{ title: 'The price has moved', action: 'warning' }]);
  shown.dispose();
  expect(getToasts()).toEqual([]);
});

test('nothing leaves while the app is out of sight', async () => {
  const { conversion, phaseNow } = startApp('flash', NONE, () => false);
  await conversion.start(FLASH);
  expect([phaseNow(), keyValue.keys(), ledger.size]).toEqual(['error', [], 0]);
});

test('one that can’t be settled doesn’t keep the others from it', async () => {
  const intents = ticketConversionIntents('me', 'tier');
  for (const requestId of ['a', 'b']) intents.save({ ...TIER, requestId });
  lostAnswers = ['read'];
  const { conversion, phaseNow, told } = startApp('tier');
  await conversion.restore();
  expect([phaseNow(), ledger.get('b'), errors.length]).toEqual(['done', 'canceled', 1]);
  expect([intents.list().map(({ requestId }) => requestId), told.changes]).toEqual([['a'], 0]);
});

test('a damaged record bars no exchange, and the readable ones are settled first', async () => {
  const { conversion, phaseNow } = startApp('flash');
  lostAnswers = ['submit', 'read'];
  await conversion.start(FLASH);
  keyValue.set('zant.ticket.conversion.v3:flash:me:a', 'damaged');
  await conversion.start(FLASH);
  expect([phaseNow(), countExecuted()]).toEqual(['done', 1]);
  await conversion.start(FLASH);
  expect([phaseNow(), countExecuted()]).toEqual(['done', 2]);
});

test('a request of the other kind is not kept: it could never be read again', () => {
  const intents = ticketConversionIntents('me', 'tier');
  expect(() => intents.save({ ...FLASH, requestId: 'a' })).toThrow(
    'Ticket conversion kind changed',
  );
  expect(intents.list()).toEqual([]);
});
