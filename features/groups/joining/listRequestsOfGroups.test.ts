/*
 * Tests how the list of join requests copes when some groups refuse to show theirs. The groups
 * belong to a friend and differ in the one capability the user has as an admin.
 */
import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { listRequestsOfGroups } from './listRequestsOfGroups';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());

/** A group of somebody else, who lets the user manage one thing, with an applicant. */
function openGroup(capability: string) {
  const { groups, friend, desk, people, admissions } = world.messaging;
  const group = groups.create(friend.person);
  desk.join(world.person, group);
  desk.setRole(friend.person, group, world.person, 'admin', [capability]);
  admissions.ask(group, people.add('Anna'));
  return { id: group.id, role: 'admin' };
}

test('a group that hides its applicants doesn’t hide those of others', async () => {
  const scope = { requireCurrent: () => {} };
  const hiding = openGroup('content');
  // With 'members' the user may see the applicants, with 'content' not. The plain group is left
  // out for its role, so its made-up id does no harm.
  const telling = openGroup('members');
  const plain = { id: 'elsewhere', role: 'member' };
  const requests = await listRequestsOfGroups([hiding, telling, plain], scope);
  expect(requests.map(({ groupId }) => groupId)).toEqual([telling.id]);
  await expect(listRequestsOfGroups([hiding], scope)).rejects.toThrow();

  // One failure of another kind is enough to fail the list, although one of the three reads still
  // succeeds.
  world.faults.add({ path: '*/join-requests', status: 502, times: 1 });
  await expect(listRequestsOfGroups([telling, hiding, telling], scope)).rejects.toThrow();
});
