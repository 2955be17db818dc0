/*
 * Keeps the switches for averages and volume above both panels, so that a change made in one holds
 * in the other. The card stays mounted beneath the full screen, and each of the two has a picked
 * candle of its own.
 */
import { useState } from 'react';
import type { TicketCandleInterval } from '../shared/candles';
import type { TicketMarketQuery } from '../shared/marketState';
import { TicketChartFullscreen } from './TicketChartFullscreen';
import { TicketChartPanel } from './TicketChartPanel';

interface TicketMarketChartProps {
  accountScope: string;
  query: TicketMarketQuery;
  interval: TicketCandleInterval;
  onIntervalChange: (interval: TicketCandleInterval) => void;
}

/** The chart card, and the same chart over the whole screen when it is asked for. */
export function TicketMarketChart(props: TicketMarketChartProps) {
  const [isFullscreen, setIsFullscreen] = useState(false);
  // Averages start shown and volume hidden; the choice is lost when this component unmounts.
  const [showMA, setShowMA] = useState(true);
  const [showVolume, setShowVolume] = useState(false);
  const chart = {
    ...props,
    showMA,
    showVolume,
    onMAChange: setShowMA,
    onVolumeChange: setShowVolume,
  };
  return (
    <>
      <TicketChartPanel {...chart} onExpand={() => setIsFullscreen(true)} />
      {isFullscreen ? (
        <TicketChartFullscreen {...chart} onClose={() => setIsFullscreen(false)} />
      ) : null}
    </>
  );
}
