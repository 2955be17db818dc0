/*
 * Joins a topic's flag, visibility, member count and missing membership into one line of muted
 * text, cut off where the space ends.
 */
import '@/ui/i18n/messages/messagingChat';
import { memo } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { type GroupTopicLook, groupTopicFlag, groupTopicVisibilityKey } from './groupTopics';

/** Whom a topic is for, in one line. */
export const GroupTopicAudience = memo(function GroupTopicAudience(props: {
  topic: GroupTopicLook;
}) {
  const { topic } = props;
  const t = useT();
  const { memberCount: count } = topic;
  // An empty string marks a fact that does not apply and is filtered out before joining, so no
  // stray dots appear. A count of 0 still shows, and an undefined joined says nothing.
  const facts = [
    t(groupTopicVisibilityKey(topic)),
    typeof count === 'number' ? t('groupTopicProfile.members', { count }) : '',
    topic.joined === false ? t('groupTopics.notJoined') : '',
  ];
  const flag = groupTopicFlag(topic.profile?.region?.countryCode);
  return (
    <Text numberOfLines={1} size="xs" className="text-fg-muted">
      {`${flag} ${facts.filter(Boolean).join(' · ')}`.trimStart()}
    </Text>
  );
});
