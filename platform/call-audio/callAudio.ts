import { DeviceEventEmitter, NativeModules } from 'react-native';
import router from 'react-native-incall-manager';
import type { CallAudio } from './types';

/** In milliseconds: pauses and vibrations. */
const VIBRATION = [0, 1000, 1000];

const callAudio: CallAudio = {
  start: (media) => router.start({ media, auto: true }),
  stop: () => router.stop(),
  // Anything but true and false leaves the choice to the router; its types don't know that.
  routeAutomatically: () => router.setForceSpeakerphoneOn(undefined as unknown as boolean),
  chooseRoute: (device) => router.chooseAudioRoute(device),
  onRouteChange: (listener) => {
    const subscription = DeviceEventEmitter.addListener('onAudioDeviceChanged', listener);
    return () => subscription.remove();
  },
  startRingtone: (seconds) => router.startRingtone('_DEFAULT_', VIBRATION, 'default', seconds),
  stopRingtone: () => router.stopRingtone(),
};

/** Null where there is none. */
export function optionalCallAudio(): CallAudio | null {
  return NativeModules.InCallManager ? callAudio : null;
}

/** Null where the device routes the sound of calls by itself; a phone doesn't. */
export function requireCallAudio(): CallAudio | null {
  const found = optionalCallAudio();
  if (!found) throw new Error('CALL_AUDIO_UNAVAILABLE');
  return found;
}
