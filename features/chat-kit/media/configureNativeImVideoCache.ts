import { captureError } from '@/api/log/captureError';
import { setVideoCacheSize } from '@/platform/video/video';

const NATIVE_IM_VIDEO_CACHE_BYTES = 134_217_728;

let configured: Promise<void> | undefined;

/** Once for each start, before the first film; it works without, too. */
export function configureNativeImVideoCache(): Promise<void> {
  configured ??= setVideoCacheSize(NATIVE_IM_VIDEO_CACHE_BYTES).catch((error) =>
    captureError(error, { operation: 'native_im_video_cache_size' }),
  );
  return configured;
}
