/*
 * Translates between a stored topic and the flat values that a form edits. The values taken from a
 * topic serve as the starting point, and the same comparison against them decides both whether a
 * form counts as edited and which fields are sent. A field equal to its start is left out of the
 * changes altogether.
 */
import {
  type ChannelAccessPolicy,
  type ChannelPermissions,
  type ChannelTemplate,
  channelTemplateDefaults,
} from '@/im/model/groups/channelPermissions';
import {
  emptyGroupTopicProfile,
  type GroupTopic,
  type GroupTopicProfile,
} from '@/im/model/groups/groupTopics';
import type { GroupTopicChange } from '@/im/requests/groups/topicChanges';

/** What a topic's form holds. */
export interface TopicValues {
  readonly profile: GroupTopicProfile;
  readonly name: string;
  readonly category: string;
  readonly description: string;
  readonly template: ChannelTemplate;
  readonly access: ChannelAccessPolicy;
}

type TopicChanges = Omit<GroupTopicChange, 'revision'>;

export function emptyTopicValues(): TopicValues {
  const template = 'discussion';
  const access = channelTemplateDefaults(template);
  return topicValues({ title: '', description: '', template, access });
}

export function topicValues(
  topic: Pick<
    GroupTopic,
    'title' | 'description' | 'categoryName' | 'template' | 'access' | 'profile'
  >,
): TopicValues {
  const { title, categoryName = '', description, template, access, profile } = topic;
  return {
    profile: profile ?? emptyGroupTopicProfile(),
    name: title,
    category: categoryName,
    description,
    template,
    access,
  };
}

/** What is to be saved: only what was changed, and what the user may change. */
export function topicChanges(
  topic: GroupTopic,
  values: TopicValues,
  { editProfile, editAccess }: ChannelPermissions,
): TopicChanges {
  const start = topicValues(topic);
  // Trimmed before comparing, so `Maps ` typed over `Maps` sends no title. A category that was
  // emptied differs from its start and goes out as an empty string.
  const [title, categoryName, description] = [
    values.name.trim(),
    values.category.trim(),
    values.description.trim(),
  ];
  const { profile, template, access } = values;
  return {
    ...(editProfile && {
      ...(title !== start.name && { title }),
      ...(categoryName !== start.category && { categoryName }),
      ...(description !== start.description && { description }),
      ...(isOther(profile, start.profile) && { profile }),
    }),
    ...(editAccess && {
      ...(template !== start.template && { template }),
      ...(isOther(access, start.access) && { access }),
    }),
  };
}

/**
 * Compares the text untrimmed, unlike the changes to be sent: `Maps ` over `Maps` is edited here,
 * though there is nothing to save.
 */
export function isTopicEdited(values: TopicValues, start: TopicValues): boolean {
  return Object.entries(start).some(([name, value]) =>
    isOther(values[name as keyof TopicValues], value),
  );
}

function isOther(one: unknown, other: unknown): boolean {
  // Compares by content, since profiles and policies are rebuilt as new objects. The order of keys
  // counts, and a key set to undefined equals one that is absent.
  return JSON.stringify(one) !== JSON.stringify(other);
}
