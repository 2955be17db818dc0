import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { type GroupTopicSection, groupTopicSections } from '@/im/model/topics/groupTopicSections';
import { canOpenGroupTopic } from '../../../chat-kit/groupTopics';

interface TopicItem {
  readonly key: string;
  readonly kind: 'topic';
  readonly topic: GroupTopic;
  readonly showDivider: boolean;
  /** The ends of the run of rows that reads as one card. */
  readonly isFirst: boolean;
  readonly isLast: boolean;
}

interface SectionItem {
  readonly key: string;
  readonly kind: 'section';
  readonly section: GroupTopicSection;
}

export type DirectoryItem = TopicItem | SectionItem;

const NONE_PINNED: ReadonlySet<string> = new Set();

/** What the user can open or manage. */
export function listedTopics(items: readonly GroupTopic[]): readonly GroupTopic[] {
  return items.filter((topic) => canOpenGroupTopic(topic) || topic.canOperate);
}

/** While topics are put in order there are no sections: each stands where it will stand. */
export function orderingItems(listed: readonly GroupTopic[]): readonly DirectoryItem[] {
  return listed.map((topic, index) =>
    topicItem(topic, {
      showDivider: index < listed.length - 1,
      isFirst: index === 0,
      isLast: index === listed.length - 1,
    }),
  );
}

/** The group's own chat, and under it the sections. */
export function directoryItems(
  listed: readonly GroupTopic[],
  collapsed: ReadonlySet<string>,
): readonly DirectoryItem[] {
  const sections = groupTopicSections(listed, NONE_PINNED);
  const general = listed
    .filter(({ legacyDefault }) => legacyDefault)
    .map((topic) =>
      topicItem(topic, { showDivider: false, isFirst: true, isLast: sections.length === 0 }),
    );
  const grouped = sections.flatMap((section): readonly DirectoryItem[] => {
    const { id, topics } = section;
    const rows = topics.map((topic, index) => {
      const isEnd = index === topics.length - 1;
      const isLast = isEnd && section === sections.at(-1);
      return topicItem(topic, { showDivider: !isEnd, isFirst: false, isLast });
    });
    return [{ key: `section:${id}`, kind: 'section', section }, ...(collapsed.has(id) ? [] : rows)];
  });
  return [...general, ...grouped];
}

function topicItem(
  topic: GroupTopic,
  place: Pick<TopicItem, 'showDivider' | 'isFirst' | 'isLast'>,
): TopicItem {
  return { key: topic.topicId, kind: 'topic', topic, ...place };
}
