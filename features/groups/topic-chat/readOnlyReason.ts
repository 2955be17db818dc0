import type { GroupTopic } from '@/im/model/groups/groupTopics';
import type { MessageKey } from '@/ui/i18n/messageKeys';

/** Why nobody like the user can write in the topic, as far as the topic itself is the reason. */
export function topicReadOnlyKey({ status, postDeniedReason, access }: GroupTopic): MessageKey {
  const { mode } = access.post;
  if (status === 'archived') return 'groupTopics.archivedHint';
  if (postDeniedReason !== 'policy' || mode === 'members') return 'channelAccess.readOnly';
  return mode === 'titles' ? 'channelAccess.postTitlesOnly' : 'channelAccess.post.moderators';
}
