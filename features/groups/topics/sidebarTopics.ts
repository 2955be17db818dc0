import {
  GENERAL_TOPIC,
  type GroupTopic,
  type GroupTopicsPage,
} from '@/im/model/groups/groupTopics';
import { type GroupTopicSection, groupTopicSections } from '@/im/model/topics/groupTopicSections';
import { canOpenGroupTopic } from '../../chat-kit/groupTopics';

export interface SidebarTopics {
  readonly general?: GroupTopic;
  readonly pinnedIds: ReadonlySet<string>;
  readonly sections: readonly GroupTopicSection[];
  /** The one that is shown, where anything is known of it. */
  readonly selected?: GroupTopic;
  /** There is something to be read in another topic. */
  readonly hasOtherUnread: boolean;
  /** The user may create topics, or run one. */
  readonly canManage: boolean;
}

export type SidebarRow =
  | { readonly key: string; readonly section: GroupTopicSection; readonly topic?: undefined }
  | { readonly key: string; readonly topic: GroupTopic; readonly section?: undefined };

/** `record` is what the service last told of the selected topic itself. */
export function describeSidebarTopics(
  page: GroupTopicsPage | null,
  selectedId: string,
  record: GroupTopic | null,
): SidebarTopics {
  const { items = [], pinnedTopics = [], canCreate = false } = page ?? {};
  const pinnedIds = new Set(pinnedTopics.map(({ topicId }) => topicId));
  const listed = [
    ...pinnedTopics,
    ...items.filter(({ topicId }) => !pinnedIds.has(topicId)),
  ].filter(
    (topic) =>
      canOpenGroupTopic(topic) &&
      !topic.legacyDefault &&
      (topic.status === 'active' || topic.topicId === selectedId),
  );
  const own = record && (record.canRead || record.joined === false) ? record : undefined;
  const inList = listed.find(({ topicId }) => topicId === selectedId);
  const isMissing = own && selectedId !== GENERAL_TOPIC && !inList;
  return {
    general: items.find(({ legacyDefault }) => legacyDefault),
    pinnedIds,
    sections: groupTopicSections(isMissing ? [...listed, own] : listed, pinnedIds),
    selected: own ?? inList,
    hasOtherUnread: listed.some((topic) => topic.topicId !== selectedId && isTopicUnread(topic)),
    canManage: canCreate || items.some(({ canOperate }) => canOperate),
  };
}

/** A heading for each section, and under it its topics, unless it is collapsed. */
export function sidebarRows(
  sections: readonly GroupTopicSection[],
  collapsed: ReadonlySet<string>,
): readonly SidebarRow[] {
  return sections.flatMap((section): readonly SidebarRow[] => [
    { key: `section:${section.id}`, section },
    ...(collapsed.has(section.id) ? [] : section.topics).map((topic) => ({
      key: topic.topicId,
      topic,
    })),
  ]);
}

export function isTopicUnread({ canRead, hasUnread, unreadUnknown }: GroupTopic): boolean {
  return canRead && (hasUnread || unreadUnknown);
}
