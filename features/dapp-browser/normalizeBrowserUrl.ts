import { parseUrl } from '@/config/parseUrl';

/** The address that a typed text means; null when it means none. */
export function normalizeBrowserUrl(text: string): string | null {
  const typed = text.trim();
  if (!typed) return null;
  const url = parseUrl(/^https?:\/\//i.test(typed) ? typed : `https://${typed}`);
  // Chromium takes blanks in the name of a site for part of it.
  return url && !url.hostname.includes('%') ? url.href : null;
}
