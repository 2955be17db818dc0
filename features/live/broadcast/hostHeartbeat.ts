/*
 * Sends a room's beats so that they never overlap, and stops for good once the service reports the
 * lease as lost. The calls share three flags: stopped, beating, and another beat wanted.
 */
import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';

export const NATIVE_LIVE_HOST_HEARTBEAT_MS = 20_000;
/** The service has given the room's lease away. */
const LEASE_LOST = 40005;

interface HostHeartbeatPorts {
  readonly beat: () => Promise<unknown>;
  readonly stopBroadcast: () => Promise<unknown>;
  readonly onLeaseLost: () => void;
}

/** One beat at a time; however many are asked for meanwhile, one follows. */
export function createHostHeartbeat(roomId: string, ports: HostHeartbeatPorts) {
  let isStopped = false;
  let isBeating = false;
  let isWanted = false;

  async function beat(): Promise<void> {
    if (isStopped) return;
    if (isBeating) {
      // A flag, not a count: of three calls at once, the first beats and the other two set the
      // same flag, which makes two requests. The later callers don't wait for the beat they asked
      // for.
      isWanted = true;
      return;
    }
    isBeating = true;
    try {
      await ports.beat();
    } catch (error) {
      captureError(error, { operation: 'native_im_live_host_heartbeat', roomId });
      // Other failures are only logged, and a later beat tries again. After stop, a late answer no
      // longer ends the broadcast.
      if (!isStopped && error instanceof AppBusinessError && error.code === LEASE_LOST) giveUp();
    }
    isBeating = false;
    if (!isWanted || isStopped) return;
    isWanted = false;
    await beat();
  }

  function giveUp(): void {
    // Set before the ports are called, so that no further beat starts while the broadcast is being
    // stopped.
    isStopped = true;
    ports
      .stopBroadcast()
      .catch((error) => captureError(error, { operation: 'native_im_live_lease_stop', roomId }));
    ports.onLeaseLost();
  }

  return {
    beat,
    stop: () => {
      isStopped = true;
    },
  };
}
