/*
 * Starts an Android activity and drops its result, so a cancelled screen resolves too.
 */
import { startActivityAsync } from 'expo-intent-launcher';
import type { StartIntent } from './types';

export const startIntent: StartIntent = async ({ action, extras, ...intent }) => {
  await startActivityAsync(action, { ...intent, extra: extras });
};
