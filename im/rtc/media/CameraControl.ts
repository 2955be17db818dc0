/*
 * Runs the local camera in two states: as a preview that nobody receives, and as a stream attached
 * to a producer. Each change begins a new revision of the camera, and checks after the waits drop
 * work that a later change has overtaken. The intent records what should be running and which way
 * the camera faces, so that a new connection can restore it.
 */
import { cameraBeauty } from '@/platform/rtc/cameraBeauty';
import type { RtcFacing } from '@/platform/rtc/types';
import { type LocalCaptures, releaseUnlessWanted, requireFront } from './LocalCaptures';
import { requireCapturePermission } from './requireCapturePermission';
import type { SessionScope } from './SessionScope';
import type { SessionSound } from './SessionSound';
import type { Signalling } from './signalling';

/** Shows the camera before it is sent, turns it round and filters it. */
export class CameraControl {
  constructor(
    private readonly scope: SessionScope,
    private readonly signalling: Signalling,
    private readonly captures: LocalCaptures,
    private readonly sound: SessionSound,
  ) {}

  async preview(facing: RtcFacing): Promise<void> {
    const { captures } = this;
    const revision = captures.begin('camera');
    captures.requirePublication('camera');
    // Passed along to each wait, as the user may have changed the camera or left the app
    // meanwhile.
    const requireWanted = () => {
      captures.requireLatest('camera', revision);
      requireFront();
    };
    await requireCapturePermission('camera', requireWanted);
    const stream = await captures.openCamera(facing, revision, requireWanted);
    releaseUnlessWanted(stream, requireWanted);
    // The old preview goes only when the new stream is ready and still wanted.
    captures.stopPreview();
    captures.preview = stream;
    captures.intent.facing = facing;
    this.sound.repairRoute('preview');
    this.scope.notify();
  }

  async switchTo(facing: RtcFacing): Promise<void> {
    const { captures } = this;
    captures.requirePublication('camera');
    const sent = captures.producers.get('camera');
    if (!sent && !captures.preview && captures.intent.camera) {
      // The connection is away, and the next one brings the camera back.
      captures.intent.facing = facing;
      return;
    }
    if (!sent) {
      if (!captures.preview) throw new Error('RTC_CAMERA_NOT_RUNNING');
      // Nothing is sent yet, so turning round is just a new preview; the old one is released first
      // to free the camera.
      captures.stopPreview();
      return this.preview(facing);
    }

    // Kept from before the waits, so a later clean-up goes to the connection this producer
    // belonged to.
    const { socket } = this.signalling;
    const revision = captures.begin('camera');
    // Phones open one camera at a time.
    sent.stream.release();
    // No camera runs from here on; it is set back only after the new stream is being sent.
    captures.intent.camera = false;
    const requireWanted = () => {
      captures.requireLatest('camera', revision);
      // The publication may have been closed or replaced during a wait, and the new stream must
      // not go to another one.
      if (captures.producers.get('camera') !== sent) throw new Error('RTC_PUBLICATION_CANCELLED');
      requireFront();
    };
    try {
      const stream = await captures.openCamera(facing, revision, requireWanted);
      sent.stream = releaseUnlessWanted(stream, requireWanted);
      // The producer stays and only its stream changes.
      await sent.producer.replace(stream);
      requireWanted();
    } catch (error) {
      // If another publication has taken the place, it is left alone.
      if (captures.producers.get('camera') === sent) {
        captures.closeProducer('camera');
        const data = { id: sent.producer.id };
        this.signalling.tell(socket, 'producer.close', data, 'mediasoup_camera_switch_cleanup');
      }
      this.scope.notify();
      throw error;
    }
    captures.intent.facing = facing;
    captures.intent.camera = true;
    this.sound.repairRoute('camera_switch');
    this.scope.notify();
  }

  async setBeauty(isEnabled: boolean): Promise<void> {
    const { captures } = this;
    captures.requirePublication('camera');
    const track = captures.cameraStream?.track;
    if (!track) throw new Error('RTC_CAMERA_NOT_RUNNING');
    if (!cameraBeauty) throw new Error('RTC_CAMERA_BEAUTY_UNAVAILABLE');
    await cameraBeauty(track, isEnabled);
    this.scope.requireCurrent();
    // The filter was put on the track from before the wait; if the camera has changed since, the
    // setting doesn't hold for the new one.
    if (captures.cameraStream?.track !== track) throw new Error('RTC_PUBLICATION_CANCELLED');
    captures.isBeautyEnabled = isEnabled;
    this.scope.notify();
  }
}
