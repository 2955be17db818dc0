import { clock } from '@/platform/clock/clock';

/** Whole seconds since the Unix epoch, as every time column keeps them. */
export function nowTimestamp(): number {
  return Math.floor(clock.now() / 1000);
}
