const DAY_MS = 86_400_000;
const LEAST_WEEKS = 5;

export interface CalendarDay {
  /** As in "2026-05-06". */
  date: string;
  /** At a weekend, or of another month. */
  isQuiet: boolean;
}

export interface CalendarMonth {
  /** As in "2026-05". */
  name: string;
  /** From Sunday to Saturday, filled up with days of the months around. */
  weeks: CalendarDay[][];
}

/** The month that lies `offset` months after the one of `day`. */
export function calendarMonth(day: string, offset: number): CalendarMonth {
  const anchor = new Date(`${day}T00:00:00Z`);
  const year = anchor.getUTCFullYear();
  const month = anchor.getUTCMonth() + offset;
  const first = new Date(Date.UTC(year, month, 1));
  const length = new Date(Date.UTC(year, month + 1, 0)).getUTCDate();
  const name = first.toISOString().slice(0, 7);
  const count = Math.max(LEAST_WEEKS, Math.ceil((first.getUTCDay() + length) / 7));
  const start = first.getTime() - first.getUTCDay() * DAY_MS;
  const weeks = Array.from({ length: count }, (_week, week) =>
    Array.from({ length: 7 }, (_day, weekday) => {
      const date = new Date(start + (week * 7 + weekday) * DAY_MS).toISOString().slice(0, 10);
      return { date, isQuiet: weekday === 0 || weekday === 6 || !date.startsWith(name) };
    }),
  );
  return { name, weeks };
}
