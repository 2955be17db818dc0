/*
 * Feeds followActivity a series of inputs, each step starting from the state the last one
 * returned, and checks the notice that is left at the end. The cases cover the welcome, grouped
 * newcomers, the user's own return and a room that ends.
 */
import {
  type ActivityInput,
  followActivity,
  NO_ACTIVITY,
  type RoomActivity,
} from './followActivity';

const input: ActivityInput = {
  roomId: 'r',
  status: 'live',
  currentUserId: 'me',
  presenceReady: true,
  activeUserIds: ['me', 'ann'],
};
/**
 * Each change is laid over the same base input, not over the step before: {} means that "me" and
 * "ann" are there again.
 */
const follow = (changes: readonly Partial<ActivityInput>[]): RoomActivity =>
  changes.reduce((held, change) => followActivity(held, { ...input, ...change }), NO_ACTIVITY);

test('whoever comes into a full room reads one welcome', () => {
  expect(follow([{}, {}]).notice).toEqual({ id: 1, kind: 'welcome', userIds: [], total: 1 });
});

test('five who come at once are one notice that names three', () => {
  const activeUserIds = ['me', 'ann', 'b', 'c', 'd', 'e', 'f'];
  expect(follow([{}, { activeUserIds }]).notice).toEqual({
    id: 2,
    kind: 'joined',
    userIds: ['d', 'e', 'f'],
    total: 5,
  });
});

test('oneself is no newcomer, but whoever comes back is one', () => {
  const gone = { activeUserIds: ['ann'] };
  expect(follow([gone, {}]).notice?.kind).toBe('welcome');
  expect(follow([{}, { activeUserIds: ['me'] }, {}]).notice).toMatchObject({ userIds: ['ann'] });
});

test('a room that has ended says nothing, and welcomes anew', () => {
  expect(follow([{}, { status: 'ended' }]).notice).toBeNull();
  expect(follow([{}, { status: 'ended' }, {}]).notice).toMatchObject({ id: 2, kind: 'welcome' });
});
