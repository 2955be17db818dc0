const TIME = /^(\d{1,2}):(\d{2})$/;

/** "7:05" as a minute of the day; null for anything that is no time. */
export function parseMuteTime(text: string): number | null {
  const [, hours, minutes] = TIME.exec(text.trim()) ?? [];
  if (hours === undefined || Number(hours) >= 24 || Number(minutes) >= 60) return null;
  return Number(hours) * 60 + Number(minutes);
}
