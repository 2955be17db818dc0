/**
 * How long a start takes, beside that of an app with nothing in it, and what runs for it: npm run bench
 * The counts are the same on every machine; the last ones are kept in figures.json.
 */
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser, BrowserContext } from 'playwright-core';
import { launchBrowser } from '../tools/browser';
import { openContext, setAppLanguage } from '../tools/page';
import { cacheDir } from '../tools/paths';
import { print } from '../tools/print';
import { startStandin } from '../tools/standin/startStandin';
import { buildWeb } from '../tools/web/buildWeb';
import { androidCodeSize, exportApp, inMegabytes } from '../tools/web/exportApp';
import { serveWeb } from '../tools/web/serveWeb';
import { createWallet } from './support/wallet';

const STARTS = 11;
const FIGURES_FILE = join(__dirname, 'figures.json');

/** What the first usable screen takes. */
type Figures = { modules: number; bytes: number };

type Start = {
  name: string;
  origin: string;
  /** On the first screen that can be used. */
  text: string;
  /** A phone that was used before; a new one for each start without it. */
  phone?: BrowserContext;
};

async function bench(): Promise<void> {
  const emptyBuild = join(cacheDir, 'empty');
  exportApp({ platform: 'web', outputDir: emptyBuild, appDir: join(__dirname, 'empty-app') });
  const standin = await startStandin(0);
  const app = await serveWeb(buildWeb(), standin.origin, 0);
  const empty = await serveWeb(emptyBuild, standin.origin, 0);
  const browser = await launchBrowser();
  const starts: Start[] = [
    { name: 'an empty app', origin: empty.origin, text: 'Empty app' },
    { name: 'without a wallet', origin: app.origin, text: 'Create a new wallet' },
    {
      name: 'with a wallet',
      origin: app.origin,
      text: 'Total assets',
      phone: await setUpPhone(browser, app.origin),
    },
  ];

  const figures: Record<string, Figures> = {};
  for (const start of starts) figures[start.name] = await countStart(browser, start);
  const times = starts.map((): number[] => []);
  // In turns, so that a busy moment of the machine hits all alike.
  for (let turn = 0; turn < STARTS; turn += 1) {
    for (const [index, start] of starts.entries()) {
      times[index]?.push(await measureStart(browser, start));
    }
  }
  await browser.close();
  await Promise.all([app.close(), empty.close(), standin.close()]);

  const [emptyMedian = 0, ...medians] = times.map(median);
  print(`From navigation to the first usable screen, medians of ${STARTS}:`);
  print(`  ${emptyMedian.toFixed(0)} ms  an empty app`);
  for (const [index, time] of medians.entries()) {
    const ratio = (time / emptyMedian).toFixed(2);
    print(`  ${time.toFixed(0)} ms  ${starts[index + 1]?.name}, ${ratio} times the empty app`);
  }
  printFigures(figures);
  print(`Android bundle: ${inMegabytes(measureAndroidBundle())}`);
}

function printFigures(figures: Record<string, Figures>): void {
  const last: Record<string, Figures> = JSON.parse(readFileSync(FIGURES_FILE, 'utf8'));
  print('What runs and is loaded for that screen, and the change since the last time:');
  for (const [name, { modules, bytes }] of Object.entries(figures)) {
    const change = (now: number, before = now) => `(${now < before ? '' : '+'}${now - before})`;
    print(
      `  ${modules} modules ${change(modules, last[name]?.modules)},` +
        ` ${bytes} bytes of code ${change(bytes, last[name]?.bytes)}  ${name}`,
    );
  }
  writeFileSync(FIGURES_FILE, `${JSON.stringify(figures, null, 2)}\n`);
}

async function openPhone(browser: Browser): Promise<BrowserContext> {
  const context = await openContext(browser, { permissions: ['notifications'] });
  await setAppLanguage(context, 'en');
  return context;
}

async function setUpPhone(browser: Browser, origin: string): Promise<BrowserContext> {
  const context = await openPhone(browser);
  const page = await context.newPage();
  const open = async (path = '/') => {
    await page.goto(origin + path);
  };
  await createWallet({ page, open });
  await page.close();
  return context;
}

async function measureStart(browser: Browser, start: Start): Promise<number> {
  const { origin, text, phone } = start;
  const context = phone ?? (await openPhone(browser));
  const page = await context.newPage();
  // A phone reads the app from its storage, not from a cache of the last start.
  await (await context.newCDPSession(page)).send('Network.setCacheDisabled', {
    cacheDisabled: true,
  });
  await page.goto(origin, { waitUntil: 'commit' });
  const shown = await page.waitForFunction(
    // biome-ignore lint/performance/useDomNodeTextContent: only text that can be seen counts
    (wanted) => document.body?.innerText.includes(wanted) && performance.now(),
    text,
    { polling: 'raf' },
  );
  const time = Number(await shown.jsonValue());
  await (phone ? page.close() : context.close());
  return time;
}

async function countStart(browser: Browser, { origin, text, phone }: Start): Promise<Figures> {
  const context = phone ?? (await openPhone(browser));
  const page = await context.newPage();
  await page.addInitScript(countModules, text);
  await page.goto(origin);
  await page.getByText(text).first().waitFor();
  const { modules, files } = await page.evaluate(() => globalThis.startCount);
  const sizes = await Promise.all(
    files.map(async (file) => (await (await fetch(file)).arrayBuffer()).byteLength),
  );
  await (phone ? page.close() : context.close());
  return { modules, bytes: sizes.reduce((sum, size) => sum + size, 0) };
}

declare global {
  var startCount: { modules: number; files: string[] };
}

/** Runs in the page: stands before the function by which the build declares its modules. */
function countModules(text: string): void {
  type Run = (...args: unknown[]) => unknown;
  type Declare = (run: Run, ...rest: unknown[]) => void;
  let declare: Declare | undefined;
  const files = new Set<string>();
  let modules = 0;
  Object.defineProperty(globalThis, 'startCount', {
    get: () => ({ modules, files: [...files] }),
  });
  Object.defineProperty(globalThis, '__d', {
    get: () => declare,
    set: (original: Declare) => {
      declare = (run, ...rest) => {
        const file = (document.currentScript as HTMLScriptElement | null)?.src;
        const runCounted: Run = (...args) => {
          if (!document.body?.textContent?.includes(text)) {
            modules += 1;
            if (file) files.add(file);
          }
          return run(...args);
        };
        original(runCounted, ...rest);
      };
    },
  });
}

function measureAndroidBundle(): number {
  const outputDir = join(cacheDir, 'android');
  rmSync(outputDir, { recursive: true, force: true });
  exportApp({ platform: 'android', outputDir });
  return androidCodeSize(outputDir);
}

function median(values: number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? 0;
}

bench().catch((error) => {
  print(String(error));
  process.exit(1);
});
