/*
 * Turns a boolean into rotation styles for two faces, both driven by one shared value so that they
 * can't drift apart. With reduced motion the value jumps to its end without a timed turn.
 */
import { useEffect } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const TURN = { duration: 480, easing: Easing.inOut(Easing.cubic) };

/** The two faces of a card, of which one is seen at rest. */
export function useFlip(flipped: boolean, reducedMotion: boolean) {
  const turn = useSharedValue(0);
  useEffect(() => {
    const side = flipped ? 1 : 0;
    turn.set(reducedMotion ? side : withTiming(side, TURN));
  }, [turn, flipped, reducedMotion]);
  const frontStyle = useAnimatedStyle(() => ({
    transform: [{ perspective: 1000 }, { rotateY: `${180 * turn.get()}deg` }],
  }));
  // Half a turn ahead of the front: at 1 it reaches 360 degrees and faces the viewer.
  const backStyle = useAnimatedStyle(() => ({
    transform: [{ perspective: 1000 }, { rotateY: `${180 + 180 * turn.get()}deg` }],
  }));
  return { frontStyle, backStyle };
}
