import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { t } from '@/ui/i18n/t';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import { GroupInvite } from './GroupInvite';

type World = Awaited<ReturnType<typeof startChatWorld>>;

/**
 * Shared by all tests here: people and groups stay from one test to the next, and only faults and
 * the toast are cleared. Hence new names and a new group for each test.
 */
let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());
beforeEach(() => {
  world.faults.clear();
  hideToast();
});

const NOBODY: ReadonlySet<string> = new Set();
const toasts = () => getToasts().map(({ title }) => title);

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
  // The candidates come from a read that `start` sets off, so people are toggled only once it is
  // over.
  await world.until(() => invite.getState().candidates.length > 0 && !invite.getState().loading);
  for (const { userId } of followed) invite.toggle(userId, NOBODY);
  const chosen = () => invite.getState().selected.map(({ nickname }) => nickname);
  // Asks the world and not the invite, so it tells who really got an invitation.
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
  // Ann was invited and is no longer selected; Ben failed, so he and Cleo, who comes after him,
  // remain in their order.
  expect(chosen()).toEqual(['Ben', 'Cleo']);
  expect(invite.getState()).toMatchObject({ busy: false, error: 'social.groupInviteFailed' });
  expect(invite.getState().candidates).not.toEqual([]);
  expect(onDone).not.toHaveBeenCalled();

  // A second toggle takes Ben out, which leaves Cleo alone for the next sending.
  invite.toggle(ben.userId, NOBODY);
  await invite.send(onDone);
  expect(chosen()).toEqual([]);
  expect(onDone).toHaveBeenCalledTimes(1);
  stop();
});

test('when everybody has joined meanwhile, nothing is said to be sent', async () => {
  const { group, followed, invite, stop } = await pick(['Fay']);
  // Fay joins after she was picked, so the selection is out of date when it is sent.
  for (const person of followed) world.messaging.desk.join(person, group);
  const onDone = jest.fn();
  await invite.send(onDone);
  // Having nobody left to invite still counts as done, but without the toast.
  expect(onDone).toHaveBeenCalledTimes(1);
  expect(toasts()).toEqual([]);
  stop();
});

test('who has joined meanwhile isn’t invited; a group that is closed to the user has nobody to pick', async () => {
  const { group, followed, invite, invited, stop } = await pick(['Dan', 'Eve']);
  const [dan, eve] = followed;
  if (!dan) throw new Error('Nobody to invite');
  world.messaging.desk.join(dan, group);
  await invite.send(() => {});
  // Dan is passed over and Eve still gets hers; one invitation is enough for the toast.
  expect(invited()).toEqual([eve]);
  expect(toasts()).toEqual([t('social.groupInvitesSent')]);
  // With the user out of the group, the forced load below is refused: the candidates are emptied
  // and the error is set.
  group.members.delete(world.userId);
  await invite.load(true);
  expect(invite.getState()).toMatchObject({
    candidates: [],
    error: 'social.groupInviteEligibilityFailed',
  });
  stop();
});
