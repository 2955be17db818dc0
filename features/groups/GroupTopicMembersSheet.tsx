import '@/ui/i18n/messages/groupTopicLists';
import '@/ui/i18n/messages/messagingChat';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { useGroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { TopicMembers } from './topics/TopicMembers';
import { useGroupTopicMembersController } from './topics/useGroupTopicMembersController';

interface GroupTopicMembersSheetProps {
  topic: Pick<GroupTopic, 'groupId' | 'topicId' | 'memberCount'>;
  /** Where the people are members. */
  title: string;
  onClose: () => void;
  /** Closes what else lies over the page; `onClose` does where it is left out. */
  onOpenProfile?: () => void;
}

/** The people of a topic, or of the whole group for its own chat. Open for as long as it is drawn. */
export function GroupTopicMembersSheet(props: GroupTopicMembersSheetProps) {
  const { topic, title, onClose, onOpenProfile = onClose } = props;
  const { groupId, memberCount: count } = topic;
  const t = useT();
  const access = useGroupTopicAccess(groupId);
  const controller = useGroupTopicMembersController(topic, access, onOpenProfile);
  return (
    <BottomSheet isOpen scrollable={false} heightRatio={0.8} onClose={onClose}>
      <SheetHeader
        title={
          count === undefined
            ? t('groupTopicMembers.title')
            : t('groupTopicMembers.titleWithCount', { count })
        }
        onClose={onClose}
      />
      <TopicMembers key={access.revision} title={title} controller={controller} />
    </BottomSheet>
  );
}
