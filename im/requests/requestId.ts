import { clock } from '@/platform/clock/clock';

/** Tells the service that a repeated call means the same change. */
export function newImRequestId(): string {
  return `rn-${clock.now()}-${Math.random().toString(36).slice(2, 10)}`;
}
