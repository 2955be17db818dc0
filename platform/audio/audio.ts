/*
 * Builds the phone's players and recorders, and keeps sound audible on a muted phone whichever
 * mode is set.
 */
import { setAudioModeAsync } from 'expo-audio';
import { PhonePlayer } from './PhonePlayer';
import { PhoneRecorder } from './PhoneRecorder';
import type { Audio } from './types';

export const audio: Audio = {
  createPlayer: () => new PhonePlayer(),
  createRecorder: (onEnd) => new PhoneRecorder(onEnd),
  setRecordingMode: (allowsRecording) =>
    setAudioModeAsync({ allowsRecording, playsInSilentMode: true }),
};
