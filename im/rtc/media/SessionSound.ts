import { captureError } from '@/api/log/captureError';
import type { RtcSource } from '@/platform/rtc/types';
import type { MediaSessionPorts } from './mediaSession';
import type { SessionScope } from './SessionScope';

type RouteTrigger =
  'foreground' | 'playback' | 'preview' | 'camera_switch' | 'capture' | 'capture_stop';

/** The phone's call audio, started once for all connections of a session. */
export class SessionSound {
  private starting: Promise<void> | null = null;
  private isStarted = false;

  constructor(
    private readonly scope: SessionScope,
    private readonly sound: MediaSessionPorts['sound'],
  ) {}

  start(): Promise<void> {
    this.starting ??= this.sound
      .startAudioSession(this.scope.isRoom ? 'speaker' : 'earpiece')
      .then(() => {
        this.isStarted = true;
      });
    return this.starting;
  }

  /** The phone may lead a live room's sound elsewhere whenever its media change. */
  repairRoute(trigger: RouteTrigger, source?: RtcSource): void {
    if (!this.scope.isRoom || !this.isStarted || this.scope.isClosed) return;
    this.sound.ensureAudioRoute().catch((error) => {
      captureError(error, { operation: 'mediasoup_audio_route_repair', trigger, source });
    });
  }

  /** Never fails: whoever waits for it has the phone's microphone to give back. */
  async stop(): Promise<void> {
    try {
      await this.starting;
    } catch (error) {
      captureError(error, { operation: 'mediasoup_audio_start_cleanup' });
    }
    if (!this.isStarted) return;
    this.isStarted = false;
    try {
      await this.sound.stopAudioSession();
    } catch (error) {
      captureError(error, { operation: 'mediasoup_audio_stop' });
    }
  }
}
