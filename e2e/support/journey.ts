import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { collectPageErrors, openContext, setAppLanguage, waitUntilQuiet } from '../../tools/page';
import { type Standin, startStandin } from '../../tools/standin/startStandin';
import { serveWeb } from '../../tools/web/serveWeb';

/** What one `*.journey.ts` module exports. */
export type JourneyModule = {
  name: string;
  /** The build it runs in, if not the shipped one alone. */
  deployment?: 'open' | 'both';
  /** Fails by throwing. */
  steps(app: AppUnderTest): Promise<void>;
};

/** A fresh app on a fresh phone, with a stand-in of its own. */
export type AppUnderTest = {
  page: Page;
  context: BrowserContext;
  /**
   * What it was asked (`requests`), the troubles it shall make (`faults`), and the server's clock,
   * the mining of blocks and gifts of coins (`conditions`).
   */
  standin: Standin;
  /** Console errors and exceptions so far. */
  errors: string[];
  /** Opens a path as a person who types the address would; the app starts anew. */
  open(path?: string): Promise<void>;
  /** Somebody else's fresh phone, with the same stand-in. */
  addPhone(): Promise<AppUnderTest>;
};

export type JourneyWorld = { app: AppUnderTest; close(): Promise<void> };

export async function createWorld(
  browser: Browser,
  buildDir: string,
  options: BrowserContextOptions = {},
): Promise<JourneyWorld> {
  const standin = await startStandin(0);
  const web = await serveWeb(buildDir, standin.origin, 0);
  const permissions = ['notifications', 'clipboard-read', 'clipboard-write'];
  const contexts: BrowserContext[] = [];

  async function addPhone(): Promise<AppUnderTest> {
    const context = await openContext(browser, { baseURL: web.origin, permissions, ...options });
    contexts.push(context);
    await setAppLanguage(context, 'en');
    context.setDefaultTimeout(20_000);
    const page = await context.newPage();
    return {
      page,
      context,
      standin,
      errors: collectPageErrors(page),
      async open(path = '/') {
        await page.goto(path);
        await waitUntilQuiet(page);
      },
      addPhone,
    };
  }

  return {
    app: await addPhone(),
    async close() {
      await Promise.all(contexts.map((context) => context.close()));
      await Promise.all([web.close(), standin.close()]);
    },
  };
}
