/*
 * Follows the current path through the app and remembers the last tab of each mode.
 */
import { usePathname } from 'expo-router';
import { useState } from 'react';
import { followPath, INITIAL_TAB_HISTORY, type TabHistory } from './tabHistory';

export function useTabHistory(hasStocks: boolean): TabHistory {
  const path = usePathname();
  const [history, setHistory] = useState(INITIAL_TAB_HISTORY);
  const next = followPath(history, path, hasStocks);
  // Setting state while rendering ends after one more pass, since followPath returns the same
  // record for a path it already holds. The new record is returned at once, so the caller never
  // sees the old tab with the new path.
  if (next !== history) setHistory(next);
  return next;
}
