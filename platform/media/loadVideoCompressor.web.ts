import type { VideoCompressor } from './types';

/** No browser has one. */
export async function loadVideoCompressor(): Promise<VideoCompressor | null> {
  return null;
}
