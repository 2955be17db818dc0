import { isRecord } from '@/api/isRecord';

/** When the platform side of the app closes, as the server tells it. */
export interface WinddownConfig {
  enabled: boolean;
  /** The server's own time when it answered. */
  now: string;
  /** From when on the platform is closed. */
  t0: string | null;
}

export function parseWinddownConfig(value: unknown): WinddownConfig {
  if (
    isRecord(value) &&
    typeof value.enabled === 'boolean' &&
    isDateTime(value.now) &&
    (isDateTime(value.t0) || (value.t0 === null && !value.enabled))
  ) {
    return { enabled: value.enabled, now: value.now, t0: value.t0 };
  }
  throw new Error('Invalid winddown config');
}

/** Goes by the server's clock: the user's own may be wrong. */
export function platformAccessBlocked(config: WinddownConfig | undefined, elapsed = 0): boolean {
  return !config || config.enabled || millisecondsUntilClosed(config, elapsed) <= 0;
}

export function millisecondsUntilClosed({ now, t0 }: WinddownConfig, elapsed: number): number {
  if (t0 === null) return Number.POSITIVE_INFINITY;
  return Date.parse(t0) - Date.parse(now) - Math.max(elapsed, 0);
}

function isDateTime(value: unknown): value is string {
  return typeof value === 'string' && !Number.isNaN(Date.parse(value));
}
