/*
 * Captures media by the browser's `getUserMedia` and makes the kit's device. Captured and received
 * streams alike are registered by `BrowserStream`, which is how the video view finds them by url.
 */
import { BrowserStream, ReceivedStream } from './BrowserStream';
import { KitDevice } from './KitDevice';
import type { Rtc } from './types';

async function capture(constraints: MediaStreamConstraints): Promise<BrowserStream> {
  const stream = await navigator.mediaDevices.getUserMedia(constraints);
  return new BrowserStream(stream);
}

export const rtc: Rtc = {
  // `highPassFilter` is not passed on, as the standard constraints have no name for it.
  captureMicrophone: (processing) =>
    capture({
      audio: processing
        ? {
            echoCancellation: processing.echoCancellation,
            noiseSuppression: processing.noiseSuppression,
            autoGainControl: processing.automaticGainControl,
          }
        : true,
    }),
  captureCamera: ({ facing, width, height, frameRate }) =>
    capture({
      video: { facingMode: facing === 'front' ? 'user' : 'environment', width, height, frameRate },
    }),
  createDevice: async (routerRtpCapabilities) => {
    const { Device } = await import('mediasoup-client');
    // Here the kit detects the browser and picks its handler itself, whereas phones name theirs.
    const device = await Device.factory();
    await device.load({ routerRtpCapabilities });
    return new KitDevice(device, (track) => new ReceivedStream(track));
  },
};
