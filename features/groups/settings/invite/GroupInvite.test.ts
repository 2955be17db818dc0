import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { GroupInvite } from './GroupInvite';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
beforeEach(() => world.faults.clear());

const NOBODY: ReadonlySet<string> = new Set();

/** Who is picked for a group of the user's, out of those they follow. */
async function pick(names: readonly string[]) {
  const { groups, people, relationships, admissions } = world.messaging;
  const group = groups.create(world.person, { name: 'Hikers' });
  const followed = names.map((name) => people.add(name));
  for (const person of followed) relationships.follow(world.person, person);
  const invite = new GroupInvite({
    groupId: group.id,
    presenceScope: '',
    isCurrent: () => true,
  });
  const stop = invite.start();
  await world.until(() => invite.getState().candidates.length > 0 && !invite.getState().loading);
  for (const { userId } of followed) invite.toggle(userId, NOBODY);
  const chosen = () => invite.getState().selected.map(({ nickname }) => nickname);
  const invited = () => followed.filter((person) => admissions.invitesOf(person).length > 0);
  return { group, followed, invite, chosen, invited, stop };
}

test('whoever can’t be invited holds up those after them until they are taken out', async () => {
  const { followed, invite, chosen, stop } = await pick(['Ann', 'Ben', 'Cleo']);
  const [, ben] = followed;
  if (!ben) throw new Error('Nobody to invite');
  world.messaging.admissions.unreachable.add(ben);
  const onDone = jest.fn();
  await invite.send(onDone);
  expect(chosen()).toEqual(['Ben', 'Cleo']);
  expect(invite.getState()).toMatchObject({ busy: false, error: 'social.groupInviteFailed' });
  expect(invite.getState().candidates).not.toEqual([]);
  expect(onDone).not.toHaveBeenCalled();

  invite.toggle(ben.userId, NOBODY);
  await invite.send(onDone);
  expect(chosen()).toEqual([]);
  expect(onDone).toHaveBeenCalledTimes(1);
  stop();
});

test('who has joined meanwhile isn’t invited; a group that is closed to the user has nobody to pick', async () => {
  const { group, followed, invite, invited, stop } = await pick(['Dan', 'Eve']);
  const [dan, eve] = followed;
  if (!dan) throw new Error('Nobody to invite');
  world.messaging.desk.join(dan, group);
  await invite.send(() => {});
  expect(invited()).toEqual([eve]);
  group.members.delete(world.userId);
  await invite.load(true);
  expect(invite.getState()).toMatchObject({
    candidates: [],
    error: 'social.groupInviteEligibilityFailed',
  });
  stop();
});
