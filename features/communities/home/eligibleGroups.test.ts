/*
 * Gives each ground for leaving a group out a group of its own: being a mere member, being closed,
 * being a community already. Both managing roles must survive, in their original order.
 */
import type { Community } from '@/im/model/topics/communityRecords';
import { eligibleGroups } from './eligibleGroups';

test('groups that the user runs can become communities, unless they are closed or one already', () => {
  const groups = [
    { id: 'own', role: 'owner' },
    { id: 'run', role: 'admin' },
    { id: 'joined', role: 'member' },
    { id: 'over', role: 'owner', status: 'closed' },
    { id: 'done', role: 'owner' },
  ];
  const shown = eligibleGroups(groups, [{ groupId: 'done' } as Community]);
  expect(shown.map(({ id }) => id)).toEqual(['own', 'run']);
});
