const LAST_DATE = 8_640_000_000_000_000;
export const DAY_MS = 86_400_000;

/** Whether a message tells when it was sent, in milliseconds. */
export function isNativeImMessageTime(value: unknown): value is number {
  return typeof value === 'number' && value > 0 && value <= LAST_DATE;
}

/** The date on this device's calendar, in whole days: days there may be shorter or longer than 24 hours. */
export function calendarDay(time: number): number {
  const date = new Date(time);
  return Math.floor(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS);
}
