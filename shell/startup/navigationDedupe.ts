/*
 * Wraps router.push so that the same target within REPEAT_MS is ignored.
 */
import { type Href, router } from 'expo-router';
import { clock } from '@/platform/clock/clock';

const REPEAT_MS = 500;

let isInstalled = false;

/** A quick double tap on a row opens its screen once. */
export function ensureNavigationDedupeInstalled(): void {
  if (isInstalled) return;
  isInstalled = true;
  const { push } = router;
  // Minus infinity makes the first push infinitely late, so it is never taken for a repeat.
  let last = { target: '', time: Number.NEGATIVE_INFINITY };
  router.push = (href: Href, options) => {
    // An href may be an object; its text compares by content.
    const target = JSON.stringify(href);
    const time = clock.monotonicNow();
    if (target === last.target && time - last.time < REPEAT_MS) return;
    last = { target, time };
    push(href, options);
  };
}
