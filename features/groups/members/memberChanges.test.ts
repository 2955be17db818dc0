/*
 * Runs member changes against a chat world that is started once for all tests, and compares the
 * answers with what is left in that world. The first tests call changeGroupMember directly, while
 * the last goes through TopicMember, whose state follows with a delay and is therefore waited for.
 * Each test of a change opens a group of its own, so no mute or removal carries over to the next.
 */
import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { changeGroupMember } from './changeGroupMember';
import { formatDuration } from './formatDuration';
import { TopicMember, topicMemberOf } from './TopicMember';

type World = Awaited<ReturnType<typeof startChatWorld>>;

let world: World;
beforeAll(async () => {
  world = await startChatWorld();
});
afterAll(() => world.end());

/**
 * The friend creates the group and makes the user an admin. The default capability "content" is
 * enough to mute but not to remove, which the first test relies on.
 */
function openGroup(capabilities = ['content']) {
  const { groups, friend, desk, people } = world.messaging;
  const group = groups.create(friend.person);
  const other = people.add('Anna');
  desk.join(other, group);
  desk.join(world.person, group);
  desk.setRole(friend.person, group, world.person, 'admin', capabilities);
  const record = { id: group.id, managed: true, role: 'admin' };
  const viewer = { group: record, userId: world.userId, isPlatformAdmin: false };
  // muted is what the page is supposed to have shown, which may differ from the state in the
  // world.
  const change = (action: 'mute' | 'kick', minutes = 0, muted = false) => {
    const request = { action, member: { userId: other.userId, muted }, name: 'Anna' };
    return changeGroupMember(viewer, request, minutes, { requireCurrent: () => {} });
  };
  // A missing member or time counts as 0 and so as not muted, as does a mute that has run out.
  const isMuted = () => (group.members.get(other.userId)?.mutedUntil ?? 0) > Date.now();
  return { group, other, change, isMuted };
}

test('a member is muted and unmuted, as far as things are as they were shown', async () => {
  const { change, isMuted, group, other } = openGroup();
  await expect(change('mute', 7)).rejects.toThrow('Invalid mute duration');
  await change('mute', 60);
  expect(isMuted()).toBe(true);
  // The request still says that the member is free, so it is refused and not turned into an
  // unmute.
  await expect(change('mute', 60)).rejects.toThrow('mute state changed');
  await change('mute', 0, true);
  expect(isMuted()).toBe(false);
  await expect(change('kick')).rejects.toThrow('permission changed');
  expect(group.members.has(other.userId)).toBe(true);
});

test('a right that was withdrawn meanwhile lets nothing through', async () => {
  const { change, group, isMuted } = openGroup();
  const { desk, friend } = world.messaging;
  // The role stays "admin" and only "content" goes, so the refusal has to come from capabilities
  // that were read anew.
  desk.setRole(friend.person, group, world.person, 'admin', ['profile']);
  await expect(change('mute', 60)).rejects.toThrow('permission changed');
  expect(isMuted()).toBe(false);
});

test.each([
  [90, 'social.groupMuteHours 1 social.groupMuteMinutes 30'],
  [1440, 'social.groupMuteDays 1'],
  [0.5, 'social.groupMuteMinutes 1'],
])('%s minutes are “%s”', (minutes, text) => {
  expect(formatDuration(minutes, (key, values) => `${key} ${values?.count}`)).toBe(text);
});

test('somebody is muted and removed in one topic alone, and the page follows', async () => {
  const { group, other } = openGroup(['content', 'channels']);
  const topic = world.messaging.topics.create(group, world.person);
  topic.members.add(other);
  const ids = { groupId: group.id, topicId: topic.id, userId: other.userId };
  const member = new TopicMember({ ...ids, viewerId: world.userId, isCurrent: () => true });
  const close = member.open();
  const shown = () => {
    const { record } = member.getState();
    return record && topicMemberOf(record);
  };
  const ask = (action: 'mute' | 'kick', isMuted: boolean, minutes = 0) =>
    member.update({ action, member: { ...other, muted: isMuted }, name: 'Anna' }, minutes);

  await world.until(shown);
  // Nobody is muted yet, so a request that says otherwise fails; here that is a false and not an
  // exception.
  expect(await ask('mute', true)).toBe(false);
  expect(await ask('mute', false, 10)).toBe(true);
  await world.until(() => shown()?.muted === true);
  // The fault holds for one request, which lets the second removal below pass.
  world.faults.add({ path: '*/moderation', method: 'POST', status: 502, times: 1 });
  expect([await ask('kick', true), member.getState().error]).toEqual([
    false,
    'social.groupMemberActionFailed',
  ]);
  await member.load();
  expect(await ask('kick', true)).toBe(true);
  await world.until(() => member.getState().record?.kicked === true);
  // Gone from the topic, yet still a member of the group.
  expect([topic.kicked.has(other), group.members.has(other.userId)]).toEqual([true, true]);
  close();
});
