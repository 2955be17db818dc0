/** Records carry seconds in the database and milliseconds elsewhere: smaller values are seconds. */
const SMALLEST_MILLISECONDS = 100_000_000_000;

export interface TimedRecord {
  block_timestamp?: number | null;
  created_at?: number | null;
}

/** In milliseconds: the block's time, or until there is a block the record's own; 0 without either. */
export function resolveTxTimestamp(record: TimedRecord): number {
  return toMilliseconds(record.block_timestamp || record.created_at || 0);
}

/** The user's calendar day; later days compare greater as text. */
export function getDateKey(time: number): string {
  return formatDay(time, '-');
}

export function formatDateSlash(time: number): string {
  return formatDay(time, '/');
}

export function formatDateTime(time: number): string {
  const date = new Date(toMilliseconds(time));
  return `${formatDay(time, '/')} ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

function toMilliseconds(time: number): number {
  return time < SMALLEST_MILLISECONDS ? time * 1000 : time;
}

function formatDay(time: number, separator: string): string {
  const date = new Date(toMilliseconds(time));
  return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join(
    separator,
  );
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}
