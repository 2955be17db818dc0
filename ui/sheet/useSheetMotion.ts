import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const MOTION = { duration: 240, easing: Easing.out(Easing.cubic) };
const CLOSING_DRAG = 90;
const CLOSING_SPEED = 800;

interface SheetMotion {
  isOpen: boolean;
  onClose: () => void;
  disableAnimation: boolean;
}

/** Slides the panel in and out and lets it be dragged down; it stays drawn until it is out. */
export function useSheetMotion({ isOpen, onClose, disableAnimation }: SheetMotion) {
  const window = useWindowDimensions();
  const [isDrawn, setIsDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setIsDrawn(true);

  /** 1 while the panel lies below the screen, 0 while it stands. */
  const hidden = useSharedValue(disableAnimation ? 0 : 1);
  const dragged = useSharedValue(0);

  useEffect(() => {
    const duration = disableAnimation ? 0 : MOTION.duration;
    hidden.set(disableAnimation ? 0 : withTiming(isOpen ? 0 : 1, MOTION));
    if (isOpen) {
      dragged.set(0);
      return;
    }
    const timer = setTimeout(() => setIsDrawn(false), duration);
    return () => clearTimeout(timer);
  }, [isOpen, disableAnimation, hidden, dragged]);

  const drag = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetY(6)
    .onUpdate((event) => dragged.set(Math.max(0, event.translationY)))
    .onEnd((event) => {
      // Also back up when it closes: the owner may refuse, and closing slides it out from anywhere.
      dragged.set(withTiming(0, MOTION));
      if (event.translationY > CLOSING_DRAG || event.velocityY > CLOSING_SPEED) onClose();
    });

  return {
    isDrawn: isOpen || (isDrawn && !disableAnimation),
    drag,
    backdropStyle: useAnimatedStyle(() => ({ opacity: 1 - hidden.get() })),
    panelStyle: useAnimatedStyle(() => ({
      transform: [{ translateY: hidden.get() * window.height + dragged.get() }],
    })),
  };
}
