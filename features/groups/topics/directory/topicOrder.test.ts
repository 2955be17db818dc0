/*
 * Checks that moving one topic shifts only the active and archived ones, while the default and the
 * closed topic hold their slots.
 */
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { moveTopic } from './topicOrder';

const topic = (topicId: string, status = 'active') =>
  ({ topicId, status, legacyDefault: topicId === 'general' }) as GroupTopic;
const items = [topic('general'), topic('a'), topic('b', 'closed'), topic('c', 'archived')];

// Only a and c can move, so places run from 0 to 1. Putting c at 0 gives c, a, laid into slots 1
// and 3 around b.
test.each([
  ['c', 0, ['general', 'c', 'b', 'a']],
  ['a', 1, ['general', 'c', 'b', 'a']],
  ['a', 2, undefined],
  ['a', -1, undefined],
  ['a', 0.5, undefined],
  ['b', 0, undefined],
  ['general', 1, undefined],
])('moving %s to place %d leaves whatever cannot move where it is', (topicId, index, expected) => {
  const moved = moveTopic(items, topicId, index);
  expect(moved.map((each) => each.topicId)).toEqual(expected ?? ['general', 'a', 'b', 'c']);
});
