/*
 * Drives a group's settings page and its actions against a chat world, with one app open for all
 * tests. Each test gets a new group from openPage, changes it through the actions or directly in
 * the world, and compares the page's state with the group there. Faults make answers fail, lag or
 * get lost. A test stops its page at the end, so that it doesn't go on asking during the next.
 */
import '@/tools/standin/startStandinForApp';
import { groupMembershipScope } from '@/im/session/groups/groupChanges';
import { delay } from '@/platform/clock/delay';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { GroupSettings } from './GroupSettings';
import { createGroupSettingsActions } from './GroupSettingsActions';

type World = Awaited<ReturnType<typeof startChatWorld>>;

/** Longer than the service and the socket take. */
const QUIET_MS = 50;

let world: World;
let app: Awaited<ReturnType<World['open']>>;
beforeAll(async () => {
  world = await startChatWorld();
  app = await world.open();
});
// The app ends first, while the world it talks to is still there.
afterAll(async () => {
  app.end();
  await world.end();
});
// Some tests add faults without a number of times, which would otherwise reach into the next test.
beforeEach(() => world.faults.clear());

/** A group's page in front of the user, who has joined it with the friend. */
async function openPage(role: 'owner' | 'admin' = 'owner', capabilities: string[] = []) {
  const { groups, desk, friend } = world.messaging;
  const group = groups.create(world.person, { name: 'Hikers' });
  desk.join(friend.person, group);
  // Written straight into the member's record and not announced, before the first page is opened.
  Object.assign(group.members.get(world.userId) ?? {}, { role, capabilities });
  // Can be called again for the same group. The new page then has the same membership scope, which
  // lets the first test check what is kept between two pages.
  const open = () => {
    const page = new GroupSettings({
      groupId: group.id,
      membershipScope: groupMembershipScope(0, world.userId, group.id),
      presenceScope: '',
      readState: app.store.getSnapshot,
      isCurrent: () => true,
    });
    return { page, stop: page.start(), actions: createGroupSettingsActions(page) };
  };
  const first = open();
  const isKnown = () => {
    const { verified, members } = first.page.getState();
    return verified && members.length > 0;
  };
  await world.until(isKnown);
  // Lets requests that are still on their way finish, so that watch doesn't count them.
  await delay(QUIET_MS);

  /** What the service is asked about the group from now on. */
  const watch = () => {
    // Requests before this index are left out, as are those that don't name the group in path or
    // body. Of the rest only the last part of the path is kept, such as "context".
    const start = world.requests.length;
    return () =>
      world.requests
        .slice(start)
        .filter(({ path, body }) => `${path} ${body}`.includes(group.id))
        .map(({ path }) => path.split('/').at(-1));
  };
  return { group, open, watch, isKnown, ...first };
}

test('a page that is opened again asks nothing, and a change is followed by one look', async () => {
  const { group, open, watch, stop } = await openPage();
  stop();
  const asked = watch();
  const { page, actions, stop: end } = open();
  // Looked at directly after the start, with no wait, so the state can only come from the earlier
  // page.
  expect(page.getState()).toMatchObject({ verified: true, loading: false });
  // A request that came late would show up within this time.
  await delay(QUIET_MS);
  expect(asked()).toEqual([]);

  expect(await actions.savePreferences({ savedToContacts: true })).toBe(true);
  expect(page.getState().preferences?.savedToContacts).toBe(true);
  // One write and one look after it. The list grows from the moment of watch, so it has to be
  // compared before the next change.
  expect(asked()).toEqual(['preferences', 'context']);
  expect(await actions.savePolicy({ muteAll: true })).toBe(true);
  expect([group.muteAll, page.getState().verified]).toEqual([true, true]);
  end();
});

test('twenty notices in a second cost two looks at most, and the last change shows', async () => {
  const { group, watch, page, stop } = await openPage();
  const asked = watch();
  // The notices are spread over at least 20 × 20 = 400 ms; a look for each would make twenty
  // "context" requests.
  for (let count = 1; count <= 20; count += 1) {
    group.terms.name = `Name ${count}`;
    world.messaging.desk.announce(group, ['info']);
    await delay(20);
  }
  // Waiting for the last name makes sure that saving on looks doesn't swallow the final change.
  await world.until(() => page.getState().group?.name === 'Name 20');
  expect(asked().filter((path) => path === 'context').length).toBeLessThanOrEqual(2);
  stop();
});

test('what others have changed unheard stays when the user changes something else', async () => {
  const { group, actions, stop } = await openPage();
  // Changed without an announcement, so the page still holds the old name. An action that sent the
  // page's whole group along would put "Hikers" back.
  Object.assign(group.terms, { name: 'Climbers', visibility: 'public' });
  expect(await actions.publishAnnouncement(' Mind the dog ')).toBe(true);
  expect(group).toMatchObject({
    announcement: 'Mind the dog',
    terms: { name: 'Climbers', visibility: 'public' },
  });
  stop();
});

test('a change whose answer doesn’t carry the group is no failure', async () => {
  const { page, actions, stop } = await openPage();
  const body = { success: true, data: {} };
  // The change takes effect, but the answer is replaced by a success with empty data, so the new
  // name has to reach the page without it.
  world.faults.add({ path: '*/im/groups', method: 'PUT', status: 200, body, loseAnswer: true });
  expect(await actions.saveName('Climbers')).toBe(true);
  expect(page.getState()).toMatchObject({ error: null, group: { name: 'Climbers' } });
  stop();
});

