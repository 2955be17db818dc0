/*
 * Keeps each user's latest searches as a JSON list in the phone's key-value storage, and reports a
 * failed read or write instead of throwing it.
 */
import { captureError } from '@/api/log/captureError';
import { keyValue } from '@/platform/key-value/keyValue';

const MAX_ENTRIES = 10;

/** What a user has looked for on this phone, the latest first. */
export function readSearchHistory(userId: string): readonly string[] {
  try {
    const stored: unknown = JSON.parse(keyValue.get(keyOf(userId)) ?? '[]');
    const entries = Array.isArray(stored) ? stored : [];
    // Filtered before it is cut, so entries that aren't text take no place: [1, 'a', 'b'] gives
    // ['a', 'b'].
    return entries.filter((entry) => typeof entry === 'string').slice(0, MAX_ENTRIES);
  } catch (error) {
    captureError(error, { operation: 'native_im_search_history_load' });
    return [];
  }
}

export function storeSearchHistory(userId: string, history: readonly string[]): void {
  try {
    keyValue.set(keyOf(userId), JSON.stringify(history));
  } catch (error) {
    captureError(error, { operation: 'native_im_search_history_save' });
  }
}

function keyOf(userId: string): string {
  return `zant.im.search.v1:${userId}`;
}
