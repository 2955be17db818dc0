import { registerTaskAsync } from 'expo-notifications';
import {
  defineTask,
  isAvailableAsync,
  isTaskDefined,
  isTaskRegisteredAsync,
} from 'expo-task-manager';
import type { BackgroundNotificationHandler } from './backgroundTaskTypes';

/** To be called while the app's modules load: the system may start them for this task alone. */
export function defineBackgroundNotificationTask(
  name: string,
  handler: BackgroundNotificationHandler,
): void {
  if (!isTaskDefined(name)) defineTask(name, ({ data, error }) => handler({ data, error }));
}

/** Gives false on a device that runs no background tasks. */
export async function registerBackgroundNotificationTask(name: string): Promise<boolean> {
  if (!(await isAvailableAsync())) return false;
  if (!(await isTaskRegisteredAsync(name))) await registerTaskAsync(name);
  return true;
}
