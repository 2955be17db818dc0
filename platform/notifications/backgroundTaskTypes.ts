export interface BackgroundNotificationCall {
  /** What the push carried; comes from outside. */
  data: unknown;
  error: { message: string } | null;
}

/** Gives the number that the task service takes as the result. */
export type BackgroundNotificationHandler = (call: BackgroundNotificationCall) => Promise<number>;
