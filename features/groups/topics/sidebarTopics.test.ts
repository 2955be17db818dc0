/*
 * Checks which topics the sidebar lists and in what order, and how collapsed sections are kept.
 * The first two tests describe a page, lay it out as rows and compare the keys of these. The last
 * one works on the stored value itself.
 */
import type { GroupTopic, GroupTopicsPage } from '@/im/model/groups/groupTopics';
import { keyValue } from '@/platform/key-value/keyValue';
import {
  collapsedSectionsKey,
  readCollapsedSections,
  subscribeCollapsedSections,
  toggleSection,
} from './collapsedSections';
import { describeSidebarTopics, sidebarRows } from './sidebarTopics';

/**
 * A readable, active discussion unless the changes say otherwise, with its id as the title.
 */
const topic = (topicId: string, changes: Partial<GroupTopic> = {}) =>
  ({
    topicId,
    title: topicId,
    status: 'active',
    canRead: true,
    template: 'discussion',
    access: { read: { mode: 'members', titleIds: [] } },
    ...changes,
  }) as GroupTopic;
const pageOf = (items: readonly GroupTopic[], pinnedTopics: readonly GroupTopic[] = []) =>
  ({ items, pinnedTopics }) as GroupTopicsPage;
/**
 * Nothing is collapsed here, so each heading is followed by all of its topics.
 */
const idsOf = ({ sections }: ReturnType<typeof describeSidebarTopics>) =>
  sidebarRows(sections, new Set()).map(({ key }) => key);

test('what can be opened is listed once, the pinned ones first, and archived ones only while shown', () => {
  // Each item stands for one rule: the group's own chat has no row, an unreadable topic is left
  // out unless it can be joined, an archived one needs to be selected, and `mine` is pinned as
  // well.
  const items = [
    topic('general', { legacyDefault: true }),
    topic('hidden', { canRead: false }),
    topic('open', { canRead: false, canJoin: true }),
    topic('old', { status: 'archived' }),
    topic('mine'),
  ];
  const page = pageOf(items, [topic('mine')]);
  const listed = ['section:pinned', 'mine', 'section:discussion', 'open'];
  expect(idsOf(describeSidebarTopics(page, 'general', null))).toEqual(listed);
  // With `old` selected, the same page gains the archived section at its end.
  const withOld = [...listed, 'section:archived', 'old'];
  expect(idsOf(describeSidebarTopics(page, 'old', null))).toEqual(withOld);
});

test('the shown topic stands in the list though its page isn’t read, unless the user has lost it', () => {
  const page = pageOf([topic('one')]);
  // `far` isn't on the page, so its own record is added after the listed topics.
  const far = describeSidebarTopics(page, 'far', topic('far'));
  expect(idsOf(far)).toEqual(['section:discussion', 'one', 'far']);
  // Joined but no longer readable is what counts as lost. A topic not joined yet would still be
  // shown.
  const lost = describeSidebarTopics(page, 'far', topic('far', { canRead: false, joined: true }));
  expect(lost.selected).toBeUndefined();
  expect(idsOf(lost)).toEqual(['section:discussion', 'one']);
});

test('collapsed sections are kept for each user and group, and all lists hear of them', () => {
  const key = collapsedSectionsKey('me', 'g');
  // Broken JSON must read as nothing collapsed and must not stop the next toggle.
  keyValue.set(key, '{"broken":');
  const listener = jest.fn();
  const leave = subscribeCollapsedSections(key, listener);
  toggleSection(key, 'pinned');
  toggleSection(key, 'staff');
  // The second toggle of `pinned` undoes the first, so only `staff` is left, though the listener
  // hears all three.
  toggleSection(key, 'pinned');
  expect(listener).toHaveBeenCalledTimes(3);
  leave();
  expect(readCollapsedSections(key)).toEqual(new Set(['staff']));
  // Another user has another key, and so starts with none.
  expect(readCollapsedSections(collapsedSectionsKey('you', 'g')).size).toBe(0);
});
