import type { VideoCompressor } from './types';

let compressor: VideoCompressor | null = null;

/** Gives what the test has set. */
export async function loadVideoCompressor(): Promise<VideoCompressor | null> {
  return compressor;
}

export function setVideoCompressor(next: VideoCompressor | null): void {
  compressor = next;
}
