import { useEffectEvent } from 'react';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';

/** How long a refresh may wait for the page to be drawn. */
const REFRESH_WITHIN_MS = 300;

/** Refreshes whenever the page comes to the front, and at once for another `subject` on it. */
export function useFocusRefresh(refresh: () => void, subject: string): void {
  const refreshNow = useEffectEvent(refresh);
  useFocusedEffect(() => scheduleIdleWork(() => refreshNow(), REFRESH_WITHIN_MS), subject);
}
