import type { CallAudio, CallAudioDevice } from './types';

type Route = { availableAudioDeviceList: unknown; selectedAudioDevice: unknown };

const listeners = new Set<(state: unknown) => void>();

/** A phone with a loudspeaker and an earpiece, as the router knows it; tests connect further devices. */
export const testCallAudio = {
  isPresent: true,
  media: null as 'audio' | 'video' | null,
  devices: ['SPEAKER_PHONE', 'EARPIECE'] as CallAudioDevice[],
  selected: 'NONE' as CallAudioDevice | 'NONE',
  /** In seconds; null while the phone doesn't ring. */
  ringtone: null as number | null,
  /** Whether the router does what it is told; a Bluetooth link takes its time. */
  obeys: (_device: CallAudioDevice) => true,
  /** Every choice of a device, in order; "automatic" gives the choice back. */
  choices: [] as (CallAudioDevice | 'automatic')[],
};
const first = { ...testCallAudio };

export function resetCallAudio(): void {
  Object.assign(testCallAudio, first, { devices: [...first.devices], choices: [] });
  listeners.clear();
}

/** The devices change: some are connected, others unplugged. */
export function tellCallAudioRoute(
  state: Route = {
    availableAudioDeviceList: testCallAudio.devices,
    selectedAudioDevice: testCallAudio.selected,
  },
): void {
  for (const listener of [...listeners]) listener(state);
}

export const countCallAudioListeners = (): number => listeners.size;

const callAudio: CallAudio = {
  start: (media) => {
    testCallAudio.media = media;
  },
  stop: () => {
    testCallAudio.media = null;
  },
  routeAutomatically: () => {
    testCallAudio.choices.push('automatic');
  },
  chooseRoute: async (device) => {
    if (device) {
      testCallAudio.choices.push(device);
      const isThere = testCallAudio.devices.includes(device);
      if (isThere && testCallAudio.obeys(device)) testCallAudio.selected = device;
    }
    // As the phone does: the list comes as JSON.
    return {
      availableAudioDeviceList: JSON.stringify(testCallAudio.devices),
      selectedAudioDevice: testCallAudio.selected,
    };
  },
  onRouteChange: (listener) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
  startRingtone: (seconds) => {
    testCallAudio.ringtone = seconds;
  },
  stopRingtone: () => {
    testCallAudio.ringtone = null;
  },
};

export function optionalCallAudio(): CallAudio | null {
  return testCallAudio.isPresent ? callAudio : null;
}

export function requireCallAudio(): CallAudio | null {
  if (!testCallAudio.isPresent) throw new Error('CALL_AUDIO_UNAVAILABLE');
  return callAudio;
}
