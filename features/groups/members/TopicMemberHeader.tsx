/*
 * Sets up the member header for a topic: it takes the moderation from the hook, puts mentioning
 * first in the menu and adds a note for a member who was removed.
 */
import { router } from 'expo-router';
import AtSign from 'lucide-react-native/icons/at-sign';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MemberHeader } from './MemberHeader';
import { memberShownName } from './memberShownName';
import { useNativeImTopicMemberModeration } from './useNativeImTopicMemberModeration';

interface TopicMemberHeaderProps {
  groupId: string;
  topicId: string;
  userId: string;
}

export function TopicMemberHeader({ groupId, topicId, userId }: TopicMemberHeaderProps) {
  const t = useT();
  const moderation = useNativeImTopicMemberModeration(groupId, topicId, userId);
  const { member, canMention, kicked } = moderation;
  const mention = () => {
    // Falls back to the user id while the member isn't loaded or has no name to show, so the
    // mention has a text in either case.
    const mentionName = (member && memberShownName(member, false)) || userId;
    const params = { groupId, topicId, mentionUserId: userId, mentionName };
    // Goes back to the group's page rather than stacking another one, and hands over whom to
    // mention as route parameters.
    router.dismissTo({ pathname: '/im/groups/[groupId]', params });
  };
  return (
    <MemberHeader
      moderation={moderation}
      scope="channel"
      firstItem={
        canMention
          ? { label: t('channelModeration.mention'), icon: AtSign, onPress: mention }
          : undefined
      }
    >
      {kicked ? (
        <Text size="sm" className="px-[16px] py-[8px] text-center text-fg-secondary">
          {t('channelModeration.removed')}
        </Text>
      ) : null}
    </MemberHeader>
  );
}
