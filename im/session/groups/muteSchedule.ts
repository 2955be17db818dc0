import type { ImGroupMuteSchedule } from '@/im/requests/groups/groupSettings';

interface MuteWindow {
  /** Whether nobody but those who run the group writes now. */
  readonly active: boolean;
  /** When that changes next, in milliseconds. */
  readonly nextAt: number;
  /** Only in the evening part of a window that lasts over midnight. */
  readonly endsTomorrow: boolean;
}

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;
/** Schedules are in UTC+8, wherever the phone is. */
const ZONE_MS = 28_800_000;

/** Undefined without a schedule that is on. */
export function groupMuteScheduleWindow(
  schedule: ImGroupMuteSchedule | undefined,
  now: number,
): MuteWindow | undefined {
  if (!schedule?.enabled) return undefined;
  const { startMinute, endMinute } = schedule;
  const dayStart = Math.floor((now + ZONE_MS) / DAY_MS) * DAY_MS - ZONE_MS;
  const start = dayStart + startMinute * MINUTE_MS;
  const end = dayStart + endMinute * MINUTE_MS;
  const isOverMidnight = startMinute > endMinute;
  const active = isOverMidnight ? now >= start || now < end : now >= start && now < end;
  const next = active ? end : start;
  return {
    active,
    nextAt: now < next ? next : next + DAY_MS,
    endsTomorrow: active && now >= end,
  };
}

/** A minute of the day as a time, such as 08:00. */
export function formatGroupMuteTime(minute: number): string {
  const parts = [Math.floor(minute / 60), minute % 60];
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}
