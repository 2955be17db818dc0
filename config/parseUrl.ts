/** Null for a text that is no absolute address. (`URL.parse` is missing on some of our platforms.) */
export function parseUrl(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}
