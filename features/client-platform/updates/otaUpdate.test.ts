/*
 * Checks how over-the-air checks are shared and how failures of an update are told. The first test
 * holds the answers back to control which check ends when; the second breaks one step at a time.
 */
import type { AvailableUpdate } from '@/platform/updates/types';
import { resetUpdates, setUpdates, updates } from '@/platform/updates/updates.node';
import { setOtaRing } from '../otaRing';
import { checkOtaUpdate, downloadAndReloadOtaUpdate } from './otaUpdate';

afterEach(resetUpdates);

test('callers share one check; after a change of ring there is a fresh one', async () => {
  const answers: ((found: AvailableUpdate) => void)[] = [];
  setUpdates({ check: () => new Promise((resolve) => answers.push(resolve)) });
  const first = [checkOtaUpdate(), checkOtaUpdate()];
  await Promise.resolve();
  await setOtaRing('internal');
  const later = checkOtaUpdate();
  await new Promise(setImmediate);
  // The later caller has to wait for the check of the old ring.
  expect(answers).toHaveLength(1);
  answers[0]?.({ kind: 'rollback' });
  // A rollback brings no id, so one is made from the running update.
  expect(await Promise.all(first)).toEqual(Array(2).fill(`rollback:${updates.updateId}`));
  await new Promise(setImmediate);
  answers[1]?.({ kind: 'update', id: 'b' });
  expect(await later).toBe('b');
});

test.each([
  ['fetch', ['download_started', 'download_failed']],
  ['reload', ['download_started', 'download_completed', 'unknown']],
])('a failed %s is told and raised, whatever the observer does', async (step, expected) => {
  setUpdates({ [step]: () => Promise.reject(new Error('broken')) });
  const told: string[] = [];
  const applied = downloadAndReloadOtaUpdate(async (stage, reason) => {
    told.push(reason ?? stage);
    // The observer's own failure is swallowed, so 'broken' is what reaches the caller.
    throw new Error('observer');
  });
  await expect(applied).rejects.toThrow('broken');
  expect(told).toEqual(expected);
});
