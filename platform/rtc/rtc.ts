/*
 * Captures and receives media on phones by way of react-native-webrtc. Each method awaits the
 * import first; the module is evaluated once, and later calls get the same one.
 */
import { KitDevice } from './KitDevice';
import type { Rtc } from './types';

/** What phones use of WebRTC, loaded with the first call or room. */
const loadPhoneRtc = () => import('./phoneRtc');

export const rtc: Rtc = {
  captureMicrophone: async (processing) =>
    (await loadPhoneRtc()).capture({
      // The names that WebRTC's own library reads.
      audio: processing
        ? {
            googEchoCancellation: processing.echoCancellation,
            googNoiseSuppression: processing.noiseSuppression,
            googHighpassFilter: processing.highPassFilter,
            googAutoGainControl: processing.automaticGainControl,
          }
        : true,
    }),
  captureCamera: async ({ facing, width, height, frameRate }) =>
    (await loadPhoneRtc()).capture({
      video: { facingMode: facing === 'front' ? 'user' : 'environment', width, height, frameRate },
    }),
  createDevice: async (routerRtpCapabilities) => {
    const { installWebRtc, openTrack } = await loadPhoneRtc();
    // Has to come before the device is used, because the kit's handler takes `RTCPeerConnection`
    // and its like from the globals.
    installWebRtc();
    const { Device } = await import('mediasoup-client');
    // Naming the handler spares the kit from detecting the platform.
    const device = new Device({ handlerName: 'ReactNative106' });
    // Until this resolves the device has no `rtpCapabilities` to give and makes no transports.
    await device.load({ routerRtpCapabilities });
    return new KitDevice(device, openTrack);
  },
};
