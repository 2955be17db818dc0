import type { VideoCompressor } from './types';

/** Null where there is none: without its native half the library fails as soon as it is loaded. */
export async function loadVideoCompressor(): Promise<VideoCompressor | null> {
  try {
    const { Video } = await import('react-native-compressor');
    return Video;
  } catch {
    return null;
  }
}
