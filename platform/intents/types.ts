export interface Intent {
  action: string;
  data?: string;
  /** MIME type of the data. */
  type?: string;
  flags?: number;
  extras?: Record<string, unknown>;
}

/** Opens another app's or the system's screen; resolves when that has closed, rejects without one. */
export type StartIntent = (intent: Intent) => Promise<void>;
