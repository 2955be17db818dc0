import '@/ui/i18n/messages/groupTopicLists';
import { useEffect, useEffectEvent, useState } from 'react';
import { GENERAL_TOPIC, type GroupTopic } from '@/im/model/groups/groupTopics';
import { useGroupTopicPresence } from '@/im/session/topics/useGroupTopicPresence';
import { useGroupTopics } from '@/im/session/topics/useGroupTopics';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useT } from '@/ui/i18n/t';
import { describeSidebarTopics } from './sidebarTopics';
import { useSelectedTopic } from './useSelectedTopic';

/** What the chat's header tells of the topic that is shown. */
export interface GroupTopicSidebarMeta {
  readonly groupId: string;
  readonly selectedId: string;
  readonly title: string;
  /** Left out until something is known of it. */
  readonly topic?: GroupTopic;
  readonly hasOtherUnread: boolean;
}

interface SidebarSubject {
  readonly groupId: string;
  readonly selectedId: string;
  /** The user looks at the topic. */
  readonly viewing: boolean;
  readonly open: boolean;
  readonly onMeta: (meta: GroupTopicSidebarMeta | null) => void;
}

/** The list is read once it was opened; what the header tells, from the start. */
export function useTopicSidebar({ groupId, selectedId, viewing, open, onMeta }: SidebarSubject) {
  const t = useT();
  const [isActivated, setActivated] = useState(open);
  if (open && !isActivated) setActivated(true);
  const topics = useGroupTopics(groupId, { enabled: isActivated });
  const { access, page } = topics;
  const { value: record, error } = useSelectedTopic(selectedId, access);
  const presence = useGroupTopicPresence(selectedId, viewing && record?.canRead === true, access);
  const described = describeSidebarTopics(page, selectedId, record);
  const { hasOtherUnread } = described;
  // While the topic is read anew, what was known of it stays.
  const value = described.selected ?? null;
  const kept = useKeptValue(`${groupId}:${selectedId}`, { value, error });
  const selected = (record ? value : kept) ?? undefined;
  const title =
    selectedId === GENERAL_TOPIC
      ? t('groupTopics.general')
      : (selected?.title ?? t('groupTopics.current'));

  const onlineCount = presence?.onlineCount;
  const memberCount = presence?.memberCount ?? selected?.memberCount;
  const tell = useEffectEvent(() => {
    const topic = selected && { ...selected, onlineCount, memberCount };
    onMeta({ groupId, selectedId, title, topic, hasOtherUnread });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once for each change
  useEffect(
    () => tell(),
    [groupId, selectedId, title, selected, onlineCount, memberCount, hasOtherUnread],
  );
  const leave = useEffectEvent(() => onMeta(null));
  useEffect(() => () => leave(), []);

  return { ...topics, ...described, selected };
}

export type TopicSidebar = ReturnType<typeof useTopicSidebar>;
