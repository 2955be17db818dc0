/*
 * Turns form values into a draft that can be kept, checks a draft that is read back, and completes
 * it for the request. The request id is no part of the draft; newTopic adds it.
 */
import {
  CHANNEL_MODERATOR_LIMIT,
  isChannelAccessPolicy,
  isChannelTemplate,
  recoverChannelModeratorLimit,
} from '@/im/model/groups/channelPermissions';
import {
  emptyGroupTopicProfile,
  isGroupTopicGovernance,
  isGroupTopicProfile,
} from '@/im/model/groups/groupTopics';
import { hasShape, isFlag, isOptional, isText, type RecordShape } from '@/im/model/recordShape';
import type { GroupTopicDraft } from '@/im/requests/groups/topicChanges';
import type { TopicValues } from './topicValues';

/** A topic that is to be created, as it is kept until that is sure. */
export type TopicDraft = Omit<GroupTopicDraft, 'requestId'>;

/**
 * What older drafts may lack is optional here; if it were required, they would be refused.
 */
const DRAFT: RecordShape<TopicDraft> = {
  title: isText,
  description: isText,
  template: isChannelTemplate,
  access: isChannelAccessPolicy,
  membersCanViewProfiles: isOptional(isFlag),
  profile: isOptional(isGroupTopicProfile),
  governance: isOptional(isGroupTopicGovernance),
  categoryName: isOptional(isText),
};

/**
 * The shape isn't enough: a draft whose moderator limit can't be recovered is refused too.
 */
export function isTopicDraft(payload: unknown): payload is TopicDraft {
  return hasShape(payload, DRAFT) && recoverChannelModeratorLimit(payload) !== undefined;
}

export function topicDraft(values: TopicValues): TopicDraft {
  const { name, description, category, template, access, profile } = values;
  return {
    title: name.trim(),
    description: description.trim(),
    categoryName: category.trim(),
    template,
    access,
    profile,
    governance: { moderatorLimit: CHANNEL_MODERATOR_LIMIT },
  };
}

/** As it goes out. Earlier versions of the app kept less of it, or elsewhere. */
export function newTopic(draft: TopicDraft, requestId: string): GroupTopicDraft {
  // Read from the draft, since an old one may have another limit than today's. Set after the
  // spread, it replaces whatever governance was kept.
  const moderatorLimit = recoverChannelModeratorLimit(draft) ?? CHANNEL_MODERATOR_LIMIT;
  return {
    ...draft,
    requestId,
    profile: draft.profile ?? emptyGroupTopicProfile(),
    governance: { moderatorLimit },
  };
}
