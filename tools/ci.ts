/** Everything that must hold before a change goes in; called by .ci/run. */
import { spawn } from 'node:child_process';
import { join } from 'node:path';
import config from '../app.json';
import { findProjectFaults, readAndroidProject } from './check/androidProject';
import { projectRoot } from './paths';
import { compileAndroidCode } from './phone/compileAndroidCode';
import { print } from './print';

type Count = { passed: number; failed: number };

/**
 * The steps run one after another in this order. A reader must fit what its command prints, or the
 * whole command counts as one test.
 */
const steps: [title: string, run: () => Promise<Count>][] = [
  ['Types, style and imports', () => runCommand('npm', ['run', 'check'])],
  ['Unit tests', () => runCommand('npm', ['run', 'test:unit'], readJestCount)],
  ['Journeys', () => runCommand('npm', ['run', 'test:journeys'], readJourneyCount)],
  ['Phone journeys', () => runCommand('npm', ['run', 'test:phone'], readJourneyCount)],
  ['Android bytecode', compileForPhone],
  ['Android project', generateAndroidProject],
];

/**
 * A failed step doesn't stop the later ones, so one run shows everything that is wrong; the exit
 * code is set from the total at the end.
 */
async function runAll(): Promise<void> {
  const total: Count = { passed: 0, failed: 0 };
  for (const [title, run] of steps) {
    print(`\n== ${title}`);
    const started = Date.now();
    // A step that throws or can't start has no count, so it is entered as one failure.
    const count = await run().catch((error): Count => {
      print(error instanceof Error ? error.message : String(error));
      return { passed: 0, failed: 1 };
    });
    total.passed += count.passed;
    total.failed += count.failed;
    const seconds = Math.round((Date.now() - started) / 1000);
    print(`== ${title}: ${count.failed ? 'failed' : 'passed'} (${seconds} s)`);
  }
  print(`\n${total.passed} passed, ${total.failed} failed`);
  process.exitCode = total.failed ? 1 : 0;
}

/** Without a reader of its output, a command counts as one test. */
function runCommand(
  command: string,
  args: string[],
  readCount?: (output: string) => Count | null,
): Promise<Count> {
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, { cwd: projectRoot, stdio: ['ignore', 'pipe', 'pipe'] });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream.setEncoding('utf8').on('data', (text: string) => {
        // The text is kept for the reader and also passed on at once, so a long step can be
        // followed.
        output += text;
        process.stdout.write(text);
      });
    }
    child.once('error', reject);
    // 'close' comes after both streams have ended, unlike 'exit', so the summary at the end of the
    // output is there to be read.
    child.once('close', (status) => {
      // With status 1, a summary of 30 passed and 0 failed becomes 30 passed and 1 failed; without
      // a summary it becomes 0 and 1.
      const count = readCount?.(output) ?? { passed: status ? 0 : 1, failed: 0 };
      // A command can fail beside its tests, and that must show.
      resolve(status && !count.failed ? { ...count, failed: 1 } : count);
    });
  });
}

/**
 * From 'Tests: 2 failed, 30 passed, 32 total' it takes 30 and 2. Jest leaves out a part that is
 * zero, hence the 0 for a missing number.
 */
function readJestCount(output: string): Count | null {
  const summary = /^Tests: .*$/m.exec(output)?.[0];
  if (!summary) return null;
  return {
    passed: Number(/(\d+) passed/.exec(summary)?.[1] ?? 0),
    failed: Number(/(\d+) failed/.exec(summary)?.[1] ?? 0),
  };
}

/**
 * Expects a line of exactly the form '12 passed, 0 failed'. The parts are still strings when
 * tested, so '0' counts as found.
 */
function readJourneyCount(output: string): Count | null {
  const [, passed, failed] = /^(\d+) passed, (\d+) failed$/m.exec(output) ?? [];
  return passed && failed ? { passed: Number(passed), failed: Number(failed) } : null;
}

/**
 * Being async, it turns anything thrown by the compiling into a rejection, which runAll counts as
 * a failure.
 */
async function compileForPhone(): Promise<Count> {
  compileAndroidCode();
  return { passed: 1, failed: 0 };
}

/**
 * The project is checked only after prebuild has succeeded, since it reads the folder that
 * prebuild writes. Each fault counts as a failed test, and none at all as one passed.
 */
async function generateAndroidProject(): Promise<Count> {
  const prebuild = ['prebuild', '--platform', 'android', '--no-install', '--clean'];
  const count = await runCommand('npx', ['expo', ...prebuild]);
  if (count.failed) return count;
  const folder = join(projectRoot, 'android');
  const faults = findProjectFaults(readAndroidProject(folder, config.expo.android.package));
  for (const fault of faults) print(fault);
  return { passed: faults.length ? 0 : 1, failed: faults.length };
}

runAll();
