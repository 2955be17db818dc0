/*
 * Tests how answers of the conversion service are checked against what the user agreed to, and how
 * stored intents move to newer keys. Each group starts from one valid answer and changes single
 * fields, so a refusal can be traced to that field. Receipts, quotes and order pages have their
 * own parsers; the intents go through the in-memory key-value store, which has to be reset first.
 */
import { keyValue, resetKeyValue } from '@/platform/key-value/keyValue.node';
import { type TicketConversionIntent, ticketConversionIntents } from './conversionIntent';
import { parseTicketConversionReceipt } from './conversionRequest';
import { parseTicketFlashPage, parseTicketFlashQuote } from './flashRecords';

const NOW = '2026-05-06T08:00:00Z';
const flash: TicketConversionIntent = {
  kind: 'flash',
  quantity: 5,
  maxPay: '103',
  requestId: 'tc-1',
};
const tier: TicketConversionIntent = {
  kind: 'tier',
  fromTier: 'T3',
  quantity: 3,
  requestId: 'tc-2',
};
const receipt = { found: true, inventoryBasis: 't1_entitlement_v1' };
/**
 * The sums fit together: 5 × 20 = 100, and a fee of 3 makes 103. The total is written 103.00 while
 * the intent says 103, so amounts have to be compared as numbers and not as texts.
 */
const flashReceipt = {
  ...receipt,
  requestId: 'tc-1',
  ticketCount: '5',
  status: 'credited',
  price: '20',
  totalPay: '103.00',
  deliveredQuantity: '5',
  creditAt: NOW,
};
/**
 * Three T3 at 10 are worth 30, and 40% of that is the 12 PTS of compensation.
 */
const tierReceipt = {
  ...receipt,
  requestId: 'tc-2',
  ticketCount: '3',
  fromTier: 'T3',
  status: 'done',
  price: '10',
  compensationPTS: '12',
  completedAt: NOW,
};

test('a receipt says what was agreed', () => {
  expect(parseTicketConversionReceipt(flashReceipt, flash)).toMatchObject({ pts: '103.00' });
  expect(parseTicketConversionReceipt(tierReceipt, tier)).toMatchObject({ status: 'completed' });
  // A frozen purchase may have delivered nothing yet; the text '0' must come out as the number 0
  // and not as a missing value.
  const partly = { ...flashReceipt, status: 'frozen', deliveredQuantity: '0' };
  expect(parseTicketConversionReceipt(partly, flash)).toMatchObject({ deliveredQuantity: 0 });
});

// Two rows need arithmetic. At a price of 19.99 five Tickets cost 99.95, so with a fee of 3 on 100
// the total of 103.00 is too high, even though it is within maxPay. A compensation of 6 is 20% of
// 30, the share of T2 and not of T3.
test.each<[string, TicketConversionIntent, object]>([
  ['another request', flash, { requestId: 'tc-2' }],
  ['another quantity', flash, { ticketCount: '6' }],
  ['a number for a text', flash, { ticketCount: 5 }],
  ['more than agreed', { ...flash, maxPay: '102.99' }, {}],
  ['a hidden fee', flash, { price: '19.99' }],
  ['credited, but not delivered', flash, { deliveredQuantity: '4' }],
  ['another tier', tier, { fromTier: 'T2' }],
  ['too little compensation', tier, { compensationPTS: '6' }],
])('a receipt with %s is refused', (_name, intent, change) => {
  const answer = { ...(intent.kind === 'flash' ? flashReceipt : tierReceipt), ...change };
  // The pattern wants a message that begins with Ticket or Invalid Ticket, so a crash inside the
  // parser, such as a TypeError, does not count as a refusal.
  expect(() => parseTicketConversionReceipt(answer, intent)).toThrow(/^(Invalid )?Ticket/);
});

test('conversions that earlier versions kept are taken over, each by its own kind', () => {
  resetKeyValue();
  // This oldest key does not name a kind, so the kind can be read only from the stored value.
  const V1 = 'zant.ticket.conversion.v1:me';
  keyValue.set(V1, JSON.stringify(tier));
  keyValue.set('zant.ticket.conversion.v2:flash:me', JSON.stringify(flash));
  expect(ticketConversionIntents('me', 'flash').list()).toEqual([flash]);
  // Listing the flash intents must leave the tier intent where it is; otherwise it would be lost
  // before its own list asks for it.
  expect(keyValue.get(V1)).not.toBeNull();
  expect(ticketConversionIntents('me', 'tier').list()).toEqual([tier]);
  // The old keys are gone, and each intent has a key of its own that ends in its requestId.
  // Sorting makes the check independent of the order of writing.
  expect(keyValue.keys().sort()).toEqual([
    'zant.ticket.conversion.v3:flash:me:tc-1',
    'zant.ticket.conversion.v3:tier:me:tc-2',
  ]);
});

const quote = {
  inventoryBasis: 't1_entitlement_v1',
  sourceToken: 'PTS',
  ticketQty: 5,
  session: 'open',
  spotPrice: '20',
  principal: '100',
  fee: '3.00',
  totalPay: '103.00',
  creditAt: NOW,
};

// 103.01 breaks the sum of 100 + 3. A fee of 4 with a total of 104 adds up and is still refused,
// so the fee is checked on its own. Here the quantity must be a number, whereas a receipt must
// carry it as text.
test.each([
  ['as it should be', {}, true],
  ['one cent too much', { totalPay: '103.01' }, false],
  ['a higher fee', { fee: '4', totalPay: '104' }, false],
  ['the quantity as text', { ticketQty: '5' }, false],
  ['a closed market', { session: 'closed' }, false],
])('a quote, %s', (_name, change, isSound) => {
  // Wrapped in a function because toThrow has to make the call itself. The 5 is the quantity that
  // was asked for.
  const parse = () => parseTicketFlashQuote({ ...quote, ...change }, 5);
  if (isSound) expect(parse()).toMatchObject({ totalPay: '103.00' });
  else expect(parse).toThrow('Invalid Ticket flash record');
});

const order = {
  id: '1',
  orderNo: 'F1',
  sourceToken: 'PTS',
  quantity: '5',
  basis: 't1_entitlement_v1',
  spotPrice: '20',
  principal: '100',
  fee: '3',
  totalPay: '103',
  status: 'frozen',
  createdAt: NOW,
  creditAt: NOW,
  creditedAt: null,
  deliveredQuantity: '0',
};

// The shares row passes although 40000 × 20 is far from its principal of 100, so price times
// quantity cannot be demanded of that basis. The credited row has all five Tickets but keeps
// creditedAt at null, which is refused. The last row repeats one order with the same id.
test.each<[string, object[], boolean]>([
  ['a current one', [{}], true],
  [
    'shares for Ticket Cash',
    [{ basis: 'legacy_standard_shares', sourceToken: 'TICKET_CASH', quantity: '40000' }],
    true,
  ],
  ['Tickets for Ticket Cash', [{ sourceToken: 'TICKET_CASH' }], false],
  ['one that is credited without a time', [{ status: 'credited', deliveredQuantity: '5' }], false],
  ['half a Ticket', [{ deliveredQuantity: '0.5' }], false],
  ['the same twice', [{}, {}], false],
])('orders: %s', (_name, changes, isSound) => {
  const items = changes.map((change) => ({ ...order, ...change }));
  const parse = () => parseTicketFlashPage({ page: 1, nextPage: null, items }, 1);
  if (isSound) expect(parse().items).toHaveLength(items.length);
  else expect(parse).toThrow('Invalid Ticket flash record');
});
