import type { Intent, StartIntent } from './types';

export const startedIntents: Intent[] = [];

let refused: readonly string[] = [];

export const startIntent: StartIntent = async (intent) => {
  if (refused.includes(intent.action)) throw new Error('INTENT_NOT_HANDLED');
  startedIntents.push(intent);
};

/** The actions that no app on the phone serves. */
export function refuseIntents(actions: readonly string[]): void {
  refused = actions;
}
