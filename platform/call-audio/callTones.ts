import { Asset } from 'expo-asset';
import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import type { CallTones } from './toneTypes';

export const callTones: CallTones = {
  load: async (asset) => {
    const { localUri, uri } = await Asset.fromModule(asset).downloadAsync();
    return localUri ?? uri;
  },
  createLoop: (uri) => {
    const options = { updateInterval: 1000, keepAudioSessionActive: true };
    const player = createAudioPlayer({ uri }, options);
    player.loop = true;
    player.volume = 1;
    return player;
  },
  setMode: (mode) =>
    setAudioModeAsync({
      interruptionMode: 'mixWithOthers',
      playsInSilentMode: mode === 'idle',
      allowsRecording: false,
      shouldPlayInBackground: false,
      shouldRouteThroughEarpiece: false,
    }),
};
