import type { CallAudio } from './types';

/** A browser plays where its system says, and rings for nobody. */
export function optionalCallAudio(): CallAudio | null {
  return null;
}

export const requireCallAudio = optionalCallAudio;
