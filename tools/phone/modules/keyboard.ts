/*
 * Takes keyboard commands without acting on them, and gives the whole screen, from its top left
 * corner, as the place of whichever view is asked about.
 */
import type { Service } from '../NativeSide';
import { SCREEN } from '../screen';

const ignore = () => undefined;

/** The keyboard never covers anything here. */
export const keyboard: Service = () => ({
  turbo: {
    KeyboardController: {
      getConstants: () => ({ keyboardBorderRadius: 0 }),
      preload: ignore,
      setInputMode: ignore,
      setDefaultMode: ignore,
      dismiss: ignore,
      viewPositionInWindow: async () => ({
        x: 0,
        y: 0,
        width: SCREEN.width,
        height: SCREEN.height,
      }),
    },
  },
});
