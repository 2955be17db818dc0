import { parseLocalDateTime } from '../../messaging-kit/localDateTime';

/**
 * The start that somebody typed, in the phone's time zone, as an ISO time: null for none, and undefined for one
 * that can't be.
 */
export function parseCommunitySchedule(text: string, now: number): string | null | undefined {
  if (!text.trim()) return null;
  const start = parseLocalDateTime(text);
  return start && start.getTime() > now ? start.toISOString() : undefined;
}
