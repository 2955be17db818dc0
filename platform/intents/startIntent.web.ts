import type { StartIntent } from './types';

/** A browser has no other apps' screens to open. */
export const startIntent: StartIntent = async () => {
  throw new Error('INTENT_NOT_HANDLED');
};
