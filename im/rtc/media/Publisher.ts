/*
 * Turns microphone and camera into producers on the send transport, and ends them again. Starts
 * and stops run through change, which takes a new revision from LocalCaptures; the steps of a
 * start keep checking it, so a later call cancels an earlier one. A start gets permission, then a
 * stream, then the transport, and only when the producer exists is the source entered as sent. A
 * stop ends the capture on this side first and tells the server afterwards.
 */
import { captureError } from '@/api/log/captureError';
import type { ProduceOptions, RtcFacing, RtcSource, RtcStream } from '@/platform/rtc/types';
import { CAMERA_FRAME_RATE, type LocalCaptures } from './LocalCaptures';
import type { MediaTransports } from './MediaTransports';
import type { RtcPublication } from './mediaSession';
import { requireCapturePermission } from './requireCapturePermission';
import { assertRtcPublication } from './rtcGrant';
import type { SessionScope } from './SessionScope';
import type { SessionSound } from './SessionSound';
import { type Signalling, SocketClose } from './signalling';

/**
 * restore matches outcomes to sources by their place in this list.
 */
const SOURCES: readonly RtcSource[] = ['microphone', 'camera'];
const SENDING: Readonly<Record<RtcSource, Partial<ProduceOptions>>> = {
  microphone: { codecOptions: { opusDtx: true, opusFec: true } },
  camera: { encodings: [{ maxBitrate: 1_350_000, maxFramerate: CAMERA_FRAME_RATE }] },
};

/** Sends microphone and camera to the room, and takes them back. */
export class Publisher {
  constructor(
    private readonly scope: SessionScope,
    private readonly signalling: Signalling,
    private readonly transports: MediaTransports,
    private readonly captures: LocalCaptures,
    private readonly sound: SessionSound,
  ) {}

  /** Both, or neither. */
  async publish({ microphone, camera, facing }: RtcPublication): Promise<void> {
    try {
      // A moderator's mute turns the wish into a stop here, so the camera can still go out;
      // setCapture with true would throw for a muted microphone.
      await this.setCapture('microphone', microphone && !this.scope.grant?.microphoneMuted);
      await this.setCamera(camera, facing ?? this.captures.intent.facing);
    } catch (error) {
      // Takes back both, including a microphone that was started before the camera failed.
      await this.pause();
      throw error;
    }
  }

  async pause(): Promise<void> {
    await Promise.all(SOURCES.map((source) => this.setCapture(source, false)));
  }

  setCamera(isEnabled: boolean, facing: RtcFacing): Promise<void> {
    // Kept even when the camera goes off, so that the next start without a facing of its own uses
    // it.
    this.captures.intent.facing = facing;
    return this.setCapture('camera', isEnabled);
  }

  async setCapture(source: RtcSource, isEnabled: boolean): Promise<void> {
    // Only a start needs a current session; a stop has to work after its end too.
    if (isEnabled) this.scope.requireCurrent();
    // The wish is cleared first and set again by start once the source is really sent, so a start
    // that fails leaves nothing to restore.
    this.captures.intent[source] = false;
    await this.change(source, isEnabled);
  }

  /** Sends again what was sent before a loss, as far as the new grant lets it; gives what failed. */
  async restore(): Promise<{ source: RtcSource; error: unknown }[]> {
    const { intent } = this.captures;
    const { grant } = this.scope;
    // Without a grant both are undefined, which counts as no. With canPublish but neither video
    // rights nor an open microphone, both sources are stopped and their wishes cleared.
    const mayRestore: Readonly<Record<RtcSource, boolean | undefined>> = {
      microphone: grant?.canPublish && !grant.microphoneMuted,
      camera: grant?.canPublish && grant.canPublishVideo,
    };
    // Calls change directly for what comes back: setCapture would clear the wish, and a connection
    // lost on the way would then forget the source. One source failing doesn't keep the other from
    // returning.
    const outcomes = await Promise.allSettled(
      SOURCES.map((source) =>
        intent[source] && mayRestore[source]
          ? this.change(source, true)
          : this.setCapture(source, false),
      ),
    );
    return outcomes.flatMap((outcome, index) => {
      const source = SOURCES[index];
      return source && outcome.status === 'rejected' ? [{ source, error: outcome.reason }] : [];
    });
  }

  async setVideoSuspended(paused: boolean): Promise<void> {
    this.scope.requireCurrent();
    assertRtcPublication(this.scope.grant, true);
    const sent = this.captures.producers.get('camera');
    if (!sent) return;
    // The server is asked first; if it refuses, the local producer stays as it was.
    await this.signalling.request('producer.pause', { id: sent.producer.id, paused });
    this.scope.requireCurrent();
    if (paused) sent.producer.pause();
    else sent.producer.resume();
    this.scope.notify();
  }

