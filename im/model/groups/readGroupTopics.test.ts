/*
 * Feeds the topic readers one valid further topic, one valid general topic and a page of both,
 * then spoils them with small changes and expects the one error that the readers throw. Latest
 * messages and unread counts are tested apart, because odd values there are dropped while the
 * topic is kept. The last table covers the text form of an order's revision.
 */
import { isTopicOrderRevision } from './groupTopics';
import { requireTopicScope, requireTopicsPage } from './readGroupTopics';

const everybody = { mode: 'members', titleIds: [] };
/**
 * A further topic has to name itself as its transport target, hence t1 in both topicId and
 * transportTargetId.
 */
const topic = {
  groupId: 'g1',
  topicId: 't1',
  status: 'active',
  revision: '3',
  sortOrder: 1,
  title: 'Tours',
  description: '',
  legacyDefault: false,
  canManage: false,
  canOperate: false,
  canEditAccess: false,
  canRead: true,
  canPost: true,
  template: 'discussion',
  access: { read: everybody, post: everybody },
  hasUnread: true,
  unreadUnknown: false,
  transportType: 'CHANNEL',
  transportTargetId: 't1',
};
/**
 * The general topic goes through the group itself: its target is g1, and its sort order has to be
 * 0.
 */
const general = {
  ...topic,
  topicId: 'general',
  legacyDefault: true,
  sortOrder: 0,
  transportType: 'GROUP',
  transportTargetId: 'g1',
};
const page = {
  groupId: 'g1',
  items: [general, topic],
  canManage: false,
  canCreate: false,
  orderRevision: '7',
  hasMore: false,
};

// The category of 41 emoji is one over the limit of 40 counted by characters. The topic renamed to
// general keeps legacyDefault false, so it is checked as a further topic, where that id is
// forbidden.
test.each([
  ['of another group', topic, { groupId: 'g2' }],
  ['where one writes without reading', topic, { canRead: false }],
  ['whose rules one changes without running it', topic, { canEditAccess: true }],
  [
    'that shows itself to strangers',
    topic,
    { joined: false, canRead: false, canPost: false, onlineCount: 2 },
  ],
  ['that one could join a second time', topic, { canJoin: true, joined: true }],
  ['that is called public and isn’t', topic, { visibility: 'private' }],
  ['with a picture from an open line', topic, { profile: { portraitUri: 'http://a/b.png' } }],
  ['with too long a category', topic, { categoryName: '🎉'.repeat(41) }],
  ['that passes for the general one', topic, { topicId: 'general', transportTargetId: 'general' }],
  ['whose messages go elsewhere', topic, { transportTargetId: 't2' }],
  ['that is the general one, but has an order', general, { sortOrder: 1 }],
  ['that is the general one, but can be joined', general, { joined: true }],
])('a topic %s is refused', (_case, valid, changes) => {
  // The unchanged topic has to pass first; otherwise the refusal below could come from the fixture
  // and not from the changes.
  expect(requireTopicScope(valid, 'g1')).toMatchObject({ topicId: valid.topicId });
  const broken = { ...valid, ...changes };
  expect(() => requireTopicScope(broken, 'g1')).toThrow('IM_GROUP_TOPIC_SCOPE_INVALID');
});

// Each topic in these lists but the archived one is valid by itself and is refused for its place
// on the page. The archived one would also pass alone, since its status is a known one.
test.each([
  ['names a topic twice', { items: [topic, topic] }],
  ['pins the general topic', { pinnedTopics: [general] }],
  ['pins a topic that is over', { pinnedTopics: [{ ...topic, status: 'archived' }] }],
])('a page that %s is refused', (_case, changes) => {
  expect(requireTopicsPage(page, 'g1').items).toHaveLength(2);
  const broken = { ...page, ...changes };
  expect(() => requireTopicsPage(broken, 'g1')).toThrow('IM_GROUP_TOPIC_SCOPE_INVALID');
});

test('the latest message is read as far as it can be understood', () => {
  const latest = { sentAt: '2026-01-01T00:00:00Z', content: { content: ' Hello ' } };
  expect(requireTopicScope({ ...topic, latest, unreadCount: 2 }, 'g1')).toMatchObject({
    unreadCount: 2,
    latest: { sentTime: Date.parse(latest.sentAt), recalled: false, text: 'Hello' },
  });
  // A latest message that is no record still yields an object, with empty text and no time, so the
  // topic counts as having one.
  const odd = requireTopicScope({ ...topic, latest: 'gone', unreadCount: 'many' }, 'g1');
  expect(odd).toMatchObject({ unreadCount: undefined, latest: { sentTime: undefined, text: '' } });
});

// 18446744073709551615 is 2 to the power of 64, less 1: the last revision that is accepted. It is
// beyond what a number holds exactly, so revisions stay text.
test.each([
  ['0', true],
  ['18446744073709551615', true],
  ['18446744073709551616', false],
  ['9', true],
  ['01', false],
  ['-1', false],
  ['', false],
])('%j is a state of the order: %s', (revision, isValid) => {
  expect(isTopicOrderRevision(revision)).toBe(isValid);
});
