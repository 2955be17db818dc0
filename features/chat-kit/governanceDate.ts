const NO_DATE = '—';

/** A time of a group's life with its zone, as the reader may be anywhere. */
export function governanceDate(time: string | undefined, locale: string): string {
  const date = time ? new Date(time) : undefined;
  if (!date || Number.isNaN(date.getTime())) return NO_DATE;
  return date.toLocaleString(locale, {
    year: 'numeric',
    month: 'short',
    day: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
    timeZoneName: 'short',
  });
}
