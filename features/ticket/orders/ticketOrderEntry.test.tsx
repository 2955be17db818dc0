/*
 * Tests the order form with its placement hook replaced by a mock: a test sets the phase by hand
 * and checks which call the form makes. mockPlacement is shared and changed in place, and
 * beforeEach brings it back to 'ready'. entry builds the form with props that work, so a test
 * passes only what differs.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import type { TicketOrderIntent } from '../shared/orderDraft';
import type { TicketOrderStatus } from '../shared/orderRecords';
import type { TicketSnapshot } from '../ticketSnapshot';
import { TicketOrderEntry } from './TicketOrderEntry';
import type { TicketOrderPlacementController } from './useTicketOrderPlacement';

const mockPlacement = {
  submit: jest.fn(),
  recover: jest.fn(),
  retry: jest.fn(),
  close: jest.fn(),
  acknowledge: jest.fn(),
} as unknown as TicketOrderPlacementController;
// Jest lifts this call above the imports and lets the factory use an outer variable only if its
// name starts with 'mock'. The variable is read when the hook runs, by which time it is set.
jest.mock('./useTicketOrderPlacement', () => ({
  // A fresh copy for each render, so the form gets a new object with whatever a test has assigned
  // since.
  useTicketOrderPlacement: () => ({ ...mockPlacement }),
}));

const agreement = { ref: 'ta-1', locale: 'en', version: '1', title: 'T', body: 'B' };
const intent: TicketOrderIntent = {
  version: 1,
  requestId: 'to-1',
  side: 'buy',
  type: 'market',
  price: null,
  maxPay: '10.3',
  quantity: '5',
  agreementVersion: '1',
  agreementRef: 'ta-1',
  closing: false,
};

const marketAt = (price: string) =>
  ({
    session: 'open',
    quote: { lowerLimit: '1.00', upperLimit: '9.00' },
    book: { asks: [{ price, quantity: '100' }], bids: [] },
  }) as unknown as TicketSnapshot;

/**
 * One shared object, so entry() called twice passes the same draft and doesn't look like a change.
 */
const draft = { side: 'buy', type: 'market', price: '', quantity: '5' } as const;
const entry = (change: Partial<Parameters<typeof TicketOrderEntry>[0]> = {}) => (
  <TicketOrderEntry
    funds={{} as TicketFunds}
    draft={draft}
    onChange={() => {}}
    market={marketAt('2.00')}
    usdtAvailable="100"
    t1Available="20"
    tradingEnabled
    agreement={agreement}
    onConfirmed={() => {}}
    {...change}
  />
);
const press = (testID: string) => fireEvent.press(screen.getByTestId(testID));

// Toasts live outside the rendered tree and would otherwise last into the next test. The mock's
// functions stay the same; only their calls are cleared.
beforeEach(() => {
  jest.clearAllMocks();
  act(() => hideToast());
  Object.assign(mockPlacement, {
    ...{ phase: 'ready', intent: null, order: null },
    ...{ active: true, busy: false, canRetry: false },
  });
});

// 5 tickets at 2.00 make 10, and the reviewed maximum is 10.3. At 2.01 it would be 10.05 × 1.03 =
// 10.3515, so the press shows the new sum and sends nothing. At 1.99 it would be 10.2485, which is
// less, so the press sends the 10.3 that was reviewed.
test('what was reviewed is sent, unless it has become dearer meanwhile', () => {
  renderWithUi(entry());
  press('ticket-order-review');
  screen.rerender(entry({ market: marketAt('2.01') }));
  press('ticket-order-confirm');
  screen.getByText(/10\.3515 USDT/);
  expect(mockPlacement.submit).not.toHaveBeenCalled();
  screen.rerender(entry({ market: marketAt('1.99') }));
  press('ticket-order-confirm');
  expect(mockPlacement.submit).toHaveBeenCalledWith({
    side: 'buy',
    type: 'market',
    price: null,
    quantity: '5',
    maxPay: '10.3',
    agreementVersion: '1',
    agreementRef: 'ta-1',
  });
});

// The first case passes a copy with equal contents: a new draft object is enough to end the
// review.
test.each([
  ['the draft changes', { draft: { ...draft } }],
  ['another agreement is in force', { agreement: { ...agreement, ref: 'ta-2' } }],
])('a review ends when %s', (_name, change) => {
  // The old props come back before the press, to prove that the review doesn't revive with them.
  // The confirm button may be gone or still there; in both cases nothing may be sent.
  renderWithUi(entry());
  press('ticket-order-review');
  screen.rerender(entry(change));
  screen.rerender(entry());
  const confirm = screen.queryByTestId('ticket-order-confirm');
  if (confirm) fireEvent.press(confirm);
  expect(mockPlacement.submit).not.toHaveBeenCalled();
});

// Pressing review opens no confirmation while the phase is 'unknown'. The retry button does, and
// confirming then calls retry with the pending 'to-1' in place of a new submit.
test('a pending request is sent again as it is, and bars a new order', () => {
  Object.assign(mockPlacement, { phase: 'unknown', intent, canRetry: true });
  renderWithUi(entry());
  press('ticket-order-review');
  expect(screen.queryByTestId('ticket-order-confirm')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: '重试' }));
  press('ticket-order-confirm');
  expect(mockPlacement.retry).toHaveBeenCalledWith('to-1');
  expect(mockPlacement.submit).not.toHaveBeenCalled();
});

// The last two rows differ only in closing: a cancelled order is a warning, unless the user gave
// the request up himself, when it is a success.
test.each<[TicketOrderStatus, boolean, string, string]>([
  ['open', false, 'success', '订单已确认'],
  ['filled', false, 'success', '已成交'],
  ['rejected', false, 'warning', '已拒绝'],
  ['canceled', false, 'warning', '已撤销'],
  ['canceled', true, 'success', '已撤销'],
])('an order that is %s (given up: %s) is told once as %s', (status, closing, action, title) => {
  // Builds new objects at each call, so the second round can't be recognised by object identity.
  const confirm = () => {
    const order = { status, price: '2', filledQuantity: '0', remainingQuantity: '0' };
    Object.assign(mockPlacement, { phase: 'confirmed', intent: { ...intent, closing }, order });
  };
  confirm();
  renderWithUi(entry());
  expect(getToasts()).toMatchObject([{ action, title }]);
  act(() => hideToast());
  // It couldn't be put aside, and was looked up again.
  confirm();
  screen.rerender(entry());
  expect(getToasts()).toEqual([]);
  // Acknowledging is tried again in the second round, though the toast isn't repeated.
  expect(mockPlacement.acknowledge).toHaveBeenCalledTimes(2);
});
