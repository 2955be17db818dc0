/*
 * Checks which section a topic falls into and how sections are ordered. The table puts one topic
 * at a time through `groupTopicSections`, and its rows also show which rule wins when several fit;
 * the last test uses several topics together.
 */
import type { GroupTopic } from '../groups/groupTopics';
import { groupTopicSections } from './groupTopicSections';

const topic = (changes: Partial<GroupTopic>, readMode = 'members') =>
  ({
    topicId: 't',
    title: 'Walks',
    status: 'active',
    template: 'discussion',
    access: { read: { mode: readMode, titleIds: [] } },
    ...changes,
  }) as GroupTopic;

// The first row is archived too, yet pinning wins. A title counts as a studio's only with a name
// before the word, and "studio" needs a space before it, so "AnnaStudio" stays a discussion.
test.each<[string, GroupTopic]>([
  ['pinned', topic({ topicId: 'pinned', status: 'archived' })],
  ['archived', topic({ status: 'archived', categoryName: 'Tours' })],
  ['studio', topic({ categoryName: 'STUDIOS' })],
  ['studio', topic({ categoryName: '工作室' })],
  ['custom:Tours', topic({ categoryName: 'Tours' })],
  ['staff', topic({}, 'moderators')],
  ['identity', topic({ template: 'announcement' }, 'titles')],
  ['announcement', topic({ template: 'announcement', title: 'Anna Studio' })],
  ['studio', topic({ title: 'Anna工作室（旧）' })],
  ['studio', topic({ title: ' Anna工作室(old) ' })],
  ['studio', topic({ title: 'Anna studio' })],
  ['discussion', topic({ title: '工作室' })],
  ['discussion', topic({ title: 'AnnaStudio' })],
])('%s holds %j', (id, held) => {
  expect(groupTopicSections([held], new Set(['pinned']))).toMatchObject([{ id }]);
});

test('a section stands where its first topic does, and the group’s own chat in none', () => {
  const topics = [
    topic({ topicId: 'general', legacyDefault: true }),
    topic({ topicId: '1', categoryName: 'Tours' }),
    topic({ topicId: '2' }),
    topic({ topicId: '3', categoryName: 'Tours' }),
  ];
  // Topic 3 joins the section that topic 1 opened, although topic 2 stands between them.
  const sections = groupTopicSections(topics, new Set());
  expect(sections.map((section) => section.topics.map(({ topicId }) => topicId))).toEqual([
    ['1', '3'],
    ['2'],
  ]);
});
