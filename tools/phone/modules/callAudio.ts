/*
 * Keeps track of the output that a call's sound goes to and of whether the phone rings, and passes
 * permission questions on to the device. Changes of output reach the app as an event, and the
 * ringing is a flag on the device.
 */
import type { Service } from '../NativeSide';
import { putAside } from '../putAside';

const ignore = () => undefined;

/** As the other half of the app's permissions is named. */
const nameOf = (permission: string): string =>
  permission.replace(/^.*\.CAMERA$/, 'camera').replace(/^.*\.RECORD_AUDIO$/, 'microphone');

/** Rings, and sends the sound of a call to one of the phone's two outputs. */
export const callAudio: Service = (run) => {
  const { device, tell } = run;
  const outputs = ['SPEAKER_PHONE', 'EARPIECE'];
  let selected = 'NONE';
  const describe = () => ({
    availableAudioDeviceList: JSON.stringify(outputs),
    selectedAudioDevice: selected,
  });
  const select = (output: string) => {
    // An unknown output or the current one changes nothing and sends no event.
    if (!outputs.includes(output) || output === selected) return;
    // Set before telling, because describe reads it.
    selected = output;
    tell('onAudioDeviceChanged', describe());
  };
  // Turns "android.permission.CAMERA" into "camera"; names other than the two known ones pass
  // unchanged.
  const read = (name: string) => device.permissions.read(nameOf(name));
  return {
    turbo: {
      InCallManager: {
        start: (media: string) => select(media === 'video' ? 'SPEAKER_PHONE' : 'EARPIECE'),
        stop: ignore,
        setForceSpeakerphoneOn: ignore,
        chooseAudioRoute: async (output: string) => {
          select(output);
          // Returns the output now in use, even if the wanted one was ignored.
          return describe();
        },
        startRingtoneWithVibration: () => {
          device.isRinging = true;
        },
        stopRingtone: () => {
          device.isRinging = false;
        },
      },
      PermissionsAndroid: {
        checkPermission: async (name: string) => read(name).granted,
        requestPermission: async (name: string) => {
          // Only a permission not yet granted puts the app aside first; the request to the device
          // follows once that is over.
          if (!read(name).granted) await putAside(run);
          return device.permissions.request(nameOf(name)).status;
        },
      },
    },
  };
};
