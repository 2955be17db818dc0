/*
 * Turns a number of minutes into translated words.
 */
import type { Translate } from '@/ui/i18n/t';

const HOUR = 60;
const DAY = 1440;

/** "1 day 2 hours 5 minutes", without what is zero. */
export function formatDuration(minutes: number, t: Translate): string {
  // 1565 gives 1 day, 2 hours (125 / 60) and 5 minutes; 0 leaves no part and gives an empty text.
  const parts = [
    ['social.groupMuteDays', Math.floor(minutes / DAY)],
    ['social.groupMuteHours', Math.floor((minutes % DAY) / HOUR)],
    ['social.groupMuteMinutes', Math.ceil(minutes % HOUR)],
  ] as const;
  return parts
    .filter(([, count]) => count > 0)
    .map(([key, count]) => t(key, { count }))
    .join(' ');
}
