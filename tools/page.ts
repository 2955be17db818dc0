import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';

/** A fresh context the size of a phone: nothing stored, nothing cached. */
export async function openContext(
  browser: Browser,
  options: BrowserContextOptions = {},
): Promise<BrowserContext> {
  const context = await browser.newContext({
    viewport: { width: 412, height: 900 },
    hasTouch: true,
    locale: 'en-US',
    ...options,
  });
  // The TypeScript loader wraps named functions in this helper, also those that run in the page.
  await context.addInitScript({ content: 'globalThis.__name ??= (f) => f;' });
  return context;
}

/** As if its user had chosen the language: the app speaks Chinese until then. */
export async function setAppLanguage(context: BrowserContext, language: string): Promise<void> {
  await context.addInitScript((chosen) => {
    // The browser shows other sites in frames, some without any storage.
    if (window !== window.top) return;
    const key = 'zanthorel/kembry_language_preference_v1';
    if (localStorage.getItem(key) === null) localStorage.setItem(key, chosen);
  }, language);
}

/** Collects what a page complains about, in the order it does. */
export function collectPageErrors(page: Page): string[] {
  const errors: string[] = [];
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(`console: ${message.text()}`);
  });
  page.on('pageerror', (error) => errors.push(`exception: ${error.stack ?? error.message}`));
  return errors;
}

/** Waits until the page has drawn something and neither loads nor changes any more. */
export async function waitUntilQuiet(page: Page, timeout = 15_000): Promise<void> {
  const deadline = Date.now() + timeout;
  await page.waitForLoadState('networkidle', { timeout }).catch(() => {});
  await page
    .waitForFunction(() => (document.getElementById('root')?.childElementCount ?? 0) > 0, null, {
      timeout: Math.max(1000, deadline - Date.now()),
    })
    .catch(() => {});
  await page.evaluate(untilUnchanged, Math.min(3000, Math.max(500, deadline - Date.now())));
}

function untilUnchanged(timeout: number): Promise<void> {
  return new Promise((resolve) => {
    const finish = () => {
      observer.disconnect();
      resolve();
    };
    let quiet = setTimeout(finish, 300);
    const observer = new MutationObserver(() => {
      clearTimeout(quiet);
      quiet = setTimeout(finish, 300);
    });
    observer.observe(document.body, { childList: true, subtree: true, characterData: true });
    setTimeout(finish, timeout);
  });
}
