import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { cameraBeauty } from '@/platform/rtc/cameraBeauty';
import type { Rtc, RtcFacing, RtcProducer, RtcSource, RtcStream } from '@/platform/rtc/types';
import type { RoomState } from './RoomState';
import { assertRtcPublication } from './rtcGrant';
import type { SessionScope } from './SessionScope';

export const CAMERA_FRAME_RATE = 24;
const CAMERA = { width: 1280, height: 720, frameRate: CAMERA_FRAME_RATE };
const ROOM_MICROPHONE = {
  echoCancellation: true,
  noiseSuppression: true,
  highPassFilter: true,
  automaticGainControl: false,
};

interface LocalProducer {
  readonly producer: RtcProducer;
  stream: RtcStream;
}

/** This device's microphone and camera: what is wanted, what runs, and what is sent of it. */
export class LocalCaptures {
  /** What the next connection brings back. */
  readonly intent = { microphone: false, camera: false, facing: 'back' as RtcFacing };
  readonly producers = new Map<RtcSource, LocalProducer>();
  /** A camera that nobody else sees yet. */
  preview: RtcStream | null = null;
  isBeautyEnabled = false;
  /** Each start and each stop of a source counts it up, which cancels the earlier ones. */
  private readonly revisions = { camera: 0, microphone: 0 };
  private readonly publishing = new Map<RtcSource, number>();

  constructor(
    private readonly scope: SessionScope,
    private readonly room: RoomState,
    private readonly rtc: Rtc,
  ) {}

  get cameraStream(): RtcStream | null {
    return this.preview ?? this.producers.get('camera')?.stream ?? null;
  }

  /** Whether something is sent, or about to be. */
  get isSending(): boolean {
    return (
      this.producers.size > 0 ||
      [...this.publishing].some(([source, revision]) => this.isLatest(source, revision))
    );
  }

  /** Cancels what is under way for the source; gives the number that stands for what begins now. */
  begin(source: RtcSource): number {
    this.revisions[source] += 1;
    return this.revisions[source];
  }

  isLatest(source: RtcSource, revision: number): boolean {
    return this.revisions[source] === revision;
  }

  beginPublishing(source: RtcSource, revision: number): void {
    this.publishing.set(source, revision);
  }

  endPublishing(source: RtcSource, revision: number): void {
    if (this.publishing.get(source) === revision) this.publishing.delete(source);
  }

  requirePublication(source: RtcSource): void {
    this.scope.requireCurrent();
    const { grant } = this.scope;
    assertRtcPublication(grant, true);
    if (source === 'camera' && !grant?.canPublishVideo) {
      throw new Error('RTC_CAMERA_PUBLICATION_FORBIDDEN');
    }
    if (source === 'microphone' && grant?.microphoneMuted) {
      throw new Error('RTC_MICROPHONE_MODERATOR_MUTED');
    }
  }

  requireLatest(source: RtcSource, revision: number): void {
    this.requirePublication(source);
    if (!this.isLatest(source, revision)) throw new Error('RTC_PUBLICATION_CANCELLED');
  }

  openMicrophone(requireWanted: () => void): Promise<RtcStream> {
    const capture = this.rtc.captureMicrophone(this.scope.isRoom ? ROOM_MICROPHONE : undefined);
    return keepIfWanted(capture, requireWanted);
  }

  /** With the filter, if that is on. */
  async openCamera(
    facing: RtcFacing,
    revision: number,
    requireWanted: () => void,
  ): Promise<RtcStream> {
    requireFront();
    const capture = this.rtc.captureCamera({ ...CAMERA, facing });
    const stream = await keepIfWanted(capture, requireWanted);
    if (!this.isBeautyEnabled) return stream;
    return keepIfWanted(
      this.restoreBeauty(stream, revision).then(() => stream),
      requireWanted,
    );
  }

  closeProducer(source: RtcSource): void {
    const sent = this.producers.get(source);
    if (!sent) return;
    this.producers.delete(source);
    sent.producer.close();
    sent.stream.release();
    if (source === 'microphone') this.room.silence(this.scope.userId);
  }

  stopPreview(): void {
    if (!this.preview) return;
    this.preview.release();
    this.preview = null;
    this.scope.notify();
  }

  /** Ends all that runs, and cancels what is about to. What is wanted stays. */
  stop(): void {
    for (const source of ['camera', 'microphone'] as const) {
      this.begin(source);
      this.closeProducer(source);
    }
    this.publishing.clear();
    this.stopPreview();
  }

  /** The source may no longer be sent. */
  forbid(source: RtcSource): void {
    this.begin(source);
    this.intent[source] = false;
    if (source === 'camera') this.stopPreview();
    this.closeProducer(source);
  }

  private async restoreBeauty(stream: RtcStream, revision: number): Promise<void> {
    try {
      await cameraBeauty?.(stream.track, true);
    } catch (error) {
      captureError(error, { operation: 'mediasoup_restore_camera_beauty' });
      if (!this.scope.isOwned || !this.isLatest('camera', revision)) return;
      this.isBeautyEnabled = false;
      this.scope.notify();
    }
  }
}

/** Nobody is filmed behind another app. */
export function requireFront(): void {
  if (appState.current() !== 'active') throw new Error('RTC_PUBLICATION_CANCELLED');
}

async function keepIfWanted(
  capture: Promise<RtcStream>,
  requireWanted: () => void,
): Promise<RtcStream> {
  return releaseUnlessWanted(await capture, requireWanted);
}

/** Gives the stream; one that came too late is released, and fails. */
export function releaseUnlessWanted(stream: RtcStream, requireWanted: () => void): RtcStream {
  try {
    requireWanted();
    return stream;
  } catch (error) {
    stream.release();
    throw error;
  }
}
