/*
 * Imitates a media session without a network, and keeps in plain fields what is sent, so that
 * tests can compare it with the switches. Its steps go through `#do`, which waits in `pass`, then
 * checks that the session may still act, and changes the fields last. Tests move the other
 * participant with `meet` and `part`, and end the connection with `lose`. `disconnect` closes it
 * and stops listening to the app's state.
 */
import type {
  MediaSession,
  RtcConnectionState,
  RtcNetworkQuality,
  RtcPublication,
} from '@/im/rtc/media/mediaSession';
import type { RtcPeer } from '@/im/rtc/media/rtcPeer';
import { appState } from '@/platform/app-state/appState';
import type { Pass } from './ScriptedCallService';

const OTHER: RtcPeer = {
  userId: 'you',
  local: false,
  audio: true,
  video: false,
  speaking: false,
  mirrored: false,
};

/** A connection to the media server that does what a test says. */
export class ScriptedMediaSession implements MediaSession {
  readonly role = 'participant';
  readonly recoveryAllowed = true;
  readonly preview = false;
  readonly cameraBeautyEnabled = false;
  isClosed = false;
  isLost = false;
  microphone = false;
  camera = false;
  isSuspended = false;
  isMuted = false;
  readonly #listeners = new Set<() => void>();
  readonly #qualityListeners = new Set<(quality: RtcNetworkQuality) => void>();
  #others: readonly RtcPeer[] = [];
  /**
   * Counts how often the app left the front, so that a step can notice a departure that is already
   * over.
   */
  #departures = 0;
  /** As the real one does: the camera goes off with the app, also while it is being turned on. */
  readonly #endAppState = appState.subscribe((status) => {
    if (status === 'active') return;
    this.camera = false;
    this.#departures += 1;
  });

  constructor(
    private readonly pass: Pass,
    readonly tell: (state: RtcConnectionState) => void,
  ) {}

  /** The other one comes into the room. */
  meet(changes: Partial<RtcPeer> = {}): void {
    // Starts from `OTHER` each time, so changes given to an earlier `meet` do not last.
    this.#others = [{ ...OTHER, ...changes }];
    for (const listener of this.#listeners) listener();
  }

  /** The other one is out of the room. */
  part(): void {
    this.#others = [];
    for (const listener of this.#listeners) listener();
  }

  /** The server ends the session for good. */
  lose(): void {
    // The fields are set before `tell`, so whoever hears of the end already sees a lost room. It
    // is not closed by this; that takes `disconnect`.
    Object.assign(this, { isLost: true, microphone: false, camera: false });
    this.tell('ended');
  }

  sample(quality: RtcNetworkQuality): void {
    for (const listener of this.#qualityListeners) listener(quality);
  }

  connect = () => this.#do('connect', () => {});
  publish = ({ microphone, camera }: RtcPublication) =>
    this.#do('publish', () => Object.assign(this, { microphone, camera }), camera);
  pausePublication = () => this.publish({ microphone: false, camera: false });
  setMicrophoneEnabled = (microphone: boolean) =>
    this.#do('microphone', () => Object.assign(this, { microphone }));
  setCameraEnabled = (camera: boolean) =>
    this.#do('camera', () => Object.assign(this, { camera }), camera);
  setVideoSuspended = (isSuspended: boolean) =>
    this.#do('suspend', () => Object.assign(this, { isSuspended }));
  switchCamera = () => {
    // Phones open one camera at a time.
    this.camera = false;
    return this.#do('switch', () => Object.assign(this, { camera: true }), true);
  };
  previewCamera = async () => {};
  setCameraBeauty = async () => {};
  retryVideo = async () => {};
  ensurePeer = async () => {};

  setPlaybackMuted(isMuted: boolean): void {
    this.isMuted = isMuted;
  }

  async disconnect(): Promise<void> {
    // Set before the wait, so the session counts as closed even if `pass` fails, and steps still
    // waiting are refused.
    this.isClosed = true;
    this.#endAppState();
    Object.assign(this, { microphone: false, camera: false });
    await this.pass('disconnect');
  }

  peers(): readonly RtcPeer[] {
    const { microphone: audio, camera: video } = this;
    // The phone's own peer comes first and mirrors the current fields; the others follow.
    return [{ ...OTHER, userId: 'me', local: true, audio, video }, ...this.#others];
  }

  subscribe(listener: () => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  subscribeQuality(listener: (quality: RtcNetworkQuality) => void): () => void {
    this.#qualityListeners.add(listener);
    return () => this.#qualityListeners.delete(listener);
  }

  async #do(name: string, act: () => unknown, needsApp = false): Promise<void> {
    // Remembered before the wait. If the app leaves and returns meanwhile, the count goes from 0
    // to 1, and a camera step is cancelled although the app is in front again.
    const departures = this.#departures;
    await this.pass(name);
    const hasLeft = departures !== this.#departures || appState.current() !== 'active';
    // Checked before the other two, so a camera step that lost the app reports the cancellation
    // even in a closed or lost session.
    if (needsApp && hasLeft) throw new Error('RTC_PUBLICATION_CANCELLED');
    if (this.isClosed) throw new Error('RTC_SESSION_IDENTITY_STALE');
    if (this.isLost) throw new Error('RTC_SIGNAL_UNAVAILABLE');
    // Reached only when every check has passed, so a failed step does not apply its change.
    act();
  }
}
