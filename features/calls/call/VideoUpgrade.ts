/*
 * Carries a wish for video between the two people of an audio call. The wish lives in the
 * reservation: it goes out to the service through #run and comes back through apply, which takes
 * what the service tells of the call. Apply also notices that the call has become a video call,
 * and then queues turning the camera on for whoever chose that. The service is asked, and the
 * camera started, only while the runtime is still the current one.
 */
import { captureError } from '@/api/log/captureError';
import type { PrivateCallReservation, VideoUpgradeAction } from '@/im/requests/privateCalls';
import { appState } from '@/platform/app-state/appState';
import { t } from '@/ui/i18n/t';
import { NativeImCallPermissionError } from '../controls/requireNativeImCallPermissions';
import type { CallStore } from './CallStore';
import type { NativeImCallRuntime } from './callRuntime';

const CAMERA_ONLY = { microphone: false, camera: true };

/** Turns a call without pictures into one with them, once both agree. Each chooses their own camera. */
export class VideoUpgrade {
  constructor(private readonly store: CallStore) {}

  readonly request = (): void => {
    if (this.#wish()) return;
    // Permission comes before the request: if asking for the camera throws, the service hears
    // nothing and the other one isn't asked.
    void this.#run('request', async (runtime) => {
      await this.#askForCamera(runtime);
      this.store.update({ videoUpgradeCameraEnabled: true });
    });
  };

  /** "cancel" is for whoever asked, anything else for the other one. */
  readonly decide = (action: Exclude<VideoUpgradeAction, 'request'>): void => {
    const wish = this.#wish();
    // With neither a wish nor a runtime both sides are undefined and isOwn is true, so the test
    // for an open wish has to stand beside it.
    const isOwn = wish === this.store.runtime?.imSession.userId;
    if (!wish || isOwn !== (action === 'cancel')) return;
    void this.#run(action, async (runtime) => {
      // Accepting with one's own camera left off asks for no permission. Where asking throws, the
      // acceptance isn't sent.
      if (action !== 'accept') this.store.update({ videoUpgradeCameraEnabled: false });
      else if (this.store.getState().videoUpgradeCameraEnabled) await this.#askForCamera(runtime);
    });
  };

  readonly toggleCamera = (): void => {
    const { videoUpgradeCameraEnabled } = this.store.getState();
    if (this.#wish()) {
      this.store.update({ videoUpgradeCameraEnabled: !videoUpgradeCameraEnabled });
    }
  };

  /** Takes what the service says of the call. */
  apply(runtime: NativeImCallRuntime, reservation: PrivateCallReservation): void {
    const { active } = this.store.getState();
    if (!active) return;
    const isVideo = reservation.mediaType === 'video';
    // Null and a missing field both become undefined, so that going from one to the other doesn't
    // count as a change.
    const wish = reservation.videoUpgradeRequestedBy ?? undefined;
    const hasChanged = wish !== (active.reservation.videoUpgradeRequestedBy ?? undefined);
    // A wish that has come from the other one, or is gone, starts the choice afresh with the
    // camera off. Once the call is a video call the choice must stay, as #turnCameraOn still reads
    // it.
    if (!isVideo && hasChanged && wish !== runtime.imSession.userId) {
      this.store.update({ videoUpgradeCameraEnabled: false });
    }
    const isUpgraded = isVideo && active.mediaType === 'audio';
    const isNews = (['status', 'ringExpiresAt'] as const).some(
      (field) => reservation[field] !== active.reservation[field],
    );
    if (isUpgraded || hasChanged || isNews) {
      this.store.updateCall({ reservation, mediaType: isVideo ? 'video' : active.mediaType });
    }
    if (isUpgraded) void runtime.controls(() => this.#turnCameraOn(runtime));
  }

  #wish(): string | undefined {
    const { active } = this.store.getState();
    const isAudio = active?.mediaType === 'audio';
    return (isAudio && active.reservation.videoUpgradeRequestedBy) || undefined;
  }

  /** While it runs, and once it has, polls that began before it tell nothing new. */
  async #run(
    action: VideoUpgradeAction,
    prepare: (runtime: NativeImCallRuntime) => Promise<void>,
  ): Promise<void> {
    const { store } = this;
    const { runtime } = store;
    const isAudio = store.getState().active?.mediaType === 'audio';
    if (!runtime || !isAudio || !store.isCurrent(runtime) || runtime.videoUpgradePending) return;
    runtime.videoUpgradePending = true;
    // Counted up at the start and again at the end: from 0 it goes to 1, then to 2. Whoever noted
    // 0 before finds another number both during the run and after it.
    runtime.videoUpgradeRevision += 1;
    try {
      await prepare(runtime);
      if (!store.isCurrent(runtime)) return;
      const { upgradeImPrivateCallVideo } = store.ports.service;
      const reservation = await upgradeImPrivateCallVideo(runtime.callId, action);
      // Only the reservation is handed on. The call's own mediaType stays "audio" even if the
      // service already answers "video", so that apply still sees the change and turns the camera
      // on.
      if (store.isCurrent(runtime)) store.updateCall({ reservation });
    } catch (error) {
      if (store.isCurrent(runtime)) store.report(error);
    } finally {
      runtime.videoUpgradePending = false;
      runtime.videoUpgradeRevision += 1;
    }
  }

  #askForCamera(runtime: NativeImCallRuntime): Promise<void> {
    return this.store.ports.requirePermissions(CAMERA_ONLY, () => this.store.isCurrent(runtime));
  }

  async #turnCameraOn(runtime: NativeImCallRuntime): Promise<void> {
    const { store } = this;
    const { media } = runtime;
    // Asked before and after the permission request, since meanwhile the user may leave the app,
    // change the choice or lose the room.
    const isWanted = () => {
      const { cameraEnabled, videoUpgradeCameraEnabled } = store.getState();
      const isCurrent = store.isCurrent(runtime) && runtime.media === media;
      const isInFront = appState.current() === 'active';
      return isCurrent && isInFront && videoUpgradeCameraEnabled && !cameraEnabled;
    };
    if (!media || !isWanted()) return;
    try {
      await this.#askForCamera(runtime);
      if (!isWanted()) return;
      await media.setCameraEnabled(true, store.getState().cameraFacing);
      if (store.isCurrent(runtime)) store.update({ cameraEnabled: true });
    } catch (error) {
      if (!store.isCurrent(runtime)) return;
      // A refused permission brings its own text and isn't logged. Other failures are logged and
      // shown as a general camera failure.
      const isRefused = error instanceof NativeImCallPermissionError;
      if (!isRefused) captureError(error, { operation: 'selfhosted_private_call' });
      store.update({ error: isRefused ? error.message : t('social.callCameraFailed') });
    }
  }
}
