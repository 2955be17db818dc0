/*
 * Tests the cache of blocked users against a fake backend and a clock that is moved by hand. The
 * cache lives in its module and outlasts a test, so the setup signs in, empties the entry and
 * discards the recorded paths before each one.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { holdAnswer, startBackend, success } from '@/api/wallet-core/testing/backend';
import { advanceClock } from '@/platform/clock/clock.node';
import {
  invalidateImPrivateBlocks,
  listImPrivateBlocks,
  peekImPrivateBlocks,
} from './privateBlocks';
import { setImRequestIdentity } from './requestIdentity';

const backend = startBackend();
const BLOCKS = '/wallet-app/v2/im/social/blocks';
const answerBlocks = (userIds: unknown) => backend.on(BLOCKS, () => success({ userIds }));

beforeEach(async () => {
  const session = await ensureWalletCoreSessionScope();
  setImRequestIdentity('s1', session);
  invalidateImPrivateBlocks('u1');
  // Drops paths recorded so far, so that the request count below starts from zero.
  backend.takePaths();
});

test('callers share one load, which lasts five minutes and for one user only', async () => {
  answerBlocks(['u2', 'u2']);
  const [blocks] = await Promise.all([listImPrivateBlocks('u1'), listImPrivateBlocks('u1')]);
  expect([...blocks]).toEqual(['u2']);
  expect(peekImPrivateBlocks('u1')).toBe(blocks);
  expect(backend.takePaths()).toHaveLength(1);

  // Exactly five minutes is already too old.
  advanceClock(300_000);
  expect(peekImPrivateBlocks('u1')).toBeUndefined();
  await listImPrivateBlocks('u1');
  // The reload above is still fresh, so it is the new identity alone that hides it.
  setImRequestIdentity('s2', await ensureWalletCoreSessionScope());
  expect(peekImPrivateBlocks('u1')).toBeUndefined();
});

test('what was loaded before a change is dropped', async () => {
  const late = holdAnswer(() => success({ userIds: [] }));
  backend.on(BLOCKS, late.answer);
  const load = listImPrivateBlocks('u1');
  // Makes sure the request is under way before the invalidation; otherwise there would be no late
  // answer to drop.
  await late.arrived;
  invalidateImPrivateBlocks('u1');
  late.release();
  await expect(load).rejects.toThrow('IM_PRIVATE_BLOCKS_STALE');
  expect(peekImPrivateBlocks('u1')).toBeUndefined();
});

test('a list that names no people blocks nobody by mistake', async () => {
  // One id that isn't text rejects the whole list, including the sound "u2".
  answerBlocks(['u2', 7]);
  await expect(listImPrivateBlocks('u1')).rejects.toThrow('Invalid private block identity');
  answerBlocks(undefined);
  await expect(listImPrivateBlocks('u1')).rejects.toThrow('Invalid private block list');
});
