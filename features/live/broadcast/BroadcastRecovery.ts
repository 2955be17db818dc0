/*
 * Watches one host's broadcast and puts it back on air after a cut. Each call of look reads the
 * media session and either clears an old message, says that the connection is coming back, starts
 * a recovery or reports the room as lost. A recovery reads the room afresh, prepares the media and
 * publishes it, asking after each of these waits whether it is still wanted. There is no retry
 * loop: a failed try ends, and a later look starts the next one.
 */
import { captureError } from '@/api/log/captureError';
import type { getImLiveRoomAccess } from '@/im/requests/live/rooms';
import { t } from '@/ui/i18n/t';
import type * as liveSession from '../media/liveSession';
import type { BroadcastChoices, BroadcastScreen } from './broadcastPorts';
import { liveFailureText } from './liveFailure';

export interface BroadcastRecoveryPorts {
  /** Whether this broadcast is still wanted. */
  readonly isCurrent: () => boolean;
  /** Behind another app no camera opens. */
  readonly isInFront: () => boolean;
  readonly choices: () => BroadcastChoices;
  readonly screen: () => BroadcastScreen;
  readonly readRoom: () => ReturnType<typeof getImLiveRoomAccess>;
  readonly media: Pick<
    typeof liveSession,
    | 'getNativeLiveRoomSession'
    | 'prepareNativeLiveBroadcast'
    | 'publishPreparedNativeLiveBroadcast'
    | 'stopNativeLiveBroadcast'
    | 'cancelNativeLiveBroadcastPreview'
  >;
}

/** Brings a broadcast back that was cut, as often as it takes. */
export class BroadcastRecovery {
  /**
   * Keeps recoveries from overlapping when look is called again before one has ended.
   */
  private isRunning = false;
  /**
   * Remembers that the reconnecting message is up, so that look clears its own message once and
   * leaves other errors on the screen alone.
   */
  private saysReconnecting = false;

  constructor(
    private readonly roomId: string,
    private readonly ports: BroadcastRecoveryPorts,
  ) {}

  /** Looks after the broadcast; whoever watches it calls this at each change, and now and then. */
  readonly look = async (): Promise<void> => {
    const { ports, roomId } = this;
    if (this.isRunning || !ports.isCurrent()) return;
    const session = ports.media.getNativeLiveRoomSession(roomId);
    const screen = ports.screen();
    if (session.published) {
      if (this.saysReconnecting) screen.setError(null);
      this.saysReconnecting = false;
    } else if (session.reconnecting) {
      this.saysReconnecting = true;
      screen.setError(t('social.liveMediaReconnecting'));
    } else if (session.shouldRecover) {
      this.isRunning = true;
      await this.recover().finally(() => {
        this.isRunning = false;
      });
    } else if (!session.joined) {
      screen.setError(t('social.liveMediaDisconnected'));
      screen.setStatus('waiting');
    }
  };

  /**
   * Asked anew after each wait, since the host may have left or the session may have stopped
   * asking for recovery meanwhile.
   */
  private readonly isRecoverable = () =>
    this.ports.isCurrent() && this.ports.media.getNativeLiveRoomSession(this.roomId).shouldRecover;

  private async recover(): Promise<void> {
    const { ports, roomId, isRecoverable } = this;
    let isPrepared = false;
    const drop = (keepRecovery = false) => {
      // Lowered before the cancel is sent, so a cancel that fails inside the try block isn't sent
      // a second time by the catch.
      isPrepared = false;
      return ports.media.cancelNativeLiveBroadcastPreview(roomId, keepRecovery);
    };
    try {
      const room = await ports.readRoom();
      if (!isRecoverable()) return;
      // A room that can't be read counts as one the user may not host. A status of 'ended' shows
      // as ended; a room still live but without canHost shows as waiting.
      if (!room?.canHost || room.broadcastStatus !== 'live') {
        await ports.media.stopNativeLiveBroadcast(roomId);
        ports.screen().setStatus(room?.broadcastStatus === 'ended' ? 'ended' : 'waiting');
        await ports.screen().refresh();
        return;
      }
      // The connection may have restored the broadcast by itself while the room was being read.
      if (ports.media.getNativeLiveRoomSession(roomId).published) return;
      const choices = ports.choices();
      const { microphoneEnabled, previewMirrors, cameraFacing: facing } = choices;
      // With the camera on but the app behind another, hasCamera is false and the mode becomes
      // 'audio', even if activeMode is 'video'. The host's own choices stay untouched.
      const hasCamera = choices.cameraEnabled && ports.isInFront();
      const mode = hasCamera ? choices.activeMode : 'audio';
      await ports.media.prepareNativeLiveBroadcast(roomId, {
        mode,
        microphoneEnabled,
        previewMirrors,
        facing,
        isCurrent: isRecoverable,
      });
      // From here until publishing succeeds, a way out has to drop the preview.
      isPrepared = true;
      if (!isRecoverable()) {
        await drop();
        return;
      }
      await ports.media.publishPreparedNativeLiveBroadcast(roomId, mode);
      isPrepared = false;
      if (!isRecoverable()) {
        // By now the broadcast is published, so it has to be stopped; cancelling a preview would
        // come too late.
        await ports.media.stopNativeLiveBroadcast(roomId);
        return;
      }
      ports.screen().setError(null);
      ports.screen().setStatus('live');
    } catch (error) {
      if (isPrepared) {
        // A failing cleanup is reported by itself, so the error that caused it still reaches the
        // screen below.
        await drop(isRecoverable()).catch((failure) => this.report(failure, 'recover_cleanup'));
      }
      // Nobody waits for this broadcast any more, so the failure is neither reported nor shown.
      if (!isRecoverable()) return;
      this.report(error, 'recover');
      ports.screen().setError(liveFailureText(error, 'social.liveMediaDisconnected'));
      ports
        .screen()
        .refresh()
        .catch((failure) => this.report(failure, 'recover_refresh'));
    }
  }

  private report(error: unknown, operation: string): void {
    captureError(error, { operation: `native_im_live_host_${operation}`, roomId: this.roomId });
  }
}
