/**
 * Opens one path of a running app and saves a screenshot:
 *   node --import tsx tools/look.ts /home --dark --out /tmp/home.png --script /tmp/steps.mjs
 * The script exports a default function that gets the page (and may click and type).
 */
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { parseArgs, stripVTControlCharacters } from 'node:util';
import { launchBrowser } from './browser';
import { collectPageErrors, openContext, setAppLanguage, waitUntilQuiet } from './page';
import { print } from './print';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    base: { type: 'string', default: 'http://localhost:8081' },
    width: { type: 'string', default: '412' },
    height: { type: 'string', default: '900' },
    dark: { type: 'boolean', default: false },
    light: { type: 'boolean', default: false },
    language: { type: 'string', default: 'en' },
    out: { type: 'string', default: '/tmp/look.png' },
    script: { type: 'string' },
  },
});

async function look(): Promise<void> {
  const browser = await launchBrowser();
  try {
    const context = await openContext(browser, {
      viewport: { width: Number(values.width), height: Number(values.height) },
      colorScheme: values.dark && !values.light ? 'dark' : 'light',
      permissions: ['notifications', 'clipboard-read', 'clipboard-write'],
    });
    context.setDefaultTimeout(10_000);
    await setAppLanguage(context, values.language);
    const page = await context.newPage();
    const errors = collectPageErrors(page);
    const path = positionals[0] ?? '/';
    // A development server builds the bundle on the first request.
    await page.goto(new URL(path, values.base).href, { timeout: 180_000 });
    await waitUntilQuiet(page);
    if (values.script) {
      const steps = await import(pathToFileURL(resolve(values.script)).href);
      try {
        await steps.default(page);
        await waitUntilQuiet(page);
      } catch (error) {
        errors.push(`script: ${stripVTControlCharacters(String(error))}`);
      }
    }
    await page.screenshot({ path: values.out });
    print(errors.length ? errors.join('\n') : 'no console errors');
    print(`${page.url()} → ${values.out}`);
    process.exitCode = errors.length ? 1 : 0;
  } finally {
    await browser.close();
  }
}

look().catch((error) => {
  print(String(error));
  process.exitCode = 1;
});
