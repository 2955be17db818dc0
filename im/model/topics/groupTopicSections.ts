import type { GroupTopic } from '../groups/groupTopics';

type SectionLabel =
  | 'categoryPinned'
  | 'categoryArchived'
  | 'categoryStudio'
  | 'categoryStaff'
  | 'categoryIdentity'
  | 'categoryAnnouncement'
  | 'categoryDiscussion';

/** Topics that stand together in a list. */
export interface GroupTopicSection {
  readonly id: string;
  /** The key of its text within "groupTopics."; `label` is a name that people gave. */
  readonly labelKey?: SectionLabel;
  readonly label?: string;
  readonly topics: readonly GroupTopic[];
}

type SectionHead = Omit<GroupTopicSection, 'topics'>;

const PINNED: SectionHead = { id: 'pinned', labelKey: 'categoryPinned' };
const ARCHIVED: SectionHead = { id: 'archived', labelKey: 'categoryArchived' };
const STUDIO: SectionHead = { id: 'studio', labelKey: 'categoryStudio' };
const STAFF: SectionHead = { id: 'staff', labelKey: 'categoryStaff' };
const IDENTITY: SectionHead = { id: 'identity', labelKey: 'categoryIdentity' };
const ANNOUNCEMENT: SectionHead = { id: 'announcement', labelKey: 'categoryAnnouncement' };
const DISCUSSION: SectionHead = { id: 'discussion', labelKey: 'categoryDiscussion' };

const STUDIO_CATEGORY = /^(工作室|studios?)$/iu;
/** Studios of earlier days have no category. They are told by their name, with a remark behind it or none. */
const STUDIO_TITLES = [/^.+工作室(（[^（）]+）|\([^()]+\))?$/u, /^.+\sstudio$/iu];

/** In the order of the topics: a section stands where its first one does. The group's own chat is in none. */
export function groupTopicSections(
  topics: readonly GroupTopic[],
  pinnedIds: ReadonlySet<string>,
): readonly GroupTopicSection[] {
  const sections = new Map<string, SectionHead & { topics: GroupTopic[] }>();
  for (const topic of topics) {
    if (topic.legacyDefault) continue;
    const head = sectionFor(topic, pinnedIds);
    const section = sections.get(head.id) ?? { ...head, topics: [] };
    section.topics.push(topic);
    sections.set(head.id, section);
  }
  return [...sections.values()];
}

function sectionFor(topic: GroupTopic, pinnedIds: ReadonlySet<string>): SectionHead {
  const { topicId, status, categoryName, access, template, title } = topic;
  if (pinnedIds.has(topicId)) return PINNED;
  if (status === 'archived') return ARCHIVED;
  if (categoryName) {
    return STUDIO_CATEGORY.test(categoryName)
      ? STUDIO
      : { id: `custom:${categoryName}`, label: categoryName };
  }
  if (access.read.mode === 'moderators') return STAFF;
  if (access.read.mode === 'titles') return IDENTITY;
  if (template === 'announcement') return ANNOUNCEMENT;
  const isStudio = STUDIO_TITLES.some((pattern) => pattern.test(title.trim()));
  return template === 'discussion' && isStudio ? STUDIO : DISCUSSION;
}
