/**
 * Runs every journey in a browser of its own against the production build: npm run test:journeys
 *   --only text      only the journeys whose file name or title holds the text
 *   --reuse-build    takes the last build as it is
 */
import { mkdirSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs, stripVTControlCharacters } from 'node:util';
import type { Browser } from 'playwright-core';
import { launchBrowser } from '../tools/browser';
import { cacheDir } from '../tools/paths';
import { print } from '../tools/print';
import { buildWeb, type Deployment, lastWebBuild } from '../tools/web/buildWeb';
import { createWorld, type JourneyModule } from './support/journey';

const JOURNEYS_AT_ONCE = 4;
const JOURNEY_TIMEOUT = 180_000;
const SUFFIX = '.journey.ts';

type Journey = Omit<JourneyModule, 'deployment'> & { file: string; deployment: Deployment };

const { values } = parseArgs({
  options: { only: { type: 'string', default: '' }, 'reuse-build': { type: 'boolean' } },
});
const pictureDir = join(cacheDir, 'journeys');

async function run(): Promise<void> {
  const journeys = await loadJourneys();
  if (journeys.length === 0) throw new Error(`No journey matches "${values.only}"`);
  const takeBuild = values['reuse-build'] ? lastWebBuild : buildWeb;
  const builds = { shipped: '', open: '' };
  for (const deployment of new Set(journeys.map((journey) => journey.deployment))) {
    builds[deployment] = takeBuild(deployment);
  }
  mkdirSync(pictureDir, { recursive: true });

  const browser = await launchBrowser();
  const waiting = [...journeys];
  const held: Journey[] = [];
  const work = async () => {
    for (let journey = waiting.shift(); journey; journey = waiting.shift()) {
      if (!(await passes(journey, browser, builds[journey.deployment]))) held.push(journey);
    }
  };
  await Promise.all(Array.from({ length: JOURNEYS_AT_ONCE }, work));
  // A busy machine can hold a journey up: what fails alone, too, has failed.
  let failed = 0;
  for (const journey of held) {
    print(`Once more, alone: ${journey.name}`);
    if (!(await passes(journey, browser, builds[journey.deployment]))) failed += 1;
  }
  await browser.close();

  print(`${journeys.length - failed} passed, ${failed} failed`);
  process.exit(failed ? 1 : 0);
}

async function loadJourneys(): Promise<Journey[]> {
  const modules = readdirSync(__dirname).filter((file) => file.endsWith(SUFFIX));
  const journeys = await Promise.all(
    modules.map(async (module) => {
      const { name, steps, deployment }: JourneyModule = await import(join(__dirname, module));
      const file = module.slice(0, -SUFFIX.length);
      const shipped: Journey = { name, steps, file, deployment: 'shipped' };
      const open: Journey = { ...shipped, name: `${name} (open build)`, deployment: 'open' };
      return deployment === 'both' ? [shipped, open] : [deployment === 'open' ? open : shipped];
    }),
  );
  return journeys.flat().filter(({ file, name }) => `${file} ${name}`.includes(values.only));
}

async function passes(journey: Journey, browser: Browser, buildDir: string): Promise<boolean> {
  const started = Date.now();
  const { app, close } = await createWorld(browser, buildDir);
  try {
    await inTime(journey.steps(app));
    print(`✓ ${journey.name} (${((Date.now() - started) / 1000).toFixed(1)} s)`);
    return true;
  } catch (error) {
    const picture = join(pictureDir, `${journey.file}-${journey.deployment}.png`);
    await app.page.screenshot({ path: picture }).catch(() => {});
    const report = [describe(error), `at ${app.page.url()}, see ${picture}`, ...app.errors];
    print(`✗ ${journey.name}\n${report.join('\n').replace(/^/gm, '    ')}`);
    return false;
  } finally {
    await close();
  }
}

async function inTime(steps: Promise<void>): Promise<void> {
  let timer: NodeJS.Timeout | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The journey took too long')), JOURNEY_TIMEOUT);
  });
  await Promise.race([steps, timeout]).finally(() => clearTimeout(timer));
}

function describe(error: unknown): string {
  const text = error instanceof Error ? (error.stack ?? error.message) : String(error);
  return stripVTControlCharacters(text);
}

run().catch((error) => {
  print(describe(error));
  print('0 passed, 1 failed');
  process.exit(1);
});
