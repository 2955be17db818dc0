/**
 * Runs the phone's build without a phone, see tools/phone: npm run test:phone
 *   --only text      only the journeys whose file name or title holds the text
 *   --reuse-build    takes the last build as it is
 */
import { fork } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { buildAndroid } from '../../tools/phone/buildAndroid';
import { print } from '../../tools/print';
import type { PhoneJourney } from './support/Phone';

const JOURNEYS_AT_ONCE = 6;
const JOURNEY_TIMEOUT = 120_000;

type Journey = { name: string; path: string };

const { values } = parseArgs({
  options: { only: { type: 'string', default: '' }, 'reuse-build': { type: 'boolean' } },
});

async function run(): Promise<void> {
  const waiting = await loadJourneys();
  const count = waiting.length;
  if (count === 0) throw new Error(`No journey matches "${values.only}"`);
  if (!values['reuse-build']) buildAndroid();

  let failed = 0;
  const work = async () => {
    for (let journey = waiting.shift(); journey; journey = waiting.shift()) {
      if (!(await passes(journey))) failed += 1;
    }
  };
  await Promise.all(Array.from({ length: JOURNEYS_AT_ONCE }, work));
  print(`${count - failed} passed, ${failed} failed`);
  process.exit(failed ? 1 : 0);
}

async function loadJourneys(): Promise<Journey[]> {
  const files = readdirSync(__dirname).filter((file) => file.endsWith('.phone.ts'));
  const journeys = await Promise.all(
    files.map(async (file) => {
      const path = join(__dirname, file);
      const { name }: PhoneJourney = await import(path);
      return { name, path };
    }),
  );
  return journeys.filter(({ name, path }) => `${path} ${name}`.includes(values.only));
}

async function passes({ name, path }: Journey): Promise<boolean> {
  const started = Date.now();
  const failure = await runAlone(path);
  const seconds = ((Date.now() - started) / 1000).toFixed(1);
  print(failure === null ? `✓ ${name} (${seconds} s)` : `✗ ${name}`);
  if (failure !== null) print(failure.replace(/^/gm, '    '));
  return failure === null;
}

/** What fails unseen in a process of its own is this journey's fault. */
function runAlone(path: string): Promise<string | null> {
  const child = fork(join(__dirname, 'runJourney.ts'), [path]);
  return new Promise<string | null>((resolve) => {
    child.once('message', (failure) => resolve(failure as string | null));
    child.once('exit', (code) => resolve(`The journey's process ended with ${code}`));
    setTimeout(() => resolve('The journey took too long'), JOURNEY_TIMEOUT).unref();
  }).finally(() => child.kill());
}

run().catch((error) => {
  print(String(error));
  print('0 passed, 1 failed');
  process.exit(1);
});
