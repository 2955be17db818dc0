import { appState } from '@/platform/app-state/appState';
import type { RtcFacing } from '@/platform/rtc/types';
import { createCallControls, type RunCallControl } from '../controls/createCallControls';
import type { CallPermissions } from '../controls/requireNativeImCallPermissions';
import type { CallStore } from './CallStore';
import type { NativeImCallRuntime } from './callRuntime';
import { forgetVideoSuspension } from './weakNetwork';

const MICROPHONE = { microphone: true, camera: false };
const CAMERA = { microphone: false, camera: true };

/**
 * Microphone, camera and playback. Before the room is joined, and while it is joined anew, they only say what
 * is wanted: the join does it.
 */
export class CallSwitches {
  readonly #run: RunCallControl;

  constructor(private readonly store: CallStore) {
    this.#run = createCallControls({
      getCallId: () => {
        const { runtime } = store;
        const isRinging = store.getState().active?.stage === 'incoming';
        return runtime && !isRinging && store.isCurrent(runtime) ? runtime.callId : null;
      },
      setError: (error) => store.update({ error }),
    });
  }

  // A press asks for the opposite of what was shown then, however late its turn comes.
  readonly toggleMicrophone = (): void => {
    const { store } = this;
    const microphoneEnabled = !store.getState().microphoneEnabled;
    const asks = microphoneEnabled ? MICROPHONE : undefined;
    this.#switch('native_im_call_microphone', asks, async (runtime) => {
      if (runtime.mediaReady) await runtime.media?.setMicrophoneEnabled(microphoneEnabled);
      if (store.isCurrent(runtime)) store.update({ microphoneEnabled });
    });
  };

  readonly toggleCamera = (): void => {
    const { store } = this;
    if (store.getState().active?.mediaType !== 'video') return;
    const cameraEnabled = !store.getState().cameraEnabled;
    const asks = cameraEnabled ? CAMERA : undefined;
    this.#switch('native_im_call_camera', asks, async (runtime) => {
      // Whoever has left the app meanwhile isn't filmed.
      if (cameraEnabled && appState.current() !== 'active') return;
      const { cameraFacing } = store.getState();
      if (runtime.mediaReady) await runtime.media?.setCameraEnabled(cameraEnabled, cameraFacing);
      if (!store.isCurrent(runtime)) return;
      forgetVideoSuspension(runtime);
      store.update({ cameraEnabled });
    });
  };

  readonly switchCamera = (): void => {
    const { store } = this;
    if (store.getState().active?.mediaType !== 'video') return;
    const asks = store.getState().cameraEnabled ? CAMERA : undefined;
    this.#switch('native_im_call_switch_camera', asks, async (runtime) => {
      const { cameraEnabled, cameraFacing: current } = store.getState();
      const cameraFacing = current === 'front' ? 'back' : 'front';
      if (runtime.mediaReady && cameraEnabled) await this.#turnCamera(runtime, cameraFacing);
      if (store.isCurrent(runtime)) store.update({ cameraFacing });
    });
  };

  readonly togglePlaybackMute = (): void => {
    const runtime = this.#findChangeable();
    if (!runtime) return;
    const playbackMuted = !this.store.getState().playbackMuted;
    try {
      if (runtime.mediaReady) runtime.media?.setPlaybackMuted(playbackMuted);
      this.store.update({ playbackMuted });
    } catch (error) {
      this.store.report(error);
    }
  };

  /** Leaving the app turns the camera off, and it stays off. Where a call only rings, none is on yet. */
  readonly leaveApp = (): void => {
    const { runtime } = this.store;
    const isRinging = this.store.getState().active?.stage === 'incoming';
    if (!runtime || (isRinging && !runtime.answerFlight)) return;
    // It said that the camera is paused.
    if (runtime.videoSuspended) this.store.update({ error: null });
    forgetVideoSuspension(runtime);
    this.store.update({ cameraEnabled: false });
  };

  /** The running camera ends first: where the other one doesn't start, none is on. */
  async #turnCamera(runtime: NativeImCallRuntime, facing: RtcFacing): Promise<void> {
    const { media } = runtime;
    try {
      await media?.switchCamera(facing);
    } catch (error) {
      // Another room has been told what is wanted.
      if (media && runtime.media === media && this.store.isCurrent(runtime)) {
        this.store.update({ cameraEnabled: false });
        forgetVideoSuspension(runtime);
        await media.setCameraEnabled(false, facing);
      }
      throw error;
    }
  }

  #switch(
    operation: string,
    permissions: CallPermissions | undefined,
    step: (runtime: NativeImCallRuntime) => Promise<void>,
  ): void {
    const runtime = this.#findChangeable();
    if (runtime?.mediaReady) void this.#run(operation, () => step(runtime), permissions);
    else if (runtime) void step(runtime);
  }

  #findChangeable(): NativeImCallRuntime | null {
    const { runtime } = this.store;
    if (!runtime || !this.store.isCurrent(runtime)) return null;
    const isJoining = this.store.getState().active?.stage === 'connecting' && !runtime.mediaReady;
    return isJoining ? null : runtime;
  }
}
