import type { ImRecord } from '@/im/requests/answers';

/** A text of a person's or a group's record, trimmed; empty where the service tells none. */
export function recordText(record: ImRecord | undefined, field: string): string {
  const value = record?.[field];
  return typeof value === 'string' ? value.trim() : '';
}
