import type { BackgroundNotificationHandler } from './backgroundTaskTypes';

/** A page gets no pushes while it is closed. */
export function defineBackgroundNotificationTask(
  _name: string,
  _handler: BackgroundNotificationHandler,
): void {}

export const registerBackgroundNotificationTask = async (_name: string): Promise<boolean> => false;
