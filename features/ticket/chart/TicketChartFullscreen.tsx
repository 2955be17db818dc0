import { useState } from 'react';
import type { ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FadingView } from '@/ui/toolkit/Appearing';
import { Box } from '@/ui/toolkit/Box';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { useTicketFullscreenOrientation } from '../shared/useTicketFullscreenOrientation';
import { FullscreenHeader } from './FullscreenHeader';
import { TicketChartPanel, type TicketChartPanelProps } from './TicketChartPanel';

interface TicketChartFullscreenProps
  extends Omit<TicketChartPanelProps, 'fullscreen' | 'onExpand'> {
  onClose: () => void;
}

interface Size {
  width: number;
  height: number;
}

/** The chart over the whole screen, which lies on its side meanwhile. */
export function TicketChartFullscreen({ onClose, ...panel }: TicketChartFullscreenProps) {
  const { top, right, bottom, left } = useSafeAreaInsets();
  const [area, setArea] = useState<Size>({ width: 0, height: 0 });
  const mustTurn = useTicketFullscreenOrientation(true);
  return (
    <Layer name="dialog" onDismiss={onClose}>
      <FadingView
        accessibilityViewIsModal
        role="dialog"
        className="flex-1 bg-brand-page-bg"
        style={{ paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left }}
      >
        <Box className="flex-1" onLayout={({ nativeEvent }) => setArea(nativeEvent.layout)}>
          <Box style={mustTurn && area.height > area.width ? turned(area) : { flex: 1 }}>
            <FullscreenHeader query={panel.query} onClose={onClose} />
            <TicketChartPanel {...panel} fullscreen />
          </Box>
        </Box>
      </FadingView>
    </Layer>
  );
}

/** Fills an upright area with what lies on its side. */
function turned({ width, height }: Size): ViewStyle {
  return {
    position: 'absolute',
    width: height,
    height: width,
    left: (width - height) / 2,
    top: (height - width) / 2,
    transform: [{ rotate: '90deg' }],
  };
}
