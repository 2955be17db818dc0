import { captureError } from '@/api/log/captureError';

/** What is left over harms nothing, and goes the next time. */
export async function cleanUp(work: () => Promise<void>): Promise<void> {
  try {
    await work();
  } catch (error) {
    captureError(error, { operation: 'native_im_cache_cleanup' });
  }
}
