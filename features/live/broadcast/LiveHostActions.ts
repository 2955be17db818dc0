/*
 * Lets a host pause the stream or close the whole room, with one roomAction in the state that
 * keeps the two from overlapping. Both methods check the room's rights, claim the action through
 * begin, call the service and give the claim back in a finally block. The screen is fetched again
 * through hosted after a wait, and is left alone once the ports are no longer current.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import type { LiveRoomAction } from '../room/liveRoomPresentation';
import type { BroadcastScreen } from './broadcastPorts';
import { liveFailureText } from './liveFailure';

export interface HostedRoom extends BroadcastScreen {
  readonly room: ImLiveRoomAccess | undefined;
  readonly setStreamPaused: (isPaused: boolean) => void;
  /** The room is closed: its screen goes. */
  readonly onClosed: () => void;
}

interface LiveHostActionPorts {
  readonly isCurrent: () => boolean;
  readonly hosted: () => HostedRoom;
  readonly stopBroadcast: (roomId: string) => Promise<unknown>;
  readonly closeRoom: (roomId: string) => Promise<unknown>;
  readonly leaveRoom: (roomId: string) => Promise<unknown>;
}

/** Pausing and closing a room, one at a time. */
export class LiveHostActions extends StateHolder<{ readonly roomAction: LiveRoomAction }> {
  constructor(private readonly ports: LiveHostActionPorts) {
    super({ roomAction: null });
  }

  /** Pauses the broadcast; the room stays open. False when it couldn't. */
  readonly endStream = async (): Promise<boolean> => {
    const { ports } = this;
    const { room } = ports.hosted();
    // The right to host is tested first, so a refused call doesn't touch the state.
    if (!room?.canHost || !this.begin('stopping')) return false;
    try {
      ports.hosted().setError(null);
      await ports.stopBroadcast(room.id);
      // The broadcast has been stopped, but the screen that asked is gone, so there is nothing to
      // update and the answer is false.
      if (!ports.isCurrent()) return false;
      const screen = ports.hosted();
      screen.setStreamPaused(true);
      screen.setStatus('live');
      // Not waited for: the pause has succeeded already, and refresh reports its own failure.
      void this.refresh(room.id, 'stop_refresh');
      return true;
    } catch (error) {
      if (ports.isCurrent()) {
        ports.hosted().setError(liveFailureText(error, 'social.liveStopFailed'));
      }
      return false;
    } finally {
      this.change({ roomAction: null });
    }
  };

  readonly closeRoom = async (): Promise<void> => {
    const { ports } = this;
    const { room } = ports.hosted();
    // Only an explicit false forbids closing; a room whose canClose is undefined goes through.
    if (!room?.canHost || room.canClose === false || !this.begin('closing')) return;
    const { id } = room;
    try {
      ports.hosted().setError(null);
      await ports.closeRoom(id);
      if (!ports.isCurrent()) return;
      // The room is closed by now, so a failed leave is reported but doesn't turn the closing into
      // a failure.
      await ports.leaveRoom(id).catch((error) => report(error, 'close_leave', id));
      if (!ports.isCurrent()) return;
      // The fresh record of a closed room takes this screen's place.
      void this.refresh(id, 'close_refresh');
      // Follows the start of the refresh without another isCurrent test, because the refresh
      // itself may end this screen's being current.
      ports.hosted().onClosed();
    } catch (error) {
      // Reported even when the screen is gone; the message below needs a current one.
      report(error, 'close_complete', id);
      if (ports.isCurrent()) {
        ports.hosted().setError(liveFailureText(error, 'social.liveCloseFailed'));
      }
    } finally {
      this.change({ roomAction: null });
    }
  };

  private begin(roomAction: LiveRoomAction): boolean {
    // There is no wait between this test and the claim, so of two quick taps the second finds the
    // action taken.
    if (this.getState().roomAction || !this.ports.isCurrent()) return false;
    this.change({ roomAction });
    return true;
  }

  private async refresh(roomId: string, operation: string): Promise<void> {
    await this.ports
      .hosted()
      .refresh()
      .catch((error) => report(error, operation, roomId));
  }
}

function report(error: unknown, operation: string, roomId: string): void {
  captureError(error, { operation: `native_im_live_${operation}`, roomId });
}
