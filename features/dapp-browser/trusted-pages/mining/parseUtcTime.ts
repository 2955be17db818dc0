const UTC_TIME = /^(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d)(?:\.(\d{1,9}))?Z$/;

/** Milliseconds since the epoch. The fraction is cut to three digits, which every engine reads. */
export function parseUtcTime(value: unknown): number | null {
  const [, seconds, fraction = ''] = (typeof value === 'string' && UTC_TIME.exec(value)) || [];
  if (seconds === undefined) return null;
  const time = Date.parse(`${seconds}.${fraction.padEnd(3, '0').slice(0, 3)}Z`);
  return Number.isNaN(time) ? null : time;
}
