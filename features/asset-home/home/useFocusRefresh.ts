import { useFocusEffect } from 'expo-router';
import { useCallback, useEffectEvent } from 'react';
import { scheduleIdleWork } from '@/im/scheduleIdleWork';

/** How long a refresh may wait for the page to be drawn. */
const REFRESH_WITHIN_MS = 300;

/** Refreshes whenever the page comes to the front, and at once for another `subject` on it. */
export function useFocusRefresh(refresh: () => void, subject: string): void {
  const refreshNow = useEffectEvent(refresh);
  useFocusEffect(
    // biome-ignore lint/correctness/useExhaustiveDependencies: see above
    useCallback(() => scheduleIdleWork(refreshNow, REFRESH_WITHIN_MS), [subject]),
  );
}
