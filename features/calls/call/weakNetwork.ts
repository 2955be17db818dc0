/*
 * Suspends the own video when the network stays poor, and resumes it when the network stays good.
 * Each quality report may start, keep or drop one timer on the runtime. When that timer fires, the
 * change goes through the runtime's controls and is checked again there. A pause also sets a
 * second timer, which tries to resume whatever the quality is by then.
 */
import type { RtcNetworkQuality } from '@/im/rtc/media/mediaSession';
import { t } from '@/ui/i18n/t';
import type { CallStore } from './CallStore';
import type { NativeImCallRuntime } from './callRuntime';

/**
 * Pausing waits longer than resuming, so a short dip costs no picture.
 */
const PAUSE_AFTER_MS = 15_000;
const RESUME_AFTER_MS = 5000;
/** A weak network may only have been weak for pictures. */
const TRY_AGAIN_AFTER_MS = 30_000;

/** Pauses the camera while the network is weak, so that people still hear each other. */
export function followNetworkQuality(
  store: CallStore,
  runtime: NativeImCallRuntime,
  quality: RtcNetworkQuality,
): void {
  if (!store.isCurrent(runtime)) return;
  runtime.networkQuality = quality;
  const { active, cameraEnabled } = store.getState();
  const isDue =
    active?.mediaType === 'video' && cameraEnabled && supports(quality, !runtime.videoSuspended);
  const pauses = !runtime.videoSuspended;
  // A report that points the same way keeps the running timer: 'poor' at 0 s and again at 10 s
  // still pauses at 15 s. Starting anew would put the step off with each report.
  if (isDue && runtime.qualityStep?.pauses === pauses) return;
  clearTimeout(runtime.qualityStep?.timer);
  runtime.qualityStep = undefined;
  if (!isDue) return;
  const step = () => {
    runtime.qualityStep = undefined;
    void changeVideoSuspension(store, runtime, pauses, true);
  };
  const timer = setTimeout(step, pauses ? PAUSE_AFTER_MS : RESUME_AFTER_MS);
  runtime.qualityStep = { pauses, timer };
}

/** Whoever switches the camera by hand has decided. */
export function forgetVideoSuspension(runtime: NativeImCallRuntime): void {
  runtime.videoSuspended = false;
  clearTimeout(runtime.videoRecoveryTimer);
}

function changeVideoSuspension(
  store: CallStore,
  runtime: NativeImCallRuntime,
  pauses: boolean,
  isByQuality: boolean,
): Promise<void> {
  const { media } = runtime;
  // Asked before and after the wait for the media, since the call, its room or the camera switch
  // may have changed meanwhile.
  const isCurrent = () =>
    store.isCurrent(runtime) && runtime.media === media && store.getState().cameraEnabled;
  return runtime.controls(async () => {
    if (!media || !isCurrent()) return;
    // The network may have turned while the step waited its turn. The later retry passes
    // isByQuality as false and skips this.
    if (isByQuality && !supports(runtime.networkQuality, pauses)) return;
    try {
      await media.setVideoSuspended(pauses);
      if (!isCurrent()) return;
      runtime.videoSuspended = pauses;
      store.update({ error: pauses ? t('social.callVideoPausedWeakNetwork') : null });
      clearTimeout(runtime.videoRecoveryTimer);
      if (!pauses) return;
      runtime.videoRecoveryTimer = setTimeout(() => {
        if (runtime.videoSuspended) void changeVideoSuspension(store, runtime, false, false);
      }, TRY_AGAIN_AFTER_MS);
    } catch (error) {
      if (isCurrent()) store.report(error);
    }
  });
}

function supports(quality: RtcNetworkQuality | undefined, pauses: boolean): boolean {
  // Other qualities, or none at all, support neither step, so they change nothing and drop a
  // waiting timer.
  return pauses ? quality === 'poor' : quality === 'good' || quality === 'excellent';
}
