import '@/ui/i18n/messages/groupTopicLists';
import { useState } from 'react';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { GroupTopicDetailsSheet } from './GroupTopicDetailsSheet';

/** Opens what there is to know and to set about a topic. The group's own chat has nothing of that. */
export function GroupTopicDetailsButton({ topic }: { topic: GroupTopic }) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  if (topic.legacyDefault) return null;
  return (
    <>
      <AppButton
        variant="ghost"
        size="sm"
        className="w-auto"
        text={t('channelManagement.details')}
        onPress={() => setOpen(true)}
      />
      {isOpen ? (
        <GroupTopicDetailsSheet
          key={`${topic.groupId}:${topic.topicId}:${topic.revision}`}
          topic={topic}
          onClose={() => setOpen(false)}
        />
      ) : null}
    </>
  );
}
