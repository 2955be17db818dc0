/*
 * Checks that the earliest positive time becomes the cursor, past 0 and NaN, and that no messages
 * give 0.
 */
import { nativeImHistoryCursor } from './historyPaging';
import { receivedMessage } from './testing/messageFixtures';

test.each([
  [[], 0],
  [[0, 5, 3, Number.NaN], 3],
])('older history than %j is asked for before %i', (times, cursor) => {
  const messages = times.map((sentTime) => receivedMessage({ sentTime }));
  expect(nativeImHistoryCursor(messages)).toBe(cursor);
});
