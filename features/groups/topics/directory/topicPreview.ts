import type { GroupTopic } from '@/im/model/groups/groupTopics';
import type { Translate } from '@/ui/i18n/t';

/** The line under a topic's name: what was said last, or what it is about. */
export function topicPreview(topic: GroupTopic, t: Translate): string {
  const { joined, latest, latestUnknown, description, legacyDefault } = topic;
  if (joined === false || (!latest && latestUnknown)) return description;
  if (!latest) {
    return description || t(legacyDefault ? 'groupTopics.generalHint' : 'groupTopics.noMessages');
  }
  if (latest.recalled) return t('social.messageRecalled');
  return latest.text || t('groupTopics.attachment');
}
