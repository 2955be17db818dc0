/**
 * The page that draws the candles, in a web view of its own. The app calls `setTicketChart` and hears
 * "ready", "error" and "select". `tools/chartPage.ts` makes assets/ticket-chart.html of it.
 */
import type { ChartPageMessage } from '../chartPageMessages';
import type { FinancialChartPayload } from '../financialChartPayload';
import { createCandleChart } from './createCandleChart';

declare global {
  interface Window {
    ReactNativeWebView?: { postMessage(text: string): void };
    setTicketChart(payload: FinancialChartPayload): void;
  }
}

const tell = (message: ChartPageMessage) =>
  window.ReactNativeWebView?.postMessage(JSON.stringify(message));

function orTell<Input extends unknown[]>(work: (...input: Input) => void) {
  return (...input: Input) => {
    try {
      work(...input);
    } catch {
      tell({ type: 'error' });
    }
  };
}

orTell(() => {
  const draw = createCandleChart(document.body, (scope, time) =>
    tell({ type: 'select', scope, time }),
  );
  window.setTicketChart = orTell(draw);
  tell({ type: 'ready' });
})();
