import { isRecord } from '@/api/isRecord';
import type { CallAudioDevice } from '@/platform/call-audio/types';

export type AudioOutput = 'speaker' | 'earpiece' | 'bluetooth' | 'headset';

export interface AudioRouteState {
  /** In the order of `AUDIO_OUTPUTS`. */
  readonly availableOutputs: readonly AudioOutput[];
  readonly selectedOutput: AudioOutput | null;
}

export const AUDIO_OUTPUTS: readonly AudioOutput[] = [
  'speaker',
  'earpiece',
  'bluetooth',
  'headset',
];

export const DEVICE_OF_OUTPUT: Readonly<Record<AudioOutput, CallAudioDevice>> = {
  speaker: 'SPEAKER_PHONE',
  earpiece: 'EARPIECE',
  bluetooth: 'BLUETOOTH',
  headset: 'WIRED_HEADSET',
};

const outputOf = (device: unknown): AudioOutput | undefined =>
  AUDIO_OUTPUTS.find((output) => DEVICE_OF_OUTPUT[output] === device);

/** Reads what the phone's router tells. Its device list may come as JSON. */
export function parseAndroidRouteState(value: unknown): AudioRouteState {
  if (!isRecord(value)) throw unavailable();
  const { availableAudioDeviceList: list, selectedAudioDevice: selected } = value;
  const devices: unknown = typeof list === 'string' ? JSON.parse(list) : list;
  if (!Array.isArray(devices) || !devices.every(outputOf)) throw unavailable();
  const availableOutputs = AUDIO_OUTPUTS.filter((output) =>
    devices.includes(DEVICE_OF_OUTPUT[output]),
  );
  if (selected === '' || selected === 'NONE') return { availableOutputs, selectedOutput: null };
  const selectedOutput = outputOf(selected);
  if (!selectedOutput || !availableOutputs.includes(selectedOutput)) throw unavailable();
  return { availableOutputs, selectedOutput };
}

/** The output that was asked for can't be had, or the router says nothing that makes sense. */
export function unavailable(): Error {
  return new Error('RTC_AUDIO_OUTPUT_UNAVAILABLE');
}
