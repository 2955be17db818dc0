/*
 * Shows the chart page in a web view and keeps it supplied with the payload. The page's HTML is
 * read once on mount; the page then reports "ready", and from there on each changed payload is
 * injected as a script. Messages come back through onMessage, which passes choices on to onSelect.
 * A failed read, a load error or an "error" message replaces the web view with the error label.
 */
import { useEffect, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { readAssetText } from '@/platform/files/readAssetText';
import type { PageMessage, WebViewHandle } from '@/platform/web-view/types';
import { WebView } from '@/platform/web-view/WebView';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';

import { buildChartScript, readChartPageMessage } from './chartPageMessages';
import type { FinancialChartPayload } from './financialChartPayload';
import { mayLoadInChart } from './mayLoadInChart';

interface OfflineFinancialChartProps {
  payload: FinancialChartPayload;
  /** The start of the chosen candle, or null. */
  onSelect: (time: number | null) => void;
  loadingLabel: string;
  errorLabel: string;
}

/** Candles, drawn by the app's own page. Fills its parent. */
export function OfflineFinancialChart(props: OfflineFinancialChartProps) {
  const { payload, onSelect, loadingLabel, errorLabel } = props;
  const view = useRef<WebViewHandle>(null);
  const [page, setPage] = useState<string | null>(null);
  // A count, not a flag: a page that starts afresh says "ready" again, and only a changed value
  // makes the effect below send the data once more.
  const [starts, setStarts] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  // Being text, it is compared by content in the effect below, so a new payload object with equal
  // data causes no second injection.
  const script = buildChartScript(payload);

  useEffect(() => {
    // Once unmounted, a late result neither sets state nor is reported.
    let isOpen = true;
    readAssetText(require('@/assets/ticket-chart.html')).then(
      (text) => isOpen && setPage(text),
      (error) => {
        if (!isOpen) return;
        setHasFailed(true);
        captureError(error, { module: 'financial-chart', action: 'chartAsset' });
      },
    );
    return () => {
      isOpen = false;
    };
  }, []);

  useEffect(() => {
    // The page defines setTicketChart before it says "ready"; a script injected earlier would find
    // no such function.
    if (starts > 0) view.current?.injectJavaScript(script);
  }, [starts, script]);

  const fail = () => {
    // Nothing sets this back, so the error label stays until the component is mounted anew.
    setHasFailed(true);
    const error = new Error('TradingView chart could not render');
    captureError(error, { module: 'financial-chart', action: 'chartRender' });
  };
  const onMessage = ({ data }: PageMessage) => {
    // Checked against the payload of the latest render, so a choice made in replaced data comes
    // back as null and falls through.
    const message = readChartPageMessage(data, payload);
    if (message?.type === 'ready') setStarts((count) => count + 1);
    else if (message?.type === 'select') onSelect(message.time);
    else if (message?.type === 'error') fail();
  };

  const isShown = page !== null && !hasFailed;
  return (
    <Box
      className={isShown ? 'flex-1' : 'flex-1 items-center justify-center px-[24px]'}
      style={{ backgroundColor: payload.palette.background }}
    >
      {isShown ? (
        <WebView
          ref={view}
          source={{ html: page }}
          style={{ backgroundColor: payload.palette.background }}
          onMessage={onMessage}
          onLoadError={fail}
          mayLoad={mayLoadInChart}
          mediaCapture="deny"
          isScalable={false}
          hasOverScroll={false}
        />
      ) : (
        <Text
          accessibilityRole={hasFailed ? 'alert' : undefined}
          size="sm"
          className="text-center text-fg-secondary"
        >
          {hasFailed ? errorLabel : loadingLabel}
        </Text>
      )}
    </Box>
  );
}
