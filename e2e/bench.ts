/** How long a start takes, beside that of an app with nothing in it: npm run bench */
import { rmSync } from 'node:fs';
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
  print(`Android bundle: ${inMegabytes(measureAndroidBundle())}`);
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
  process.exitCode = 1;
});
