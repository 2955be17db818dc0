/*
 * Keeps one key-value entry for each owner, the owner being percent-encoded behind a fixed prefix
 * ('a:0x1' ends as 'a%3A0x1'); a missing entry reads as not asked.
 */
import { keyValue } from '@/platform/key-value/keyValue';

/** Remembers across restarts that an account has asked to be activated. */

const KEY = 'zant.im.activation-intent.v1:';
const PENDING = 'pending';

export function hasImActivationIntent(owner: string): boolean {
  return keyValue.get(keyOf(owner)) === PENDING;
}

export function saveImActivationIntent(owner: string): void {
  keyValue.set(keyOf(owner), PENDING);
}

export function clearImActivationIntent(owner: string): void {
  keyValue.remove(keyOf(owner));
}

function keyOf(owner: string): string {
  return KEY + encodeURIComponent(owner);
}
