/*
 * Puts the chart panel into a frame over the whole screen, below a header that reads the same
 * query. The panel gets no onExpand here; frame and header share one way to close.
 */
import { FullscreenFrame } from '../shared/FullscreenFrame';
import { FullscreenHeader } from './FullscreenHeader';
import { TicketChartPanel, type TicketChartPanelProps } from './TicketChartPanel';

interface TicketChartFullscreenProps
  extends Omit<TicketChartPanelProps, 'fullscreen' | 'onExpand'> {
  onClose: () => void;
}

export function TicketChartFullscreen({ onClose, ...panel }: TicketChartFullscreenProps) {
  return (
    <FullscreenFrame onClose={onClose}>
      <FullscreenHeader query={panel.query} onClose={onClose} />
      <TicketChartPanel {...panel} fullscreen />
    </FullscreenFrame>
  );
}
