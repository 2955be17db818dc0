import { createLiveStore } from './createLiveStore';

/** This device as a speaker in somebody else's room. */
export interface NativeLiveCohostState {
  readonly roomId: string | null;
  readonly connected: boolean;
  /** While true, no promotion to the microphone begins. */
  readonly busy: boolean;
  readonly cameraEnabled: boolean;
}

export const NO_COHOST: NativeLiveCohostState = {
  roomId: null,
  connected: false,
  busy: false,
  cameraEnabled: false,
};

const store = createLiveStore(NO_COHOST);

export const getNativeLiveCohostState = store.get;
export const subscribeNativeLiveCohost = store.subscribe;
export const setNativeLiveCohostState = store.set;
