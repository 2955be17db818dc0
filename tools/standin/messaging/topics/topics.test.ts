/*
 * Runs the app's own requests against a simulated messaging service and checks that both agree
 * about topics and rights. The tests set the scene directly through world.messaging and then look
 * at it as the app does. They share one world, started before the first test, and keep apart by
 * creating a group each.
 */
import '../../startStandinForApp';
import {
  getChannelGovernance,
  mutateChannelGovernance,
} from '@/im/requests/groups/channelGovernance';
import { getImGovernanceDeviceAuthorization } from '@/im/requests/groups/deviceAuthorization';
import { listImGovernanceReviews } from '@/im/requests/groups/governanceReviews';
import { listImGroupTopicMemberPage } from '@/im/requests/groups/members';
import { assignGroupTitles, changeGroupTitle } from '@/im/requests/groups/titles';
import { updateGroupTopicMembership } from '@/im/requests/groups/topicChanges';
import { updateGroupTopicMemberModeration } from '@/im/requests/groups/topicModeration';
import { getGroupTopic, listGroupTopics } from '@/im/requests/groups/topics';
import { startEngineWorld } from '../testing/startEngineWorld';
import type { Audience } from './topic';

/**
 * The requests ask for a signal; this one is never aborted.
 */
const { signal } = new AbortController();
let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());

test('a topic for holders of a title opens to whoever gets it, and shuts when its time is over', async () => {
  const { groups, desk, friend, topics } = world.messaging;
  // The friend creates the group so that the app's user is a plain member. Whoever runs the topics
  // would fit the audience even without the title.
  const group = groups.create(friend.person);
  desk.join(world.person, group);
  const titleId = 'a'.repeat(32);
  const audience: Audience = { mode: 'titles', titleIds: [titleId] };
  const access = { read: audience, post: audience };
  const topic = topics.create(group, friend.person, { template: 'identity', access });
  const read = () => getGroupTopic(group.id, topic.id, signal);
  // The user lacks the title and so is not admitted, which rules out both reading and joining.
  expect(await read()).toMatchObject({ canRead: false, canJoin: false });

  const title = { titleId, name: 'Guide', color: 'blue', sortOrder: 0 };
  group.titles.push(title);
  // Rights are worked out afresh for every request, so handing over the title is enough for the
  // next read.
  group.requireMember(world.userId).titles.push(title);
  // Admitted now, but not yet among the members of the topic.
  expect(await read()).toMatchObject({ joined: false, canJoin: true });
  await updateGroupTopicMembership(group.id, topic.id, true, signal);
  expect(await read()).toMatchObject({ joined: true, canPost: true });
  // Archiving leaves the topic readable, which is why it is listed with a reason for the refused
  // posts. The general conversation has no part in it.
  topics.change(topic, { status: 'archived' });
  expect((await listGroupTopics(group.id, signal)).items).toMatchObject([
    { topicId: 'general', canPost: true },
    { topicId: topic.id, canPost: false, postDeniedReason: 'archived' },
  ]);
});

test('the app understands what an owner gets to see', async () => {
  const { groups, desk, friend, topics } = world.messaging;
  const group = groups.create(world.person);
  desk.join(friend.person, group);
  const { userId } = friend.person;
  const titleId = 'b'.repeat(32);
  const change = { kind: 'create', titleId, name: 'Guide', color: 'blue' } as const;
  expect((await changeGroupTitle(group.id, change, signal)).titles).toMatchObject([{ titleId }]);
  await assignGroupTitles(group.id, userId, [titleId], signal);

  const topic = topics.create(group, world.person, { title: 'Maps' });
  // Put in directly, without a join request. The creator is a member from the start, so the topic
  // now has two.
  topic.members.add(friend.person);
  const { members } = await listImGroupTopicMemberPage(group.id, topic.id);
  // Arrays must have the same length here, so there are exactly two members; the empty object
  // accepts the first, whoever it is.
  expect(members).toMatchObject([{}, { userId, catalogTitles: [{ name: 'Guide' }] }]);
  const silence = { action: 'mute', muted: true, durationMinutes: 10 } as const;
  await updateGroupTopicMemberModeration(group.id, topic.id, userId, signal, silence);
  // Read after the mute, so that expectedVersion below names the state that the grant really
  // meets.
  const { version } = await getChannelGovernance(group.id, topic.id, signal);
  const request = {
    requestId: 'm1',
    expectedVersion: version,
    reason: '',
    confirmation: '',
    targetUserId: userId,
  };
  expect(
    await mutateChannelGovernance(group.id, topic.id, 'moderator_grant', request, signal),
  ).toMatchObject({ moderators: [{ userId, active: true }] });

  // Neither muting nor appointing a moderator has left anything to review.
  expect((await listImGovernanceReviews(group.id)).items).toEqual([]);
  // Just enough of a scope for this call: its check does nothing and so lets the request go on.
  const scope = { requireCurrent: () => undefined };
  expect(await getImGovernanceDeviceAuthorization(scope)).toMatchObject({ canVerify: false });
});
