type StartupGate = 'ready' | 'failed' | 'waiting';

interface StartupProgress {
  success: boolean;
  error?: Error;
  timedOut: boolean;
}

/** Whether the routes may use the database. A late success counts like any other. */
export function resolveStartupGate({ success, error, timedOut }: StartupProgress): StartupGate {
  if (success) return 'ready';
  return error || timedOut ? 'failed' : 'waiting';
}
