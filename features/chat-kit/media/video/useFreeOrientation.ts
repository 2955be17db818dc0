import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import { createQueue } from '@/platform/queue/createQueue';
import { screenOrientation } from '@/platform/screen-orientation/screenOrientation';

/** One for all callers: whoever closes last leaves the screen upright. */
const inOrder = createQueue();

/** Lets the user turn the screen for as long as the caller stands. */
export function useFreeOrientation(): void {
  useEffect(() => {
    const service = screenOrientation;
    if (!service) return;
    const report = (error: unknown) =>
      captureError(error, { operation: 'native_im_video_orientation' });
    inOrder(() => service.lock('any')).catch(report);
    return () => {
      inOrder(() => service.lock('portrait')).catch(report);
    };
  }, []);
}
