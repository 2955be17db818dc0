import { act, fireEvent, screen } from '@testing-library/react-native';
import { setAssetText } from '@/platform/files/readAssetText.node';
import { getShownPage } from '@/platform/web-view/WebView.node';
import { t } from '@/ui/i18n/t';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import type { TicketCandle } from '../shared/candles';
import type { TicketMarketQuery } from '../shared/marketState';
import type { TicketSnapshot } from '../ticketSnapshot';
import { TicketMarketChart } from './TicketMarketChart';

const candle = (time: string, ma7: string): TicketCandle => ({
  time,
  endTime: time,
  closed: true,
  open: '1.10',
  high: '1.40',
  low: '1.00',
  close: '1.30',
  volume: '5',
  ma7,
  ma25: null,
});
/**
 * Midnight in UTC, which the screen shows as 08:00 because ticket times are written in UTC+8.
 */
const OLDER = candle('2024-05-06T00:00:00Z', '1.21');
const NEWEST = candle('2024-05-06T00:15:00Z', '1.22');
const QUERY: TicketMarketQuery = {
  data: {
    market: { quote: { changePercent: '0.00' } } as TicketSnapshot,
    candles: { interval: '15m', timeZone: 'Asia/Shanghai', asOf: '', items: [OLDER, NEWEST] },
  },
  enabled: true,
  authenticated: true,
  isPending: false,
  isFetching: false,
  isError: false,
  error: null,
  dataUpdatedAt: 0,
  refetch: async () => {},
  candlesPending: false,
  candlesFetching: false,
  candlesIsError: false,
  candlesError: null,
};
const onIntervalChange = jest.fn();

async function open(changes: Partial<TicketMarketQuery> = {}) {
  // The page's text has to be in place before the chart is rendered and asks for it.
  setAssetText('<body>');
  renderWithUi(
    <TicketMarketChart
      accountScope="me"
      query={{ ...QUERY, ...changes }}
      interval="15m"
      onIntervalChange={onIntervalChange}
    />,
  );
  // Lets pending promises settle, so that the page is there before a test posts to it.
  await act(async () => {});
}

/**
 * Speaks as the page does: the scope must be the account and interval that open() renders, and the
 * time is in seconds, so the older candle goes out as 1714953600.
 */
const pick = (time: string) =>
  act(() =>
    getShownPage().post({ type: 'select', scope: 'me:15m', time: Date.parse(time) / 1000 }, ''),
  );

test('a picked candle shows its figures until the latest are asked for', async () => {
  await open();
  // Nothing is picked yet, so the legend falls back to the newest candle.
  expect(screen.getByText('MA7 1.22')).toBeOnTheScreen();
  pick(OLDER.time);
  expect(screen.getByText('2024-05-06 08:00')).toBeOnTheScreen();
  expect(screen.getByText('MA7 1.21')).toBeOnTheScreen();
  fireEvent.press(screen.getByLabelText(t('ticketMarket.latest')));
  // The strip with the time must go and the legend must return to the newest candle: both hang on
  // the same pick.
  expect(screen.queryByText('2024-05-06 08:00')).toBeNull();
  expect(screen.getByText('MA7 1.22')).toBeOnTheScreen();
});

test('without a session nothing of the candles that are still held is shown', async () => {
  // The query keeps its two candles here; only the session is missing, so the dash proves that
  // they are withheld and not just absent.
  await open({ authenticated: false });
  expect(screen.getByText(t('ticketMarket.waitingForAccount'))).toBeOnTheScreen();
  expect(screen.getByText('MA7 —')).toBeOnTheScreen();
});

test('candles that can no longer be updated stay, and say so', async () => {
  // The failed read leaves the earlier candles in the query, so the figures and the warning have
  // to appear together.
  await open({ candlesIsError: true });
  expect(screen.getByText('MA7 1.22')).toBeOnTheScreen();
  expect(screen.getByRole('alert')).toHaveTextContent(t('ticketMarket.stale'));
});

test('the chart opens over the whole screen and closes again', async () => {
  await open();
  fireEvent.press(screen.getByLabelText(t('ticketMarket.fullscreen')));
  // Only the full screen's header writes the day's change, so this text tells whether it is open.
  expect(screen.getByText('+0.00%')).toBeOnTheScreen();
  // The full screen mounts a second chart, whose own loading has to settle too.
  await act(async () => {});
  fireEvent.press(screen.getByLabelText(t('ticketMarket.exitFullscreen')));
  expect(screen.queryByText('+0.00%')).toBeNull();
});
