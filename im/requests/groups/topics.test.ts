/*
 * Runs the topic, title and region requests against a messaging engine that is started once for
 * all tests here. Each test that needs a group makes its own, so the tests share the engine and
 * the signed-in person but no topics. The last test goes the other way: it gives bad input and
 * expects that no HTTP request is made. The first import is there for its effect alone and stands
 * first because modules run in the order of their imports.
 */
import '@/tools/standin/startStandinForApp';
import { channelTemplateDefaults } from '@/im/model/groups/channelPermissions';
import { emptyGroupTopicProfile } from '@/im/model/groups/groupTopics';
import { httpRequests } from '@/platform/http/http.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { getChannelGovernance, mutateChannelGovernance } from './channelGovernance';
import { assignGroupTitles, changeGroupTitle, readGroupTitleChannelReferences } from './titles';
import {
  createGroupTopic,
  saveGroupTopicOrder,
  updateGroupTopic,
  updateGroupTopicMembership,
} from './topicChanges';
import { getGroupTopicCities, getGroupTopicCountries } from './topicRegions';
import { getGroupTopicPermissions, listGroupTopics, searchGroupTopics } from './topics';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  world = await startEngineWorld();
});
afterAll(() => world.end());

/**
 * Nothing aborts this signal; the requests merely need one.
 */
const { signal } = new AbortController();
const titleId = 'a'.repeat(32);
/**
 * The request id is part of the title, so drafts with different ids can be told apart in searches.
 * An empty categoryName is left out by createGroupTopic.
 */
const draft = (requestId: string) => ({
  requestId,
  title: `Topic ${requestId}`,
  description: '',
  categoryName: '',
  template: 'discussion' as const,
  access: channelTemplateDefaults('discussion'),
});

test('topics are made, found, ordered, changed and moderated', async () => {
  const { id } = world.messaging.groups.create(world.person, { name: 'Hikers' });
  const first = await createGroupTopic(id, draft('1'), signal);
  const second = await createGroupTopic(id, draft('2'), signal);
  // Sending the same request id again gives back the topic that exists and makes no third one. The
  // search and the order below rely on there being just two.
  expect(await createGroupTopic(id, draft('2'), signal)).toEqual(second);
  const search = { query: 'topic 2', region: emptyGroupTopicProfile().region };
  // The query is in lower case and the title is 'Topic 2', so the search has to ignore case;
  // 'Topic 1' must not be found.
  expect((await searchGroupTopics(id, search, signal)).items).toEqual([second]);

  // Read after both topics were made, so that the order's revision is up to date when it is sent
  // back.
  const { orderRevision } = await listGroupTopics(id, signal);
  const topicIds = [second.topicId, first.topicId];
  await saveGroupTopicOrder(id, { topicIds, orderRevision }, signal);
  const { items } = await listGroupTopics(id, signal);
  // The general topic comes first although it was not part of the saved order.
  expect(items.map(({ topicId }) => topicId)).toEqual(['general', ...topicIds]);

  // This revision dates from the creation of the topic, so the update also shows that reordering
  // did not make it out of date.
  const change = { revision: first.revision, title: 'Tours' };
  expect(await updateGroupTopic(id, first.topicId, change, signal)).toMatchObject({
    title: 'Tours',
  });
  const who = await getGroupTopicPermissions(id, first.topicId, world.userId, signal);
  expect(who).toMatchObject({ source: 'owner', canPost: true });

  // Read after the title was changed, because the version sent with the archiving has to be the
  // current one.
  const { version } = await getChannelGovernance(id, first.topicId, signal);
  const request = { requestId: 'a1', expectedVersion: version, reason: '', confirmation: '' };
  const archived = { ...request, targetUserId: '' };
  expect(
    await mutateChannelGovernance(id, first.topicId, 'archive', archived, signal),
  ).toMatchObject({ lifecycle: 'archived', canReopen: true });
});

test('a title lets its holders into a topic', async () => {
  const { friend, groups, desk } = world.messaging;
  const group = groups.create(world.person, { name: 'Climbers' });
  // The friend must be a member before a title can be given to them.
  desk.join(friend.person, group);
  // The spaces around the name are expected to be gone in the catalog.
  const title = { kind: 'create', titleId, name: ' Guide ', color: 'blue' } as const;
  const catalog = await changeGroupTitle(group.id, title, signal);
  expect(catalog.titles).toMatchObject([{ titleId, name: 'Guide' }]);
  const { userId } = friend.person;
  const given = await assignGroupTitles(group.id, userId, [titleId], signal);
  expect(given.catalogTitles).toHaveLength(1);

  // The same rule serves for reading and posting. The title has to exist by now, as the topic
  // refers to its id.
  const guides = { mode: 'titles' as const, titleIds: [titleId] };
  const topic = { ...draft('3'), template: 'identity' as const };
  await createGroupTopic(group.id, { ...topic, access: { read: guides, post: guides } }, signal);
  const { channels } = await readGroupTitleChannelReferences(group.id, titleId, signal);
  expect(channels).toMatchObject([{ title: 'Topic 3' }]);
});

test('countries lead to their cities', async () => {
  const { id } = world.messaging.groups.create(world.person, { name: 'Travellers' });
  const countries = await getGroupTopicCountries(id, signal);
  expect(countries.length).toBeGreaterThan(0);
  // The default satisfies the type for an empty list; the expectation above has already ruled that
  // out.
  const [{ code } = { code: '' }] = countries;
  expect(await getGroupTopicCities(id, code, '', '', 0, signal)).toHaveProperty('hasMore');
});

test('what the service would refuse is never sent', async () => {
  // Empties the shared array in place, as the tests before this one have filled it.
  httpRequests.splice(0);
  // Access by title without a single title is what makes this draft invalid.
  const access = { read: { mode: 'titles' as const, titleIds: [] }, post: draft('4').access.post };
  // The functions are async, so what they throw while checking input arrives as a rejection, and
  // allSettled collects them all instead of stopping at the first.
  const refused = await Promise.allSettled([
    createGroupTopic('g1', { ...draft('4'), access }, signal),
    updateGroupTopic('g1', 't1', { revision: '1', governance: { moderatorLimit: 6 } }, signal),
    updateGroupTopicMembership('g1', 'general', false, signal),
    saveGroupTopicOrder('g1', { topicIds: ['t1', 'general'], orderRevision: '1' }, signal),
    saveGroupTopicOrder('g1', { topicIds: ['t1', 't1'], orderRevision: '1' }, signal),
    assignGroupTitles('g1', 'u1', [titleId, titleId], signal),
    changeGroupTitle('g1', { kind: 'edit', titleId, name: 'Admin', color: 'blue' }, signal),
  ]);
  // A call that went through would show up as false in its place in the list.
  expect(refused.map((result) => result.status === 'rejected' && result.reason.message)).toEqual([
    'IM_GROUP_TOPIC_ACCESS_INVALID',
    'IM_GROUP_TOPIC_ACCESS_INVALID',
    'IM_GROUP_TOPIC_ACCESS_INVALID',
    'IM_GROUP_TOPIC_ORDER_INVALID',
    'IM_GROUP_TOPIC_ORDER_INVALID',
    'IM_GROUP_TITLE_INPUT_INVALID',
    'IM_GROUP_TITLE_INPUT_INVALID',
  ]);
  // The messages alone would not prove it: this shows that the checks came before any request.
  expect(httpRequests).toEqual([]);
});
