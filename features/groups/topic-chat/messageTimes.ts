import { readTransportTime } from '@/im/model/transportFields';

/** One for each language and purpose: they are slow to make. */
const formats = new Map<string, Intl.DateTimeFormat>();
const CLOCK = { hour: '2-digit', minute: '2-digit' } as const;
const DATE = { year: 'numeric', month: 'short', day: 'numeric' } as const;

/** Empty for a message without a readable time. */
export function clockLabel(sentAt: unknown, language: string): string {
  const date = readDate(sentAt);
  return date ? formatOf(language, CLOCK).format(date) : '';
}

/** What stands above the first message of a day, as far as the list goes back. */
export function dateLabel(sentAt: unknown, olderSentAt: unknown, language: string): string {
  const date = readDate(sentAt);
  if (!date || readDate(olderSentAt)?.toDateString() === date.toDateString()) return '';
  return formatOf(language, DATE).format(date);
}

function readDate(sentAt: unknown): Date | undefined {
  const date = new Date(readTransportTime(sentAt));
  return Number.isNaN(date.getTime()) ? undefined : date;
}

function formatOf(language: string, options: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  const { timeZone } = new Intl.DateTimeFormat().resolvedOptions();
  const key = [language, timeZone, ...Object.keys(options)].join();
  const format = formats.get(key) ?? new Intl.DateTimeFormat(language, options);
  formats.set(key, format);
  return format;
}
