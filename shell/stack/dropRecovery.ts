const RECOVERY = 'recovery';

/**
 * Only the app's own security upgrade may open a wallet's old secret for recovery. Takes that wish
 * out of a link that comes from outside, also where the link carries another one ("next=…").
 */
export function dropRecovery(link: string): string {
  const start = link.indexOf('?');
  if (start < 0) return link;
  const entries = [...new URLSearchParams(link.slice(start + 1))];
  const kept = entries
    .filter(([name]) => name !== RECOVERY)
    .map(([name, value]) => [name, value.startsWith('/') ? dropRecovery(value) : value]);
  if (JSON.stringify(kept) === JSON.stringify(entries)) return link;
  const query = new URLSearchParams(kept).toString();
  return link.slice(0, start) + (query && `?${query}`);
}
