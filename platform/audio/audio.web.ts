import { BrowserPlayer } from './BrowserPlayer';
import { BrowserRecorder } from './BrowserRecorder';
import type { Audio } from './types';

/** A browser records and plays at the same time, without a word to it. */
export const audio: Audio = {
  createPlayer: () => new BrowserPlayer(),
  createRecorder: (onEnd) => new BrowserRecorder(onEnd),
  setRecordingMode: async () => {},
};
