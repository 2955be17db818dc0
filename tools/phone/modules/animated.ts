/*
 * Accepts every call to the native animation module and does nothing, except that a started
 * animation reports its end through the timers.
 */
import type { Service } from '../NativeSide';

type Animation = { toValue?: number; iterations?: number };
type Ending = (result: { finished: boolean; value?: number }) => void;

const ENDLESS = -1;

/** Animations that the phone runs by itself: here they reach their end at once. */
export const animated: Service = ({ specs, timers }) => {
  const methods = Object.keys(specs.turbo.NativeAnimatedModule?.methods ?? {});
  return {
    turbo: {
      NativeAnimatedModule: {
        ...Object.fromEntries(methods.map((name) => [name, () => undefined])),
        // Comes after the spread, since it has to replace the empty function of the same name.
        startAnimatingNode: (_id: number, _node: number, animation: Animation, end: Ending) => {
          const { toValue, iterations } = animation;
          // A loop without end never calls back. The others finish with their target as the value,
          // which is undefined if the animation names none.
          if (iterations !== ENDLESS) timers.start(() => end({ finished: true, value: toValue }));
        },
      },
    },
  };
};
