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
    .map(([name, value]) => [name, dropFromValue(value)]);
  if (JSON.stringify(kept) === JSON.stringify(entries)) return link;
  const query = new URLSearchParams(kept).toString();
  return link.slice(0, start) + (query && `?${query}`);
}

/** The router decodes a parameter once more when a screen reads it, so every layer counts. */
function dropFromValue(value: string): string {
  const path = decodeFully(value);
  if (!path.startsWith('/')) return value;
  const safePath = dropRecovery(path);
  return safePath === path ? value : safePath;
}

function decodeFully(text: string): string {
  try {
    const decoded = decodeURIComponent(text);
    return decoded === text ? text : decodeFully(decoded);
  } catch {
    return text;
  }
}
