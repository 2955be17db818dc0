/** How long a start takes, beside that of an app with nothing in it: npm run bench */
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { launchBrowser } from '../browser';
import { openContext } from '../page';
import { cacheDir } from '../paths';
import { print } from '../print';
import { startStandin } from '../standin/startStandin';
import { buildWeb } from '../web/buildWeb';
import { androidCodeSize, exportApp, inMegabytes } from '../web/exportApp';
import { serveWeb } from '../web/serveWeb';

/**
 * Odd, so that the median is a time that was really measured: the sixth of 11 once sorted.
 */
const STARTS = 11;

type Start = {
  name: string;
  origin: string /** On the first screen that can be used. */;
  text: string;
};

async function bench(): Promise<void> {
  const emptyBuild = join(cacheDir, 'empty');
  exportApp({ platform: 'web', outputDir: emptyBuild, appDir: join(__dirname, 'empty-app') });
  const standin = await startStandin(0);
  const app = await serveWeb(buildWeb(), standin.origin, 0);
  const empty = await serveWeb(emptyBuild, standin.origin, 0);
  // The empty app must stay first: the report takes the first median as its base and finds the
  // other names at index + 1.
  const starts: Start[] = [
    { name: 'an empty app', origin: empty.origin, text: 'Empty app' },
    { name: 'without a wallet', origin: app.origin, text: 'Zanthorel' },
  ];

  const browser = await launchBrowser();
  // One list of times for each start, at the same index as in starts.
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
    // A median of 500 ms beside 200 ms for the empty app prints as 2.50.
    const ratio = (time / emptyMedian).toFixed(2);
    print(`  ${time.toFixed(0)} ms  ${starts[index + 1]?.name}, ${ratio} times the empty app`);
  }
  print(`Android bundle: ${inMegabytes(measureAndroidBundle())}`);
}

/**
 * Each start gets a context of its own, so that no storage or cache from an earlier one shortens
 * it.
 */
async function measureStart(browser: Browser, { origin, text }: Start): Promise<number> {
  const context = await openContext(browser);
  const page = await context.newPage();
  // Returns as soon as the navigation is committed, so that the polling below begins before the
  // page has finished loading.
  await page.goto(origin, { waitUntil: 'commit' });
  // The page takes the time itself: performance.now() counts from the start of its navigation, so
  // the way back to this process isn't included. The number is truthy, which ends the wait, and it
  // is also the result. The check runs once per animation frame.
  const shown = await page.waitForFunction(
    // biome-ignore lint/performance/useDomNodeTextContent: only text that can be seen counts
    (wanted) => document.body?.innerText.includes(wanted) && performance.now(),
    text,
    { polling: 'raf' },
  );
  const time = Number(await shown.jsonValue());
  await context.close();
  return time;
}

function measureAndroidBundle(): number {
  const outputDir = join(cacheDir, 'android');
  // Files left from an earlier export could otherwise count towards the size. With force, a folder
  // that doesn't exist yet is no error.
  rmSync(outputDir, { recursive: true, force: true });
  exportApp({ platform: 'android', outputDir });
  return androidCodeSize(outputDir);
}

/**
 * Sorts a copy, so the caller's list keeps its order. An even count gives the upper of the two
 * middle values, an empty list 0.
 */
function median(values: number[]): number {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)] ?? 0;
}

bench().catch((error) => {
  print(String(error));
  process.exitCode = 1;
});
