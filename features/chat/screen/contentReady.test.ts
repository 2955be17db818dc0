/*
 * Checks the readiness rule case by case: each row switches on some flags over a base where all
 * are false, and gives the expected answer.
 */
import { nativeImChatSurfaceContentReady } from './contentReady';

const NOTHING = {
  hasMessages: false,
  positionReady: false,
  historyLoaded: false,
  failed: false,
  searching: false,
};

// With messages only their position counts, so even a failure doesn't make them ready. Without
// messages a failure outweighs a running search.
test.each([
  ['messages that still move', { hasMessages: true, historyLoaded: true, failed: true }, false],
  ['messages in their place', { hasMessages: true, positionReady: true }, true],
  ['nothing known', { positionReady: true }, false],
  ['an empty chat', { historyLoaded: true }, true],
  ['one message is being looked for', { historyLoaded: true, searching: true }, false],
  ['a failure', { failed: true, searching: true }, true],
])('%s', (_name, content, isReady) => {
  expect(nativeImChatSurfaceContentReady({ ...NOTHING, ...content })).toBe(isReady);
});
