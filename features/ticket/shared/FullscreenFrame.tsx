/*
 * Puts its children in a dialog layer over the whole screen. It asks for the fullscreen
 * orientation and, where the hook reports that the content must be turned by hand, rotates it
 * inside the measured area.
 */
import { type ReactNode, useState } from 'react';
import type { ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FadingView } from '@/ui/toolkit/Appearing';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { useTicketFullscreenOrientation } from './useTicketFullscreenOrientation';

interface FullscreenFrameProps {
  onClose: () => void;
  className?: string;
  children: ReactNode;
}

interface Size {
  width: number;
  height: number;
}

/** Shows its children over the whole screen, which lies on its side meanwhile. */
export function FullscreenFrame({ onClose, className, children }: FullscreenFrameProps) {
  const { top, right, bottom, left } = useSafeAreaInsets();
  // Measured on the outer box, within the safe area insets, so turning the inner box can't change
  // the result. At the initial 0 by 0 the content isn't turned yet.
  const [area, setArea] = useState<Size>({ width: 0, height: 0 });
  const mustTurn = useTicketFullscreenOrientation(true);
  return (
    <Layer name="dialog" onDismiss={onClose}>
      <FadingView
        accessibilityViewIsModal
        role="dialog"
        className={cn('flex-1 bg-brand-page-bg', className)}
        style={{ paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left }}
      >
        <Box className="flex-1" onLayout={({ nativeEvent }) => setArea(nativeEvent.layout)}>
          <Box style={mustTurn && area.height > area.width ? turned(area) : { flex: 1 }}>
            {children}
          </Box>
        </Box>
      </FadingView>
    </Layer>
  );
}

/** Fills an upright area with what lies on its side. */
function turned({ width, height }: Size): ViewStyle {
  // The sides are swapped and the box is shifted so that both centres meet, as rotation goes
  // around the centre. An area of 400 by 800 gives a box of 800 by 400 at left -200 and top 200,
  // which fills it exactly once turned.
  return {
    position: 'absolute',
    width: height,
    height: width,
    left: (width - height) / 2,
    top: (height - width) / 2,
    transform: [{ rotate: '90deg' }],
  };
}
