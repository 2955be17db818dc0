/*
 * Drives the package installation from download to installer, with files, HTTP and intents kept in
 * memory by their Node versions. The helper collects the outcome, the stages told and the
 * installers started, and the tests compare these with the number of requests. Files left by one
 * call are what the next call finds, so several tests install twice on purpose. Before each test
 * the files are cleared and a good answer is set.
 */
import { sha256 as digest } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { fileContents } from '@/platform/files/files.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { refuseIntents, startedIntents } from '@/platform/intents/startIntent.node';
import { downloadAndInstallApk } from './downloadAndInstallApk';

const URL = 'https://downloads.example/app-2.apk';
const FILE = 'file:///cache/app-update.apk';
/**
 * Digest of the body that is answered by default, so an untouched download passes verification.
 */
const sha256 = bytesToHex(digest(utf8ToBytes('package')));

const answerWith = (body: string, status = 200) =>
  setHttpHandler(() => new Response(body, { status }));

/** What became of it, and what was told on the way. */
async function install(changes: { url?: string; sha256?: string; sizeBytes?: number } = {}) {
  const told: string[] = [];
  const outcome = await downloadAndInstallApk(
    { url: URL, sha256, ...changes },
    () => {},
    (stage, reason) => told.push(reason ?? stage),
  ).catch((error: Error) => error.message);
  // Taking the intents out of the shared list makes each call count just those started since the
  // last one.
  return { outcome, told, installers: startedIntents.splice(0).length };
}

beforeEach(() => {
  fileContents.clear();
  resetHttp();
  refuseIntents([]);
  answerWith('package');
});

test('the announced package is downloaded once and goes to the installer each time', async () => {
  expect(await install()).toEqual({
    told: ['download_started', 'download_completed', 'installer_opened'],
    installers: 1,
  });
  // 'package' has 7 bytes, so the announced size agrees with the stored file and no second
  // download starts.
  expect(await install({ sizeBytes: 7 })).toEqual({
    told: ['download_completed', 'installer_opened'],
    installers: 1,
  });
  expect(httpRequests).toHaveLength(1);
});

test.each([
  ['a login page', () => answerWith('log in'), 'verification_failed'],
  ['an error page', () => answerWith('package', 404), 'download_failed'],
  ['no connection', resetHttp, 'download_failed'],
])('%s in its place is no package, and leaves none', async (_name, prepare, reason) => {
  prepare();
  expect(await install()).toEqual({
    outcome: reason.toUpperCase(),
    told: ['download_started', reason],
    installers: 0,
  });
  // Neither the package nor its record may remain, or a later attempt could find them.
  expect([...fileContents.keys()]).toEqual([]);
});

test('a file that was cut off or exchanged since, or stands for another package, is fetched anew', async () => {
  // A shorter file, one of equal length with another digest, and a record that can't be parsed.
  const spoil = [
    () => fileContents.set(FILE, utf8ToBytes('pack')),
    () => fileContents.set(FILE, utf8ToBytes('paCkage')),
    () => fileContents.set('file:///cache/app-update.meta.json', utf8ToBytes('{')),
  ];
  // The install at the top of each round restores a good file before the next damage.
  for (const change of spoil) {
    await install();
    change();
    expect((await install()).told[0]).toBe('download_started');
  }
  expect((await install({ url: `${URL}?2` })).told[0]).toBe('download_started');
  // The address matches now, but 8 announced bytes against 7 stored ones force a new download.
  expect((await install({ url: `${URL}?2`, sizeBytes: 8 })).told[0]).toBe('download_started');
});

test('two prompts share one download and one installer; another package waits for them', async () => {
  const runs = await Promise.all([install(), install(), install({ url: `${URL}?2` })]);
  // The second prompt joins the first and is told no stages; the third waits, then runs all three
  // of its own.
  expect(runs.map(({ told }) => told.length)).toEqual([3, 0, 3]);
  expect(httpRequests).toHaveLength(2);
});

test('a phone that refuses the installer keeps the package', async () => {
  refuseIntents(['android.intent.action.VIEW']);
  expect((await install()).told.at(-1)).toBe('installer_failed');
  refuseIntents([]);
  expect((await install()).told).toEqual(['download_completed', 'installer_opened']);
});
