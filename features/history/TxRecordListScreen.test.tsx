/*
 * Renders the history screen inside real routes while the page request is mocked, so each test
 * decides what the service answers. A wrapper around the row component notes the id of a row
 * whenever it is drawn, which lets the tests tell a new row from one that was left alone. The
 * other tests follow failures, retries and the way from a row to its details. Wallet rows and the
 * selected account are set anew before each test.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { invalidateTxListCaches } from '@/payments/sent/txListInvalidation';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { fetchTxListPage } from './pages/historyPages';
import { TxRecordListScreen } from './TxRecordListScreen';
import { STRANGER, txRecord, WALLET } from './testing/txFixtures';
import { useTxDetailQuery } from './useTxDetailQuery';

/**
 * Jest lifts mock factories above the imports and lets them refer to outer variables only if their
 * names begin with "mock", so the prefix has to stay.
 */
const mockDrawn: string[] = [];

jest.mock('./pages/historyPages', () => ({
  ...jest.requireActual('./pages/historyPages'),
  fetchTxListPage: jest.fn(),
}));
// There is no native layout under Jest, so the list gets fixed sizes: a window 800 high and rows
// 80 high, which makes ten rows fit. The bounds of the first test rest on these numbers.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const inFrame = (width: number, height: number) => () => ({ x: 0, y: 0, width, height });
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: inFrame(400, 800),
    measureFirstChildLayout: inFrame(400, 800),
    measureItemLayout: inFrame(400, 80),
  };
});
// Notes the id at each render, repeats included, and then draws the real row.
jest.mock('./TxItem', () => {
  const { TxItem } = jest.requireActual('./TxItem');
  return {
    TxItem: (props: { tx: { id: string } }) => {
      mockDrawn.push(props.tx.id);
      return <TxItem {...props} />;
    },
  };
});

const fetchPage = jest.mocked(fetchTxListPage);
/**
 * Ids count up from the first number, so rows(3, 2) gives "3" and "4". All share one time and
 * therefore one day.
 */
const rows = (from: number, count: number) =>
  Array.from({ length: count }, (_, index) => txRecord(`${from + index}`, { created_at: 1e9 }));

beforeAll(initI18n);
beforeEach(() => {
  useWalletCacheStore.setState({
    wallets: [walletRow('w')],
    walletAccounts: [accountRow('w', 'a', { address: WALLET })],
  });
  getWalletSessionActions().setSelectedAccount('w', 'a', Network.BSC);
  // Emptied in place, because the mocked row holds on to this very array.
  mockDrawn.length = 0;
});

function Detail() {
  return <Text>Record {useTxDetailQuery('0').data?.id}</Text>;
}

async function open() {
  const app = renderRoutes({ record: TxRecordListScreen, 'record-detail': Detail }, '/record');
  // An empty async act lets the mocked answer arrive and the screen draw it before a test looks.
  await act(async () => {});
  return app;
}

test('a long list draws only what is in sight', async () => {
  fetchPage.mockResolvedValue({ items: rows(0, 500), page: 1, hasMore: false });
  await open();
  expect(mockDrawn.length).toBeGreaterThan(5);
  expect(mockDrawn.length).toBeLessThan(50);
});

test('a further page draws only its own rows', async () => {
  fetchPage.mockResolvedValueOnce({ items: rows(0, 3), page: 1, hasMore: true });
  await open();
  // Compared as sets, since a row may be drawn more than once.
  expect(new Set(mockDrawn)).toEqual(new Set(['0', '1', '2']));
  mockDrawn.length = 0;
  fetchPage.mockResolvedValueOnce({ items: rows(3, 2), page: 2, hasMore: false });
  fireEvent.press(screen.getByText(t('record.loadMore')));
  await act(async () => {});
  // Had the further page redrawn the rows above it, "0" to "2" would turn up here again.
  expect(new Set(mockDrawn)).toEqual(new Set(['3', '4']));
  expect(screen.queryByText(t('record.loadMore'))).toBeNull();
});

test('a further page that fails says so below the rows, where it was asked for', async () => {
  fetchPage.mockResolvedValueOnce({ items: rows(0, 3), page: 1, hasMore: true });
  await open();
  fetchPage.mockRejectedValueOnce(new Error('expired'));
  fireEvent.press(screen.getByText(t('record.loadMore')));
  await act(async () => {});
  const drawn = JSON.stringify(screen.toJSON());
  // The serialized tree keeps the order on screen. A missing notice gives -1 and fails as well.
  expect(drawn.indexOf(t('record.historyPartial'))).toBeGreaterThan(drawn.indexOf('"tx-2"'));
});

test('a row still opens after a change has emptied the index of details', async () => {
  fetchPage.mockResolvedValue({ items: rows(0, 1), page: 1, hasMore: false });
  const app = await open();
  act(() => invalidateTxListCaches());
  fireEvent.press(screen.getByTestId('tx-0'));
  await act(async () => {});
  expect(app.getPathname()).toBe('/record-detail');
  expect(screen.getByText('Record 0')).toBeTruthy();
});

test('a record opens without its list, too', async () => {
  // Tests in one file share module state, so the detail must not find what an earlier list left
  // behind.
  act(() => invalidateTxListCaches({ discardSnapshots: true }));
  fetchPage.mockResolvedValue({ items: rows(0, 2), page: 1, hasMore: false });
  renderRoutes({ 'record-detail': Detail }, '/record-detail');
  await act(async () => {});
  expect(screen.getByText('Record 0')).toBeTruthy();
});

test('a failure says so in place of the list and can be tried again', async () => {
  fetchPage.mockRejectedValueOnce(new Error('down'));
  await open();
  expect(screen.getByText(t('record.historyLoadFailed'))).toBeTruthy();
  expect(screen.queryByText(t('record.emptyLogs'))).toBeNull();
  // Neither side is the selected account, so the list stays empty although the retry brought a
  // record.
  const foreign = txRecord('0', { from_address: STRANGER, to_address: STRANGER });
  fetchPage.mockResolvedValueOnce({ items: [foreign], page: 1, hasMore: false });
  fireEvent.press(screen.getByText(t('common.retry')));
  await act(async () => {});
  expect(screen.getByText(t('record.emptyLogs'))).toBeTruthy();
});
