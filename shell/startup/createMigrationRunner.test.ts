/*
 * Counts the runs of a migration that fails once and then succeeds.
 */
import { createMigrationRunner } from './createMigrationRunner';

test('callers share a pending run, a failed run starts again, a finished one never does', async () => {
  const run = jest.fn<Promise<void>, []>();
  const migrate = createMigrationRunner(run);

  run.mockImplementationOnce(() => {
    throw new Error('LOCKED');
  });
  // Both calls come before the first run has ended, so one thrown error rejects both.
  const [first, second] = await Promise.allSettled([migrate(), migrate()]);
  expect([first?.status, second?.status]).toEqual(['rejected', 'rejected']);
  expect(run).toHaveBeenCalledTimes(1);

  await migrate();
  // The success before makes this call resolve without a third run.
  await migrate();
  expect(run).toHaveBeenCalledTimes(2);
});