  private async change(source: RtcSource, isEnabled: boolean): Promise<void> {
    const { socket } = this.signalling;
    // Taken before the first await, so the order of the calls decides which one counts, not the
    // order in which they finish.
    const revision = this.captures.begin(source);
    try {
      await (isEnabled ? this.start(source, revision) : this.stop(source));
    } catch (error) {
      // What fails for want of a connection stays wanted: the next one brings it back.
      const isConnected = this.signalling.isOpen && this.signalling.socket === socket;
      // After a newer call the wish belongs to that one and must not be touched here.
      if (isConnected && this.captures.isLatest(source, revision)) {
        this.captures.intent[source] = false;
      }
      throw error;
    } finally {
      // Comes before clearIdleWatch, since a source still noted as publishing would make the send
      // transport look needed and keep its watch.
      this.captures.endPublishing(source, revision);
      this.transports.clearIdleWatch();
    }
  }

  private async stop(source: RtcSource): Promise<void> {
    const { scope, signalling, captures } = this;
    if (source === 'camera') captures.stopPreview();
    // Read first, because closeProducer removes the entry that holds the id.
    const id = captures.producers.get(source)?.producer.id;
    captures.closeProducer(source);
    scope.notify();
    this.sound.repairRoute('capture_stop', source);
    const isReachable = scope.isOwned && scope.grant !== null && !scope.areIceServersExpired;
    // What was never sent needs no message, and without a usable connection there is nobody to
    // tell; the capture has ended in any case.
    if (id === undefined || !isReachable || !signalling.isOpen) return;
    const { socket } = signalling;
    try {
      await signalling.request('producer.close', { id });
    } catch (error) {
      captureError(error, { operation: 'mediasoup_capture_stop_signal', source });
      // The room would go on listening to it.
      if (!scope.isClosed && signalling.socket === socket) signalling.close(SocketClose.RECONNECT);
    }
  }

  private async start(source: RtcSource, revision: number): Promise<void> {
    const { captures } = this;
    const requireWanted = () => captures.requireLatest(source, revision);
    requireWanted();
    // Already being sent: the producer stays and only the wish is renewed. The new revision has
    // still cancelled any start under way.
    if (captures.producers.has(source)) {
      captures.intent[source] = true;
      return;
    }
    await requireCapturePermission(source, requireWanted);
    const stream = await this.openStream(source, revision, requireWanted);
    try {
      await this.send(source, stream, revision, requireWanted);
    } catch (error) {
      // Covers a camera taken over from the preview as well; the preview is emptied with it, or it
      // would go on showing a released stream.
      stream.release();
      if (captures.preview === stream) captures.preview = null;
      this.scope.notify();
      throw error;
    }
  }

  /** A camera that is on already is the one to send. */
  private async openStream(
    source: RtcSource,
    revision: number,
    requireWanted: () => void,
  ): Promise<RtcStream> {
    const { captures } = this;
    if (source === 'microphone') return captures.openMicrophone(requireWanted);
    return captures.preview ?? captures.openCamera(captures.intent.facing, revision, requireWanted);
  }

  private async send(
    source: RtcSource,
    stream: RtcStream,
    revision: number,
    requireWanted: () => void,
  ): Promise<void> {
    const { captures, signalling } = this;
    const transport = await this.transports.openSend();
    requireWanted();
    // From here the send transport counts as needed, so a loss during the revival can lead to a
    // reconnect.
    captures.beginPublishing(source, revision);
    await this.transports.reviveSend(transport, requireWanted);
    // Noted before produce, so that a cancellation is addressed to the connection on which the
    // producer was made.
    const { socket } = signalling;
    const producer = await transport.produce({ stream, source, ...SENDING[source] });
    try {
      requireWanted();
    } catch (error) {
      // The server already knows this producer. If revision 4 gets here after revision 5 has
      // begun, its producer is closed on both sides, and the caller releases the stream.
      producer.close();
      const data = { id: producer.id };
      signalling.tell(socket, 'producer.close', data, 'mediasoup_cancel_publication');
      throw error;
    }
    // The stream now belongs to this entry, and closeProducer will release it. Emptying the
    // preview below keeps stopPreview from releasing it while it is being sent.
    captures.producers.set(source, { producer, stream });
    captures.intent[source] = true;
    if (captures.preview === stream) captures.preview = null;
    this.sound.repairRoute('capture', source);
    this.scope.notify();
  }
}
