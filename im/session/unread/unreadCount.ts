const MAX_COUNT = 99_999;

/** A count that can be stored and shown, of whatever is given. */
export function toUnreadCount(value: unknown): number {
  const count = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  if (typeof count !== 'number' || !Number.isFinite(count)) return 0;
  return Math.min(MAX_COUNT, Math.max(0, Math.floor(count)));
}
