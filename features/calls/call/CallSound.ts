/*
 * Keeps the chosen audio output, the phone's real route and the state on the screen in step.
 * Routes come in by subscription or by reading, and both end in #apply, which shows them and falls
 * back to 'default' when the chosen output has gone. Changes go through runtime.audioControls and
 * read the route again afterwards. Results for a session that is no longer the call's are dropped.
 */
import { captureError } from '@/api/log/captureError';
import type { MediaSession } from '@/im/rtc/media/mediaSession';
import type { AudioRouteState } from '@/im/rtc/sound/audioRouteState';
import { t } from '@/ui/i18n/t';
import type { CallStore } from './CallStore';
import type { NativeImCallRuntime } from './callRuntime';
import type { CallAudioOutput } from './callState';

/** Where the sound of the call goes. Steps that change it run one after the other. */
export class CallSound {
  constructor(private readonly store: CallStore) {}

  /** Follows the phone's route from now on, and makes the first choice. Never fails. */
  async join(runtime: NativeImCallRuntime, media: MediaSession): Promise<void> {
    this.store.update({ audioOutput: null });
    const fail = (error: unknown) => this.#fail(runtime, media, error);
    // On a rejoin the earlier subscription would otherwise go on beside the new one.
    runtime.unsubscribeAudio?.();
    runtime.unsubscribeAudio = this.store.ports.sound.subscribeAudioRouteChanges(
      (route) => this.#apply(runtime, media, route),
      fail,
    );
    // Reads first, because the choice depends on which outputs the phone offers. The choice is
    // noted before it is carried out, so that #apply can tell it from one the user made.
    await this.#change(runtime, media, async () => {
      await this.#read(runtime, media);
      const output = this.#chooseFirst(runtime);
      runtime.automaticAudioOutput = output;
      return output;
    }).catch(fail);
  }

  /** What is chosen before the call is joined counts from then on. */
  readonly selectAudioOutput = async (output: CallAudioOutput): Promise<void> => {
    const { runtime } = this.store;
    if (!runtime || !this.store.isCurrent(runtime)) return;
    this.#requireOffered(output);
    // Kept even before there is a session: #chooseFirst puts it before its own choice.
    runtime.audioPreference = output;
    const { media } = runtime;
    if (!media || !runtime.mediaReady) {
      this.store.update({ audioOutput: output });
      return;
    }
    try {
      await this.#change(runtime, media, async () => {
        // Checked again, as the output may have gone while this step waited for its turn.
        this.#requireOffered(output);
        return output;
      });
    } catch (error) {
      this.#fail(runtime, media, error);
      throw error;
    }
  };

  readonly refreshAudioOutputs = async (): Promise<void> => {
    const { runtime } = this.store;
    const media = runtime?.media;
    if (!media || !runtime.mediaReady || !this.store.isCurrent(runtime)) return;
    try {
      await this.#read(runtime, media);
    } catch (error) {
      this.#fail(runtime, media, error);
      throw error;
    }
  };

  #chooseFirst(runtime: NativeImCallRuntime): CallAudioOutput {
    const { active, audioOutputs } = this.store.getState();
    if (runtime.audioPreference) return runtime.audioPreference;
    // A video call with 'default' and 'speaker' starts on the speaker; with 'bluetooth' offered
    // too, it starts on 'default', as a call without video does.
    const isLoud = active?.mediaType === 'video' && !hasHeadphones(audioOutputs);
    return isLoud && audioOutputs.includes('speaker') ? 'speaker' : 'default';
  }

  /** Takes its turn, and then shows where the sound really goes. */
  #change(
    runtime: NativeImCallRuntime,
    media: MediaSession,
    choose: () => Promise<CallAudioOutput>,
  ): Promise<void> {
    return runtime.audioControls(async () => {
      // Checked before choosing, before selecting and before reading, since the session can be
      // lost at each wait.
      if (!this.#isCurrent(runtime, media)) return;
      const output = await choose();
      if (!this.#isCurrent(runtime, media)) return;
      await this.store.ports.sound.selectAudioOutput(output);
      if (this.#isCurrent(runtime, media)) await this.#read(runtime, media);
    });
  }

  /** What the phone tells meanwhile is newer. */
  async #read(runtime: NativeImCallRuntime, media: MediaSession): Promise<void> {
    // If the revision was 4 before the reading and a route from the phone has made it 5, the
    // reading is dropped.
    const { audioRevision } = runtime;
    const route = await this.store.ports.sound.getAudioRouteState();
    if (audioRevision === runtime.audioRevision) this.#apply(runtime, media, route);
  }

  #apply(runtime: NativeImCallRuntime, media: MediaSession, route: AudioRouteState): void {
    if (!this.#isCurrent(runtime, media)) return;
    runtime.audioRevision += 1;
    // A route that arrives shows that the sound can be followed again. Only the message about the
    // sound is taken back; any other error stays.
    if (runtime.audioRouteFailed) {
      runtime.audioRouteFailed = false;
      const isShown = this.store.getState().error === t('social.callAudioOutputUnavailable');
      if (isShown) this.store.update({ error: null });
    }
    const audioOutputs = [...new Set<CallAudioOutput>(['default', ...route.availableOutputs])];
    this.store.update({
      audioOutputs,
      audioOutput: route.selectedOutput,
    });

    const { audioPreference } = runtime;
    // Two reasons to return to 'default': the user's choice is no longer offered, or headphones
    // appeared while the speaker was on by automatic choice. A speaker the user chose stays on.
    const isGone = audioPreference !== undefined && !audioOutputs.includes(audioPreference);
    const isOvertaken =
      audioPreference === undefined &&
      runtime.automaticAudioOutput === 'speaker' &&
      hasHeadphones(audioOutputs);
    if (!isGone && !isOvertaken) return;
    if (isGone) runtime.audioPreference = 'default';
    // Set before the change, whose own reading comes back here: by then neither reason holds, so
    // it doesn't start another.
    runtime.automaticAudioOutput = 'default';
    // Not awaited, because this can run within a turn that is still going on, and the new step
    // only gets its turn after that.
    this.#change(runtime, media, async () => 'default').catch((error) =>
      this.#fail(runtime, media, error),
    );
  }

  #requireOffered(output: CallAudioOutput): void {
    if (this.store.getState().audioOutputs.includes(output)) return;
    throw new Error('RTC_AUDIO_OUTPUT_UNAVAILABLE');
  }

  #fail(runtime: NativeImCallRuntime, media: MediaSession, error: unknown): void {
    if (!this.#isCurrent(runtime, media)) return;
    // CallJoin reads this too, to keep the message when the other person appears.
    runtime.audioRouteFailed = true;
    captureError(error, { operation: 'native_im_call_audio_route' });
    this.store.update({ error: t('social.callAudioOutputUnavailable') });
  }

  #isCurrent(runtime: NativeImCallRuntime, media: MediaSession): boolean {
    return this.store.isCurrent(runtime) && runtime.media === media;
  }
}

function hasHeadphones(outputs: readonly CallAudioOutput[]): boolean {
  return outputs.includes('bluetooth') || outputs.includes('headset');
}
