/*
 * Reads and writes one string held on the device, so a text set here is what later reads return.
 */
import type { Service } from '../NativeSide';

export const clipboard: Service = ({ device }) => ({
  expo: {
    ExpoClipboard: {
      getStringAsync: () => device.clipboard,
      setStringAsync: (text: string) => {
        device.clipboard = text;
        return true;
      },
      hasStringAsync: () => device.clipboard !== '',
    },
  },
});