test('news of the group on the way stop no change', async () => {
  const { group, actions, stop } = await openPage();
  // The look takes 2 × 50 = 100 ms and the notice comes after 50, so it falls in the middle of the
  // change and not after it.
  world.faults.add({ path: '*/context', delay: 2 * QUIET_MS, times: 1 });
  const saving = actions.saveName('Climbers');
  await delay(QUIET_MS);
  world.messaging.desk.announce(group, ['info']);
  expect(await saving).toBe(true);
  expect(group.terms.name).toBe('Climbers');
  stop();
});

test('how people get in shows though the group’s own answer leaves it out', async () => {
  const { group, page, stop } = await openPage();
  Object.assign(group.terms, { visibility: 'public', joinPolicy: 'approval' });
  // The app's store learns the two terms here. The group's own answer is stripped of them below,
  // which leaves the store as the place to get them from.
  await app.refresh();
  const { data, ...answer } = world.messaging.contexts.describe(group, world.person, undefined);
  // Takes the two fields out of the answer; told is the group without them.
  const { visibility, joinPolicy, ...told } = data?.group ?? {};
  const body = { success: true, data: { ...answer, data: { ...data, group: told } } };
  world.faults.add({ path: '*/context', status: 200, body });
  await page.load();
  expect(page.getState()).toMatchObject({ verified: true, group: { visibility, joinPolicy } });
  stop();
});

test('a right that is gone unheard stops a change and leaves the page; being sent away empties it', async () => {
  const { group, page, actions, stop } = await openPage('admin', ['content']);
  // The page knows that "content" isn't enough for this, so it refuses without reporting an error.
  expect(await actions.savePolicy({ managerInvitesOnly: true })).toBe(false);
  expect(page.getState().error).toBeNull();
  // The page isn't told of this loss and still lets the change start. The refusal then leaves an
  // error, and the page now shows that the capabilities are gone.
  Object.assign(group.members.get(world.userId) ?? {}, { capabilities: [] });
  expect(await actions.savePolicy({ muteAll: true })).toBe(false);
  expect(page.getState()).toMatchObject({
    denied: false,
    verified: true,
    group: { name: 'Hikers' },
    settings: { muteAll: false, adminCapabilities: [] },
    error: expect.any(Error),
  });
  // No longer being a member is more than a lost right: the page is denied and gives up the group
  // and its members.
  group.members.delete(world.userId);
  await page.load();
  expect(page.getState()).toMatchObject({ denied: true, group: undefined, members: [] });
  stop();
});

test('members are muted, freed and sent away in a row; who has changed since is left alone', async () => {
  const { group, actions, page, stop } = await openPage();
  const { friendId } = world;
  const memberOf = () => group.members.get(friendId);
  // muted is what the row is supposed to have shown when the action was chosen.
  const act = (action: 'mute' | 'kick', muted: boolean) =>
    actions.updateMember(
      { action, member: { userId: friendId, role: 'member', muted }, name: '' },
      10,
    );
  expect(await act('mute', false)).toBe(true);
  expect(memberOf()?.muteMinutes).toBe(10);
  // The row still says free although the member is muted by now, so nothing is done and the error
  // says that the member has changed.
  expect(await act('mute', false)).toBe(false);
  expect(page.getState().error).toEqual(new Error('social.groupMemberChanged'));
  expect(await act('mute', true)).toBe(true);
  expect(memberOf()?.mutedUntil).toBe(0);
  expect(await act('kick', false)).toBe(true);
  expect(memberOf()).toBeUndefined();
  stop();
});

test('what was done though its answer was lost shows, and who has left is outside', async () => {
  const { group, actions, page, stop } = await openPage('admin', ['content']);
  // The write succeeds and only its answer is lost. The action reports a failure, yet the page
  // shows muteAll as the service has it.
  world.faults.add({ path: '*/settings', method: 'PUT', loseAnswer: true, times: 1 });
  expect(await actions.savePolicy({ muteAll: true })).toBe(false);
  expect(page.getState()).toMatchObject({
    settings: { muteAll: true },
    error: expect.any(Error),
    busy: false,
  });

  world.faults.add({ path: '*/groups/leave', status: 500, times: 1 });
  // Rejects on purpose: a history that can't be cleared must not make a completed leave look like
  // a failed one.
  const clear = jest.fn(async () => {
    throw new Error('No connection');
  });
  expect(await actions.leave(clear)).toBe(false);
  // The user is still in the group after the 500, so the history must be left alone.
  expect(clear).not.toHaveBeenCalled();
  const loggedOut = { status: 401, body: { success: false, error: { code: 50000 } } };
  world.faults.add({ path: '*/groups/leave', ...loggedOut });
  // The look at the group is refused in the same way as leaving, so nothing shows that the user is
  // outside, and leaving must not count as done.
  world.faults.add({ path: '*/context', ...loggedOut });
  expect(await actions.leave(clear)).toBe(false);
  world.faults.clear();
  // Brings the page back to a good state after the refused look, before leaving is tried again.
  await page.load();
  // This time the user does leave and only the answer is lost. The action finds that out and
  // reports the leave as done, with historyCleared false because clear rejects.
  world.faults.add({ path: '*/groups/leave', loseAnswer: true, times: 1 });
  expect(await actions.leave(clear)).toEqual({ historyCleared: false });
  expect(group.members.has(world.userId)).toBe(false);
  stop();
});
