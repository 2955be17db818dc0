/*
 * Draws the chart with its toolbar, legend and controls, either as a card or filling the screen.
 * Candles go from the query to the chart, and a selection comes back as a time, which is looked up
 * among the current candles to decide what the legend and the strip of figures show. The caller
 * owns the interval and the switches, while the pick and the reset counter belong to each mounted
 * panel. The chart is keyed by account and interval, so a change of either mounts a new one.
 */
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import type { TicketCandle, TicketCandleInterval } from '../shared/candles';
import type { TicketMarketQuery } from '../shared/marketState';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import { ChartControls } from './ChartControls';
import { ChartLegend } from './ChartLegend';
import { ChartMessage } from './ChartMessage';
import { ChartToolbar } from './ChartToolbar';
import { PickedCandle } from './PickedCandle';
import { TradingViewChart } from './TradingViewChart';

export interface TicketChartPanelProps {
  accountScope: string;
  query: TicketMarketQuery;
  interval: TicketCandleInterval;
  onIntervalChange: (interval: TicketCandleInterval) => void;
  showMA: boolean;
  showVolume: boolean;
  onMAChange: (isShown: boolean) => void;
  onVolumeChange: (isShown: boolean) => void;
  fullscreen?: boolean;
  /** Without it there is no button for the whole screen. */
  onExpand?: () => void;
}

interface Pick {
  interval: TicketCandleInterval;
  time: string | null;
}

/**
 * One shared list, so that renders without candles pass on the same array instead of a new one
 * each time.
 */
const NO_CANDLES: readonly TicketCandle[] = [];

export function TicketChartPanel(props: TicketChartPanelProps) {
  const { accountScope, query, interval, showMA, showVolume, fullscreen = false } = props;
  const t = useT();
  const palette = useTicketMarketTheme();
  // The card's chart takes 20.5% of the window's height, kept within 165 and 250: a window of 1000
  // gives 205, one of 700 gives 165 and one of 1300 gives 250.
  const { height } = useWindowDimensions();
  const [pick, setPick] = useState<Pick | null>(null);
  const [resetVersion, setResetVersion] = useState(0);

  // Candles may still be held after the session has ended; they are withheld here, so that nothing
  // below can show them.
  const candles = (query.authenticated && query.data?.candles?.items) || NO_CANDLES;
  // A pick counts only for the interval it was made on: one from 15m is ignored as soon as 1d is
  // shown, without having to be cleared.
  const pickedTime = pick?.interval === interval ? pick.time : null;
  // The pick is kept as a time and not as a candle, so a refreshed candle shows its new figures.
  // Without a match the last in the list stands in; an empty list gives undefined, which brings up
  // the message instead.
  const shown = candles.find(({ time }) => time === pickedTime) ?? candles.at(-1);
  // With no candles left to show, the message over the chart speaks for the failure, so this
  // warning stays away.
  const isStale = query.authenticated && query.candlesIsError && candles.length > 0;
  return (
    <Box
      className={cn('gap-[8px] px-[12px] py-[10px]', fullscreen ? 'flex-1' : 'rounded-[14px]')}
      style={{ backgroundColor: palette.surface }}
    >
      <ChartToolbar interval={interval} onIntervalChange={props.onIntervalChange} />
      <ChartLegend candle={shown} showMA={showMA} showVolume={showVolume} />
      <Box
        className={fullscreen ? 'min-h-0 flex-1' : undefined}
        style={fullscreen ? undefined : { height: Math.min(250, Math.max(165, height * 0.205)) }}
      >
        <TradingViewChart
          key={`${accountScope}:${interval}`}
          items={candles}
          interval={interval}
          accountScope={accountScope}
          showMA={showMA}
          showVolume={showVolume}
          resetVersion={resetVersion}
          fullscreen={fullscreen}
          onSelect={(time) => setPick({ interval, time })}
        />
        {pickedTime !== null && shown ? <PickedCandle candle={shown} /> : null}
        {shown ? null : <ChartMessage query={query} />}
      </Box>
      <ChartControls
        {...props}
        onLatest={() => {
          setPick(null);
          // The counter makes the payload differ even when no candle was picked and nothing else
          // has changed.
          setResetVersion(resetVersion + 1);
        }}
      />
      {isStale ? (
        <Text accessibilityRole="alert" size="xs" style={{ color: palette.sell }}>
          {t('ticketMarket.stale')}
        </Text>
      ) : null}
    </Box>
  );
}
