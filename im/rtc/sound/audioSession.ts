import { captureError } from '@/api/log/captureError';
import { optionalCallAudio, requireCallAudio } from '@/platform/call-audio/callAudio';
import {
  AUDIO_OUTPUTS,
  type AudioOutput,
  type AudioRouteState,
  parseAndroidRouteState,
  unavailable,
} from './audioRouteState';
import { LiveAudioRoute, readRoute, requireOutput } from './LiveAudioRoute';
import { prepareBluetoothAudio } from './prepareBluetoothAudio';

/** The phone's sound while people talk: whether it is in call audio, and where the sound goes. */
export interface AudioSession {
  /** "speaker" is for live rooms: it prefers connected headphones, then the loudspeaker. */
  startAudioSession(mode?: 'earpiece' | 'speaker'): Promise<void>;
  stopAudioSession(): Promise<void>;
  /** Repairs a live room's route after the media have changed; does nothing for calls. */
  ensureAudioRoute(): Promise<void>;
  selectAudioOutput(output: 'default' | AudioOutput): Promise<void>;
  /** Without a router there are no outputs, and none is selected. */
  getAudioRouteState(): Promise<AudioRouteState>;
  /** Gives a function that ends the subscription. */
  subscribeAudioRouteChanges(
    onChange: (state: AudioRouteState) => void,
    onError?: (error: unknown) => void,
  ): () => void;
}

let live: LiveAudioRoute | null = null;

export const audioSession: AudioSession = {
  startAudioSession: async (mode = 'earpiece') => {
    const router = requireCallAudio();
    if (!router) return;
    await prepareBluetoothAudio();
    await releaseLiveRoute();
    router.start(mode === 'speaker' ? 'video' : 'audio');
    router.routeAutomatically();
    if (mode !== 'speaker') return;
    const route = new LiveAudioRoute(router);
    live = route;
    try {
      await route.sync(true);
    } catch (error) {
      // Whoever has released it meanwhile says what follows.
      if (live === route) await audioSession.stopAudioSession();
      throw error;
    }
  },

  stopAudioSession: async () => {
    await releaseLiveRoute();
    optionalCallAudio()?.stop();
  },

  ensureAudioRoute: async () => {
    if (!live) return;
    optionalCallAudio()?.start('video');
    await live.repair();
  },

  selectAudioOutput: async (output) => {
    if (output !== 'default' && !AUDIO_OUTPUTS.includes(output)) {
      throw new Error('RTC_AUDIO_OUTPUT_UNSUPPORTED');
    }
    const router = optionalCallAudio();
    if (output === 'default') {
      if (live) await live.chooseAutomatically();
      else router?.routeAutomatically();
    } else if (live) {
      await live.choose(output);
    } else if (router) {
      await requireOutput(router, output);
    } else {
      throw unavailable();
    }
  },

  getAudioRouteState: async () => {
    const router = optionalCallAudio();
    return router ? readRoute(router) : { availableOutputs: [], selectedOutput: null };
  },

  subscribeAudioRouteChanges: (onChange, onError = reportRouteChange) => {
    const router = optionalCallAudio();
    if (!router) return () => {};
    return router.onRouteChange((value) => {
      let state: AudioRouteState;
      try {
        state = parseAndroidRouteState(value);
      } catch (error) {
        onError(error);
        return;
      }
      onChange(state);
    });
  },
};

async function releaseLiveRoute(): Promise<void> {
  const released = live;
  live = null;
  await released?.release();
}

function reportRouteChange(error: unknown): void {
  captureError(error, { operation: 'rtc_audio_route_changed' });
}
