import { clock } from '@/platform/clock/clock';

const MIN_WAIT_MS = 1000;
const MAX_WAIT_MS = 300_000;

/** How long a Retry-After header asks to wait; undefined when it says nothing of use. */
export function retryAfterMilliseconds(
  value: string | null,
  now = clock.now(),
): number | undefined {
  const text = value?.trim();
  if (!text) return undefined;
  const wait = /^\d+$/.test(text) ? Number(text) * 1000 : Date.parse(text) - now;
  return wait >= 0 ? Math.min(Math.max(wait, MIN_WAIT_MS), MAX_WAIT_MS) : undefined;
}
