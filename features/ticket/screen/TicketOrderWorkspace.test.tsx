/*
 * Renders the workspace with the order form and the records replaced, then looks at the props the
 * form receives and the drafts sent to `onDraftChange`. Side tabs and order book are the real
 * ones, so a press in a test runs through their own handlers.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { t } from '@/ui/i18n/t';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import type { TicketOrderEntry } from '../orders/TicketOrderEntry';
import type { TicketOrderDraft } from '../shared/orderDraft';
import { TicketOrderWorkspace, type TicketOrderWorkspaceProps } from './TicketOrderWorkspace';

/**
 * Jest moves `jest.mock` calls above the imports and lets their factories use outer variables if
 * the name begins with `mock`.
 */
const mockEntry = jest.fn((_: Parameters<typeof TicketOrderEntry>[0]) => null);
jest.mock('../orders/TicketOrderEntry', () => ({
  // The wrapper looks up `mockEntry` when it renders. Handing it over directly would read it while
  // the imports load, before it has a value.
  TicketOrderEntry: (props: Parameters<typeof TicketOrderEntry>[0]) => mockEntry(props),
}));
jest.mock('../orders/records/TicketRecords', () => ({ TicketRecords: () => null }));

const LIMIT: TicketOrderDraft = { side: 'buy', type: 'limit', price: '2.00', quantity: '3' };
const SNAPSHOT = {
  session: 'open',
  quote: null,
  book: { asks: [{ price: '1.5', quantity: '1' }], bids: [] },
};
const ACCOUNT = {
  usdtAvailable: '9.5',
  holdings: { tradingEnabled: true, tiers: [{ availableQuantity: '4' }] },
};
const onDraftChange = jest.fn();

interface Failures {
  account?: boolean;
  market?: boolean;
}

/**
 * Renders with the given failures and returns the props that the form got last. The cast allows an
 * incomplete set of props, so a prop newly used by the workspace may have to be added here.
 */
function open(draft: TicketOrderDraft, { account = false, market = false }: Failures = {}) {
  const props = {
    funds: { userId: 7 },
    market: { data: { market: SNAPSHOT }, enabled: true, isPending: false, isError: market },
    agreement: { status: 'unavailable' },
    cancellation: {},
    batch: {},
    // What was read last stays after a failure.
    trading: { account: { data: ACCOUNT, isError: account } },
    mode: draft.side,
    onModeChange: () => {},
    draft,
    onDraftChange,
  };
  renderWithUi(<TicketOrderWorkspace {...(props as unknown as TicketOrderWorkspaceProps)} />);
  return mockEntry.mock.lastCall?.[0];
}

test('orders are held against what is known now, not against what was read earlier', () => {
  expect(open(LIMIT)).toMatchObject({
    tradingEnabled: true,
    usdtAvailable: '9.5',
    t1Available: '4',
    market: SNAPSHOT,
  });
  // The account data is still present in this case; the error flag alone must make the balances
  // unknown and close trading.
  expect(open(LIMIT, { account: true })).toMatchObject({
    tradingEnabled: false,
    usdtAvailable: null,
    t1Available: null,
  });
  expect(open(LIMIT, { market: true })?.market).toBeUndefined();
});

test('a level of the book fills the price of a limit order only; the side changes alone', () => {
  open(LIMIT);
  fireEvent.press(screen.getByText('1.5'));
  // The book's "1.5" reaches the draft with two decimals.
  expect(onDraftChange).toHaveBeenLastCalledWith({ ...LIMIT, price: '1.50' });
  fireEvent.press(screen.getByText(t('ticketTrade.sell')));
  // The price is still 2.00 and not 1.50, because the mocked handler doesn't feed the earlier
  // draft back into the props.
  expect(onDraftChange).toHaveBeenLastCalledWith({ ...LIMIT, side: 'sell' });
  screen.unmount();
  // The presses above would otherwise count against the check that nothing was called.
  onDraftChange.mockClear();
  open({ ...LIMIT, type: 'market' });
  fireEvent.press(screen.getByText('1.5'));
  expect(onDraftChange).not.toHaveBeenCalled();
});
