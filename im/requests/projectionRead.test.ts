/*
 * Tests the shared list reader: how reads join, how long a result stays fresh, and what happens to
 * loads that a newer one or a change has overtaken. `setUp` hands out the settling functions of
 * each load, so a test decides the order in which they end.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { startBackend } from '@/api/wallet-core/testing/backend';
import { clock } from '@/platform/clock/clock';
import { advanceClock } from '@/platform/clock/clock.node';
import { createImDirectoryProjectionRead, imDirectoryProjectionObservedAt } from './projectionRead';
import { setImRequestIdentity } from './requestIdentity';

/** Loads that end when the test says so. */
function setUp() {
  // In the order in which the loads began: `loads[0]` belongs to the first.
  const loads: { succeed: (value: string[]) => void; fail: (error: Error) => void }[] = [];
  let revision = 0;
  const load = () =>
    new Promise<string[]>((succeed, fail) => {
      loads.push({ succeed, fail });
    });
  const read = createImDirectoryProjectionRead(
    'wallet-app/v1/im/groups',
    1000,
    load,
    () => revision,
  );
  return { loads, read, invalidate: () => (revision += 1) };
}

// Without an account and a user id the reader loads on each call and shares nothing, so both must
// be in place before the tests run.
beforeAll(async () => {
  startBackend();
  setImRequestIdentity('s1', await ensureWalletCoreSessionScope());
});

test('screens that ask together share one load, and its result while it is fresh', async () => {
  const { loads, read } = setUp();
  // The load ends about 500 ms in and counts as fresh from then on. At an age of 900 ms it is
  // reused, and at 1100 ms, past the limit of 1000, a second load begins. The observed time has to
  // be that of the start, not of the end.
  const startedAt = clock.now();
  const both = Promise.all([read(true), read(true)]);
  advanceClock(500);
  loads[0]?.succeed(['a']);
  const [one, other] = await both;
  expect(one).toBe(other);
  expect((imDirectoryProjectionObservedAt(one) ?? 0) - startedAt).toBeLessThan(500);

  advanceClock(900);
  expect(await read(true)).toBe(one);
  advanceClock(200);
  read(true);
  expect(loads).toHaveLength(2);
});

test('whoever waits for an overtaken load gets what came later', async () => {
  const { loads, read } = setUp();
  const early = read(true);
  // `false` does not join the running load but starts a second one. The first then fails, yet its
  // caller still gets the result of the second.
  const late = read(false);
  loads[1]?.succeed(['new']);
  loads[0]?.fail(new Error('late failure'));
  expect(await Promise.all([early, late])).toEqual([['new'], ['new']]);
  expect(await read(true)).toEqual(['new']);
});

test('a load that a change has overtaken is of no use', async () => {
  const { loads, read, invalidate } = setUp();
  const stale = read(true);
  invalidate();
  loads[0]?.succeed(['old']);
  // The load itself succeeds; it is the raised revision that makes the reader reject it.
  await expect(stale).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
  const fresh = read(true);
  loads[1]?.succeed(['new']);
  expect(await fresh).toEqual(['new']);
});
