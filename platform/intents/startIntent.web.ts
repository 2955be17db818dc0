import type { Intent, StartIntent } from './types';

/** For the journeys and the developer's console. */
const zantIntents: Intent[] = [];
Object.assign(globalThis, { zantIntents });

/** A browser has no other apps' screens: it notes the call and returns, as from a cancelled one. */
export const startIntent: StartIntent = async (intent) => {
  zantIntents.push(intent);
};
