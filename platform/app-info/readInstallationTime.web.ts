const KEY = 'installed-at';

/** A browser's storage begins with the first visit, and so does the app's life there. */
export async function readInstallationTime(): Promise<Date> {
  const text = localStorage.getItem(KEY) ?? new Date().toISOString();
  localStorage.setItem(KEY, text);
  return new Date(text);
}
