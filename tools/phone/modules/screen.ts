/*
 * Accepts requests about screen capture, bars, background colour, orientation and keeping awake;
 * all of them share one function that does nothing and returns undefined.
 */
import type { Service } from '../NativeSide';

const ignore = () => undefined;

/** What the app asks of the screen around it. */
export const screen: Service = () => ({
  expo: {
    ExpoScreenCapture: { preventScreenCapture: ignore, allowScreenCapture: ignore },
    ExpoNavigationBar: { setStyle: ignore, setHidden: ignore },
    ExpoSystemUI: { setBackgroundColorAsync: ignore },
    ExpoScreenOrientation: { lockAsync: ignore },
    ExpoKeepAwake: { activate: ignore, deactivate: ignore },
  },
});
