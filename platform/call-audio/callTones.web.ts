import { Asset } from 'expo-asset';
import type { CallTones } from './toneTypes';

export const callTones: CallTones = {
  load: async (asset) => Asset.fromModule(asset).uri,
  createLoop: (uri) => {
    const element = new Audio(uri);
    element.loop = true;
    return {
      play: () => {
        // Fails when a pause comes before the first sound.
        element.play().catch(() => {});
      },
      pause: () => element.pause(),
      remove: () => element.removeAttribute('src'),
      release: () => {},
    };
  },
  setMode: async () => {},
};
