import type { CallTones } from './toneTypes';

/** What has been done to each loop, in the order of their making. */
export const testLoops: string[][] = [];
/** Every mode that was set. */
export const toneModes: string[] = [];

export const callTones: CallTones = {
  load: async () => 'file:///tone.wav',
  createLoop: () => {
    const steps: string[] = [];
    testLoops.push(steps);
    return {
      play: () => steps.push('play'),
      pause: () => steps.push('pause'),
      remove: () => steps.push('remove'),
      release: () => steps.push('release'),
    };
  },
  setMode: async (mode) => {
    toneModes.push(mode);
  },
};
