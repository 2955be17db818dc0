/*
 * Runs the update flows through the real version parsing and over-the-air lookup, with answers set
 * in the Node versions of the HTTP and updates platforms. Each test sets what the version service
 * says, and where it matters what the update check finds, before it starts a flow. The outcomes
 * show which kind of update wins, which digest goes with a package, and when a forced update is
 * lifted. Both platforms are reset after each test, so no answer leaks into the next.
 */
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import type { AvailableUpdate } from '@/platform/updates/types';
import { resetUpdates, setUpdates } from '@/platform/updates/updates.node';
import {
  recheckVersionAfterForceInstall,
  runManualUpdateCheck,
  runStartupUpdateCheck,
  type UpdateOutcome,
} from './updateFlows';

const OPTIONAL = { versionName: '3.0', updateType: 1 };
const FORCED = { versionName: '3.0', updateType: 3 };
/**
 * Equals the running version, so its forced type has no effect.
 */
const SAME = { versionName: '2.6.0', updateType: 3 };
const NEW_CODE: AvailableUpdate = { kind: 'update', id: 'a' };

const answerVersion = (data: object | null) =>
  setHttpHandler(() => Response.json({ success: true, data }));
/**
 * Null makes the check fail, which differs from a check that succeeds and finds nothing.
 */
const answerUpdate = (found: AvailableUpdate | null) =>
  setUpdates({ check: async () => found ?? Promise.reject(new Error('no update server')) });

const describeOutcome = (outcome: UpdateOutcome) =>
  outcome.type === 'package' ? outcome.info.updateType : outcome.type;

afterEach(() => {
  resetHttp();
  resetUpdates();
});

// A failed over-the-air check is hidden when a package can be offered, and raised when there is
// none.
test.each([
  // version, over-the-air update, at the start, when that update was put off, asked for by hand
  [FORCED, null, 'force', 'force', 'force'],
  [OPTIONAL, NEW_CODE, 'ota', 'optional', 'ota'],
  [OPTIONAL, null, 'optional', 'optional', 'optional'],
  [SAME, NEW_CODE, 'ota', 'none', 'ota'],
  [SAME, { kind: 'none' } as const, 'none', 'none', 'none'],
  [SAME, null, 'no update server', 'no update server', 'no update server'],
  [null, NEW_CODE, 'ota', 'none', 'ota'],
])('version %j with update %j', async (version, update, started, putOff, manual) => {
  answerVersion(version);
  answerUpdate(update);
  // 'a' is the id of NEW_CODE, so the second check sees that update as put off.
  const checks = [runStartupUpdateCheck(null), runStartupUpdateCheck('a'), runManualUpdateCheck()];
  const outcomes = checks.map((check) =>
    check.then(describeOutcome, (error: Error) => error.message),
  );
  expect(await Promise.all(outcomes)).toEqual([started, putOff, manual]);
});

test('the record of a package has the digest of its own file', async () => {
  const download = (downloadUrl: string, sha256: string) => ({ downloadUrl, sha256, sizeBytes: 7 });
  const downloads = [download('https://a.example', ' aa '), download('https://b.example', 'bb')];
  answerVersion({ ...FORCED, downloadUrl: 'https://b.example', downloads });
  expect(await runManualUpdateCheck()).toMatchObject({
    info: { packageSha256: 'bb', packageSizeBytes: 7, currentVersion: '2.6.0' },
  });
  // No download has this address, so the digest comes from the first entry, trimmed from ' aa ' to
  // 'aa'.
  answerVersion({ ...FORCED, downloadUrl: 'https://c.example', downloads });
  expect(await runManualUpdateCheck()).toMatchObject({ info: { packageSha256: 'aa' } });
});

test('a forced update stands until the server says otherwise', async () => {
  answerVersion(FORCED);
  const outcome = await runManualUpdateCheck();
  if (outcome.type !== 'package') throw new Error('No package');
  // Without a handler the recheck fails, and a failure must hand back the very same info.
  resetHttp();
  expect(await recheckVersionAfterForceInstall(outcome.info)).toBe(outcome.info);
  answerVersion(OPTIONAL);
  expect(await recheckVersionAfterForceInstall(outcome.info)).toBeNull();
});
