/*
 * Remembers in one key-value entry which revision's static files were loaded and when, and builds
 * the HTML that loads them. There is a single slot, so recording one revision forgets the one
 * before. Storage errors are reported and go no further: a failed read counts as not warm.
 */
import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import { keyValue } from '@/platform/key-value/keyValue';

const KEY = 'pelvastra:test-static-warmup:v1';
const LIFETIME_MS = 7 * 24 * 60 * 60_000;

/** Whether the test pages' files of this revision were loaded in the last week. */
export function isPelvastraStaticWarm(revision: string): boolean {
  try {
    // Without an entry both parts are undefined, and no revision matches. A revision that held a
    // colon would be cut at it and never match either.
    const [known, time] = keyValue.get(KEY)?.split(':') ?? [];
    const age = clock.now() - Number(time);
    // A negative age means that the clock was set back: recorded at 1,000 and read at 900 gives
    // -100, which is not warm. An age of exactly seven days is too old as well.
    return known === revision && age >= 0 && age < LIFETIME_MS;
  } catch (cause) {
    report('PELVASTRA_STATIC_WARMUP_READ_FAILED', cause);
    return false;
  }
}

export function recordPelvastraStaticWarmup(revision: string): void {
  try {
    keyValue.set(KEY, `${revision}:${clock.now()}`);
  } catch (cause) {
    report('PELVASTRA_STATIC_WARMUP_RECORD_FAILED', cause);
  }
}

function report(code: string, cause: unknown): void {
  captureError(new Error(code, { cause }), { operation: 'pelvastra_static_warmup' });
}

/** Loads what the site's first page names, and then posts the id with how that went. */
export function buildPelvastraStaticWarmupHtml(id: string): string {
  // The paths are fetched relative to the document, so this HTML must be loaded with the site's
  // address as its base. One file that fails rejects the whole Promise.all, and the message
  // becomes the id with ':failed'.
  return `<!doctype html><script>
(async () => {
  const tell = (result) => window.ReactNativeWebView.postMessage(${JSON.stringify(id)} + result);
  const load = async (url) => {
    const response = await fetch(url);
    if (!response.ok) throw new Error(url);
    return response.text();
  };
  try {
    const page = new DOMParser().parseFromString(await load('/'), 'text/html');
    const files = page.querySelectorAll('script[src], link[rel=stylesheet], link[rel=modulepreload]');
    await Promise.all(
      [...files].map((file) => load(file.getAttribute('src') || file.getAttribute('href'))),
    );
    tell(':ok');
  } catch {
    tell(':failed');
  }
})();
</script>`;
}
