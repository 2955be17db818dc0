import '@/tools/standin/startStandinForApp';
import { listImGroupInvites } from '@/im/requests/groups/groups';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { GroupEntry } from './GroupEntry';
import { GroupRequests } from './GroupRequests';
import { readInvitations } from './requestRecords';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
let app: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  world = await startChatWorld();
  app = await world.open();
  // The holders reach these two through the session state. Recording a joined group does nothing
  // here, while refreshing invitations really reads them again, which the second test needs to see
  // its invitation vanish.
  const recordJoinedGroup = async () => undefined;
  const refreshGroupInvites = async () =>
    app.writer.write({ groupInvites: await listImGroupInvites() });
  app.writer.write({ recordJoinedGroup, refreshGroupInvites });
});
afterAll(async () => {
  app.end();
  await world.end();
});

test('whoever leaves the page and comes back while a group loads still sees it', async () => {
  const { groups, friend } = world.messaging;
  const { id } = groups.create(friend.person, { name: 'Hikers' });
  const entry = new GroupEntry(id, app.store.getSnapshot(), () => true);
  // The delay keeps the first load under way while the page is closed and reopened below.
  world.faults.add({ path: '*/join-preview', delay: 50, times: 1 });
  // Opens and closes at once, like a page that is left before its answer is there.
  entry.open()();
  const close = entry.open();
  await world.until(() => entry.getState().preview?.name === 'Hikers');
  close();
});

test('what was decided though the answer was lost can’t be decided again', async () => {
  const { groups, friend, desk, people } = world.messaging;
  const [own, other] = [groups.create(world.person), groups.create(friend.person)];
  own.terms.joinPolicy = 'approval';
  desk.join(people.add('Anna'), own);
  desk.invite(friend.person, other, world.person);
  await app.refresh();
  const requests = new GroupRequests(app.store.getSnapshot, () => true);
  const close = requests.open();
  await world.until(() => requests.getState().incoming.length > 0);
  const invitations = () => readInvitations(app.store.getSnapshot().groupInvites);
  const [applicant] = requests.getState().incoming;
  const [invitation] = invitations();
  if (!applicant || !invitation) throw new Error('Nobody asks');

  // The service carries out the decision but its answer gets lost, so the holder has to find out
  // by itself that the request is gone.
  world.faults.add({ path: '*/decision', loseAnswer: true, times: 1 });
  await requests.decideRequest(applicant, 'approve');
  world.faults.add({ path: '*/invites/accept', loseAnswer: true, times: 1 });
  expect(await requests.acceptInvitation(invitation)).toBe(false);
  expect([requests.getState().incoming, invitations()]).toEqual([[], []]);
  // The two members are the owner and Anna, which shows that the approval took effect, as did the
  // invitation whose acceptance came back as false.
  expect([own.members.size, other.members.has(world.userId)]).toEqual([2, true]);
  close();
});
