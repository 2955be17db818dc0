/*
 * Runs a small set of topics through the listing and then the sectioning, and checks the order of
 * the rows, their dividers and the ends of the card, first unfolded and then with one section
 * folded.
 */
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { directoryItems, listedTopics } from './directoryItems';

/**
 * The id 'general' alone makes a topic the default one.
 */
const topic = (topicId: string, changes: Partial<GroupTopic> = {}) =>
  ({
    topicId,
    title: topicId,
    status: 'active',
    template: 'discussion',
    access: { read: { mode: 'members', titleIds: [] }, post: { mode: 'members', titleIds: [] } },
    legacyDefault: topicId === 'general',
    canRead: true,
    canOperate: false,
    ...changes,
  }) as GroupTopic;

test('the list reads as one card, whatever is folded or kept from the user', () => {
  const listed = listedTopics([
    topic('general'),
    topic('a'),
    topic('hidden', { canRead: false }),
    topic('old', { status: 'archived' }),
    topic('managed', { canRead: false, canOperate: true }),
  ]);
  // Turns each item into its key and the flags that are set, so one comparison covers order and
  // looks.
  const rows = (collapsed: string[]) =>
    directoryItems(listed, new Set(collapsed)).map((item) =>
      item.kind === 'section'
        ? item.key
        : [item.key, item.showDivider && 'divider', item.isFirst && 'first', item.isLast && 'last']
            .filter(Boolean)
            .join(' '),
    );
  // 'hidden' is dropped, while 'managed' stays because it can be operated.
  expect(rows([])).toEqual([
    'general first',
    'section:discussion',
    'a divider',
    'managed',
    'section:archived',
    'old last',
  ]);
  // A folded section keeps its heading and loses its rows.
  expect(rows(['discussion'])).toEqual([
    'general first',
    'section:discussion',
    'section:archived',
    'old last',
  ]);
});
