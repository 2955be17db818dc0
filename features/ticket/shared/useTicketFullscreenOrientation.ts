import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { createQueue } from '@/platform/queue/createQueue';
import { screenOrientation } from '@/platform/screen-orientation/screenOrientation';

/** One for all callers: whoever closes last leaves the screen upright. */
const inOrder = createQueue();

const report = (action: string) => (error: unknown) =>
  captureError(error, { module: 'ticket', action });

/**
 * Turns the screen on its side while `isActive`. True when the screen can't be turned: then the
 * caller has to turn what it shows.
 */
export function useTicketFullscreenOrientation(isActive: boolean): boolean {
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    const service = screenOrientation;
    if (!isActive || !service) return;
    let hasLeft = false;
    let wasTurned = false;
    const turn = async () => {
      if (hasLeft) return;
      wasTurned = true;
      try {
        await service.lock('landscape');
        if (!hasLeft) setHasFailed(false);
      } catch (error) {
        report('fullscreenOrientation')(error);
        if (!hasLeft) setHasFailed(true);
      }
    };
    const turnBack = async () => {
      if (wasTurned) await service.lock('portrait');
    };
    void inOrder(turn);
    return () => {
      hasLeft = true;
      inOrder(turnBack).catch(report('fullscreenOrientationRestore'));
    };
  }, [isActive]);
  return screenOrientation === null || hasFailed;
}
