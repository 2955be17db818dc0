/*
 * Checks that the boundary keeps the latest time told and belongs to one ordered pair of users.
 */
import {
  readImPrivateHistoryBoundary,
  rememberImPrivateHistoryBoundary,
} from './privateHistoryBoundary';

test('the boundary of a chat only rises', async () => {
  const remember = (clearedAt?: string) => rememberImPrivateHistoryBoundary('me', 'u1', clearedAt);
  expect(await remember(undefined)).toBe(0);
  // The earlier time is told second and must not win.
  await Promise.all([remember('1970-01-01T00:00:09Z'), remember('1970-01-01T00:00:05Z')]);
  expect(await remember('no date')).toBe(9000);
  expect(await readImPrivateHistoryBoundary('me', 'u1')).toBe(9000);
  expect(await readImPrivateHistoryBoundary('u1', 'me')).toBe(0);
});
