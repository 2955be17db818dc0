import '@/ui/i18n/messages/groupTopicLists';
import { router, useRoute } from 'expo-router';
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { GENERAL_TOPIC } from '@/im/model/groups/groupTopics';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import type { GroupTopicSidebarMeta } from '../../groups/GroupTopicSidebar';
import type { NativeImChatProps } from '../chatSurfaces';
import type { ChannelHeader } from '../screen/ChatHeader';

/** From here on the topics stand beside the chat. */
const MIN_DOCKED_WIDTH = 840;

/** Which of a group's conversations is shown, and what lies beside it or over it. */
export function useChatTopics({ topicId, openChannels = false }: NativeImChatProps) {
  const isFocused = useNativeImSceneFocus();
  const isDocked = useWindowDimensions().width >= MIN_DOCKED_WIDTH;
  const [selectedId, setSelectedId] = useState(topicId || GENERAL_TOPIC);
  const [isOpen, setOpen] = useState(openChannels || isDocked);
  const [latest, setMeta] = useState<GroupTopicSidebarMeta | null>(null);
  const [areMembersShown, setMembersShown] = useState(false);
  if (areMembersShown && !isFocused) setMembersShown(false);
  // The chat was opened at the same topic again, and the user has gone to another one in between.
  const { params } = useRoute();
  const [openedWith, setOpenedWith] = useState(params);
  if (params !== openedWith) {
    setOpenedWith(params);
    if (topicId) setSelectedId(topicId);
  }

  const meta = latest?.selectedId === selectedId ? latest : null;
  const isGeneral = selectedId === GENERAL_TOPIC;
  const header: ChannelHeader = {
    channelLabel: meta?.title,
    channelTopic: meta?.topic,
    channelsOpen: isOpen,
    otherChannelsUnread: meta?.hasOtherUnread,
    onToggleChannels: meta ? () => setOpen(!isOpen) : undefined,
    onShowMembers: isGeneral || meta?.topic?.canRead ? () => setMembersShown(true) : undefined,
  };
  return {
    selectedId,
    isGeneral,
    isDocked,
    isOpen,
    meta,
    header,
    areMembersShown: areMembersShown && isFocused,
    select: setSelectedId,
    setOpen,
    setMeta,
    closeMembers: () => setMembersShown(false),
    /** The user has lost the topic, or the whole group. */
    leave: (lost: 'channel' | 'group') => {
      if (lost === 'channel') setSelectedId(GENERAL_TOPIC);
      else router.dismissTo('/im');
    },
  };
}
