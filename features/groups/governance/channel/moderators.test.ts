/*
 * Runs canAppoint over a table of topics and chosen users. Each row is asked twice: with the
 * content right it has to give the listed result, and with no rights it has to refuse.
 */
import { canAppoint } from './moderators';

const moderator = (userId: string, active = true) => ({
  channelId: 'c',
  accountId: 1,
  userId,
  active,
});
/**
 * All five are active, so they fill the topic by their number alone, with no moderatorCapacity in
 * the state.
 */
const five = ['a', 'b', 'c', 'd', 'e'].map((userId) => moderator(userId));
/**
 * Nothing remains here, which makes a topic full even with a single active moderator.
 */
const full = { count: 1, max: 1, remaining: 0 };

test.each([
  ['somebody new', { moderators: [moderator('a')] }, 'new', true],
  ['nobody', { moderators: [] }, '', false],
  ['the sixth, where the service tells no limit', { moderators: five }, 'new', false],
  [
    'somebody new in a full topic',
    { moderators: [moderator('a')], moderatorCapacity: full },
    'new',
    false,
  ],
  [
    'a moderator of a full topic, with other rights',
    { moderators: [moderator('a')], moderatorCapacity: full },
    'a',
    true,
  ],
  [
    'a former moderator of a full topic',
    { moderators: [moderator('a'), moderator('b', false)], moderatorCapacity: full },
    'b',
    false,
  ],
])('appointing %s', (_case, state, userId, isPossible) => {
  expect(canAppoint(state, { userId, capabilities: ['content'] })).toBe(isPossible);
  expect(canAppoint(state, { userId, capabilities: [] })).toBe(false);
});
