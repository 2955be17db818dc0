import { act, screen } from '@testing-library/react-native';
import { CHART_MAKER_HOST } from '@/config/deployment';
import { setAssetText } from '@/platform/files/readAssetText.node';
import { openAddress } from '@/platform/open-address/openAddress';
import { getShownPage } from '@/platform/web-view/WebView.node';
import { renderWithUi } from '../testing/renderWithUi';
import type { FinancialChartPayload } from './financialChartPayload';
import { OfflineFinancialChart } from './OfflineFinancialChart';

jest.mock('@/api/log/captureError', () => ({ captureError: jest.fn() }));
// Has to return a promise, because mayLoadInChart chains a catch to the result.
jest.mock('@/platform/open-address/openAddress', () => ({ openAddress: jest.fn(async () => {}) }));

const onSelect = jest.fn();

const payload = (scope: string): FinancialChartPayload => ({
  scope,
  fontSize: 10,
  showMA: false,
  showVolume: false,
  resetVersion: 0,
  fullscreen: false,
  intraday: true,
  palette: { background: '', text: '', grid: '', up: '', down: '', ma7: '', ma25: '' },
  items: [{ time: 900, open: 1, high: 1, low: 1, close: 1, volume: 1, ma7: null, ma25: null }],
});
const chart = (scope: string) => (
  <OfflineFinancialChart
    payload={payload(scope)}
    onSelect={onSelect}
    loadingLabel="loading"
    errorLabel="failed"
  />
);
const post = (message: unknown) => act(() => getShownPage().post(message, 'about:blank'));

async function open(scope: string) {
  const view = renderWithUi(chart(scope));
  // Lets the pending read of the asset settle, so that the page has replaced the loading label
  // before a test goes on.
  await act(async () => {});
  return view;
}

beforeEach(() => {
  setAssetText('<body>');
  onSelect.mockClear();
});

test('the page gets the latest data each time it says that it is ready, and no script in them', async () => {
  const { rerender } = await open('first');
  rerender(chart('</script>'));
  // Data that changes before the page is ready is not queued: the first "ready" sends only the
  // latest payload.
  expect(getShownPage().injected).toEqual([]);
  await post({ type: 'ready' });
  await post({ type: 'ready' });
  const { injected } = getShownPage();
  expect(injected).toHaveLength(2);
  expect(injected[0]).toContain('"scope":"\\u003c/script>"');
  expect(injected[1]).toBe(injected[0]);
  // New data after "ready" goes out at once, without another message from the page.
  rerender(chart('third'));
  expect(injected).toHaveLength(3);
});

test('only candles that are on the chart can be chosen', async () => {
  await open('1h');
  // The first has a known time but another scope, the second the right scope but no candle at 901.
  // Both are dropped.
  await post({ type: 'select', scope: '15m', time: 900 });
  await post({ type: 'select', scope: '1h', time: 901 });
  expect(onSelect).not.toHaveBeenCalled();
  await post({ type: 'select', scope: '1h', time: 900 });
  // Null clears the choice, so it needs no matching candle.
  await post({ type: 'select', scope: '1h', time: null });
  expect(onSelect.mock.calls).toEqual([[900], [null]]);
});

// The text "null" is valid JSON but holds no message, so it ends the chart just as broken text
// does.
test.each([[{ type: 'error' }], ['no JSON'], ['null']])('%j ends the chart', async (message) => {
  await open('1h');
  await post(message);
  expect(screen.getByRole('alert')).toHaveTextContent('failed');
  expect(screen.queryByTestId('web-view')).toBeNull();
});

test('a chart without its page says so', async () => {
  setAssetText(null);
  await open('1h');
  expect(screen.getByRole('alert')).toHaveTextContent('failed');
});

test('no link leads the chart elsewhere; the one to its maker opens outside the app', async () => {
  await open('1h');
  const { mayLoad } = getShownPage().props;
  const root = `https://${CHART_MAKER_HOST}/`;
  // Only the first counts as the maker's link, and it opens without its query. The second has
  // another path, the third merely contains the address, and the fourth has another scheme.
  const links = [`${root}?utm=1`, `${root}chart`, `https://evil.example/?${root}`, 'intent://x'];
  for (const url of links) expect(mayLoad?.({ url })).toBe(false);
  expect(jest.mocked(openAddress).mock.calls).toEqual([[root]]);
});
