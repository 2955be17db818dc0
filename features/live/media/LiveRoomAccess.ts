import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { clock } from '@/platform/clock/clock';
import { logNativeLiveDebug, nativeLiveErrorDetails } from './liveDebugLog';

export interface LiveRoomAccessState {
  readonly room: ImLiveRoomAccess | undefined;
  /** Nothing can be shown yet: what refreshes a room isn't seen. */
  readonly loading: boolean;
  /** The room has ended, or is closed to the user. */
  readonly unavailable: boolean;
}

interface LiveRoomAccessPorts {
  readonly read: (previous?: ImLiveRoomAccess) => Promise<ImLiveRoomAccess | undefined>;
  readonly leave: () => Promise<void>;
}

/** By these the service says that a room is gone, or closed to the user. */
const CLOSED_CODES: readonly number[] = [40001, 40004, 40005];

/** One room's record, as fresh as its last reading. */
export class LiveRoomAccess extends StateHolder<LiveRoomAccessState> {
  private attempt = 0;

  constructor(
    private readonly roomId: string,
    private readonly ports: LiveRoomAccessPorts,
  ) {
    super({ room: undefined, loading: true, unavailable: false });
  }

  /** Fails only when the room may still be there, so that whoever polls asks again. */
  async load(isCurrent: () => boolean): Promise<void> {
    if (!isCurrent()) return;
    const { roomId } = this;
    const { room: previous } = this.getState();
    this.attempt += 1;
    const startedAt = clock.now();
    const details = { attempt: this.attempt, roomId };
    logNativeLiveDebug('room.access.start', { ...details, hadRoom: previous !== undefined });
    this.change({ loading: previous === undefined, unavailable: false });
    try {
      const room = await this.ports.read(previous);
      const elapsedMs = clock.now() - startedAt;
      logNativeLiveDebug('room.access.success', { ...details, elapsedMs, current: isCurrent() });
      if (!isCurrent()) return;
      if (room && room.broadcastStatus !== 'ended') {
        this.change({ room, loading: false });
        return;
      }
    } catch (error) {
      const elapsedMs = clock.now() - startedAt;
      const failure = { ...details, elapsedMs, ...nativeLiveErrorDetails(error) };
      logNativeLiveDebug('room.access.failed', failure);
      if (!isCurrent()) return;
      if (!(error instanceof AppBusinessError && CLOSED_CODES.includes(error.code))) {
        this.change({ loading: false });
        throw error;
      }
      await this.close('native_im_live_access_revoke_leave');
      return;
    }
    await this.close('native_im_live_ended_leave');
  }

  private async close(operation: string): Promise<void> {
    this.change({ room: undefined, loading: false, unavailable: true });
    const { roomId } = this;
    await this.ports.leave().catch((error) => captureError(error, { operation, roomId }));
  }
}
