import type {
  BackgroundNotificationCall,
  BackgroundNotificationHandler,
} from './backgroundTaskTypes';

const handlers = new Map<string, BackgroundNotificationHandler>();
let available = true;

/** How often each task was registered with the system. */
export const taskRegistrations = new Map<string, number>();

export function defineBackgroundNotificationTask(
  name: string,
  handler: BackgroundNotificationHandler,
): void {
  if (!handlers.has(name)) handlers.set(name, handler);
}

export async function registerBackgroundNotificationTask(name: string): Promise<boolean> {
  if (!available) return false;
  taskRegistrations.set(name, (taskRegistrations.get(name) ?? 0) + 1);
  return true;
}

export function setBackgroundTasksAvailable(value: boolean): void {
  available = value;
}

/** Delivers a push to the task, as the system does while the app is closed. */
export async function runBackgroundNotificationTask(
  name: string,
  call: BackgroundNotificationCall,
): Promise<number> {
  const handler = handlers.get(name);
  if (!handler) throw new Error(`No task is named "${name}"`);
  return handler(call);
}
