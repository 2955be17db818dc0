/*
 * Checks the rows and the state computed for an order book, then the rendered book itself. The
 * first tests call the plain functions with small books; the last one presses a price and renders
 * again after a failure.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import type { TicketSnapshot } from '../ticketSnapshot';
import { buildBookRows, resolveBookState } from './bookRows';
import { TicketOrderBook } from './TicketOrderBook';

const level = (price: string, quantity: string) => ({ price, quantity });
/**
 * The largest quantity of both sides together, 40, is the full depth. So 10 gives 25 percent, and
 * the bid of 20 gives 50.
 */
const BOOK = {
  asks: [level('1.5', '10'), level('1.6', '40')],
  bids: [level('1.4', '20')],
};
const market = (book: TicketSnapshot['book'], session = 'open') =>
  ({ session, book, quote: null }) as TicketSnapshot;

// Asks run from the worst to the best, with empty places before them, because the last price is
// drawn below them. Bids begin with the best.
test('the best offers lie next to the last price, and the largest fills its row', () => {
  const { asks, bids } = buildBookRows(BOOK);
  expect(asks.map((row) => row && [row.price, row.rank, row.depth])).toEqual([
    null,
    null,
    null,
    ['1.6', 2, 100],
    ['1.5', 1, 25],
  ]);
  expect(bids[0]).toMatchObject({ price: '1.4', rank: 1, depth: 50 });
});

// The columns are state, market, loading and failed. In the first row both flags are set, and the
// failure wins over loading.
test.each([
  ['stale', market(BOOK), true, true],
  ['loading', undefined, true, false],
  ['live', market(BOOK), false, false],
  ['closed', market(BOOK, 'break'), false, false],
  ['empty', market({ asks: [], bids: [] }), false, false],
  ['unavailable', market(null), false, false],
] as const)('the book is %s', (state, snapshot, loading, failed) => {
  expect(resolveBookState({ market: snapshot, loading, failed })).toBe(state);
});

test('a book that is out of date takes no prices', () => {
  const onSelectPrice = jest.fn();
  const book = (failed: boolean) => (
    <TicketOrderBook market={market(BOOK)} failed={failed} onSelectPrice={onSelectPrice} />
  );
  const { rerender } = renderWithUi(book(false));
  fireEvent.press(screen.getByText('1.5'));
  expect(onSelectPrice.mock.calls).toEqual([['1.5']]);
  // The same book stays on the screen, but its rows must no longer be buttons.
  rerender(book(true));
  expect(screen.queryAllByRole('button')).toEqual([]);
});
