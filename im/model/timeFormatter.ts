import { calendarDay, DAY_MS, isNativeImMessageTime } from './messageTime';

/** Each gives an empty text for a message without a time. */
export interface NativeImTimeFormatter {
  /** As short as a row of the chat list wants it. */
  conversation(time: number, now: number): string;
  /** Above the messages of a chat. */
  separator(time: number, now: number): string;
  exact(time: number): string;
}

const FORMATS = {
  fullDate: { year: 'numeric', month: 'numeric', day: 'numeric' },
  monthAndDay: { month: 'numeric', day: 'numeric' },
  longWeekday: { weekday: 'long' },
  shortWeekday: { weekday: 'short' },
} as const satisfies Record<string, Intl.DateTimeFormatOptions>;
type FormatName = keyof typeof FORMATS;

/** Keep one for each language: its formats are slow to make. */
export function createNativeImTimeFormatter(
  locale: string,
  yesterday: string,
): NativeImTimeFormatter {
  const formats = new Map<FormatName, Intl.DateTimeFormat>();

  function format(name: FormatName, time: number): string {
    // In the day's own terms: a format would stay in the time zone that it was made in.
    const options = { ...FORMATS[name], timeZone: 'UTC' };
    const known = formats.get(name) ?? new Intl.DateTimeFormat(locale, options);
    formats.set(name, known);
    return known.format(calendarDay(time) * DAY_MS);
  }

  /** Empty on the day itself, when the clock says enough. */
  function day(time: number, now: number, weekday: FormatName): string {
    const age = calendarDay(now) - calendarDay(time);
    if (age === 0) return '';
    if (age === 1) return yesterday;
    if (new Date(time).getFullYear() !== new Date(now).getFullYear()) {
      return format('fullDate', time);
    }
    return format(age >= 2 && age <= 6 ? weekday : 'monthAndDay', time);
  }

  return {
    conversation: (time, now) => {
      if (!isNativeImMessageTime(time)) return '';
      return day(time, now, 'shortWeekday') || clockText(time);
    },
    separator: (time, now) => {
      if (!isNativeImMessageTime(time)) return '';
      return `${day(time, now, 'longWeekday')} ${clockText(time)}`.trimStart();
    },
    exact: (time) => {
      if (!isNativeImMessageTime(time)) return '';
      const seconds = twoDigits(new Date(time).getSeconds());
      return `${format('fullDate', time)} ${clockText(time)}:${seconds}`;
    },
  };
}

function clockText(time: number): string {
  const date = new Date(time);
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

function twoDigits(number: number): string {
  return String(number).padStart(2, '0');
}
