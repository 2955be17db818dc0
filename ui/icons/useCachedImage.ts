import { useSyncExternalStore } from 'react';
import {
  type CachedImageSource,
  getCachedImageSource,
  isImageUriFailed,
  subscribeImageFailures,
} from './cachedImages';

/** The picture at an address; nothing while it counts as failed. Its view reports that with `markImageUriFailed`. */
export function useCachedImage(uri: string | null | undefined): CachedImageSource | undefined {
  const isFailed = useSyncExternalStore(subscribeImageFailures, () => isImageUriFailed(uri));
  return isFailed ? undefined : getCachedImageSource(uri);
}
