/*
 * Shows the chat header over one topic and passes down what the group as a whole allows. The
 * group's access info yields the send restriction, whose text and checking flag go to the topic as
 * its parent's state. Draft text flows back into the shared `drafts` map on each change. It relies
 * on being mounted anew for each topic.
 */
import { useRoute } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImFields, useNativeImSelector } from '@/im/session/useNativeIm';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { useNativeImGroupChatInfo } from '../../chat-kit/useNativeImGroupChatInfo';
import { GroupTopicConversation } from '../../groups/GroupTopicConversation';
import type { NativeImChatProps } from '../chatSurfaces';
import { type ChannelHeader, ChatHeader } from '../screen/ChatHeader';
import { useGroupSendRestriction } from '../screen/useSendRestriction';
import type { TopicDrafts } from './useTopicDrafts';

interface TopicConversationProps {
  chat: NativeImChatProps;
  topicId: string;
  channels: ChannelHeader;
  drafts: TopicDrafts;
  onLost: (lost: 'channel' | 'group') => void;
  onSurfaceReady: () => void;
}

/** A topic in the place of the group's own conversation. */
export function TopicConversation(props: TopicConversationProps) {
  const { chat, topicId, channels, drafts, onLost, onSurfaceReady } = props;
  const { targetId: groupId, mentionUserId } = chat;
  const { pageBg } = useBrandTokens();
  const isFocused = useNativeImSceneFocus();
  const { connection, refresh } = useNativeImFields('connection', 'refresh');
  const group = useNativeImSelector(({ groups }) => groups.find(({ id }) => id === groupId));
  const access = useNativeImGroupChatInfo(groupId);
  // Undefined when the group sets no restriction; the topic then gets no reason and isn't
  // checking.
  const restriction = useGroupSendRestriction(access, connection);
  // The group is part of the key because one map serves all of a user's groups.
  const draftKey = `${groupId}:${topicId}`;
  // Read once at mounting. Later writes to the map neither render this again nor change the
  // initial text.
  const [draft] = useState(() => drafts.get(draftKey) ?? '');
  // Once for each time that the chat is opened so.
  const { params } = useRoute();
  const [mentionedWith, setMentionedWith] = useState<unknown>(null);
  // Params are compared by identity. At first `mentionedWith` is null, so the mention is due; once
  // consumed it equals the current params, and the mention stays away until new ones arrive.
  // Topics other than the one the chat was opened at get none.
  const isMentionDue = topicId === chat.topicId && mentionedWith !== params;
  const report = useEffectEvent(onSurfaceReady);
  // Reports at mounting, without waiting for the topic's messages.
  useEffect(() => report(), []);
  return (
    <View style={{ flex: 1, backgroundColor: pageBg }}>
      <ChatHeader
        chat={chat}
        conversation={{ group, profile: undefined, connection }}
        channels={channels}
        onRetry={() => void refresh()}
      />
      <GroupTopicConversation
        groupId={groupId}
        topicId={topicId}
        initialDraft={draft}
        mentionUserId={isMentionDue ? mentionUserId : undefined}
        mentionName={chat.mentionName}
        onMentionConsumed={() => setMentionedWith(params)}
        onDraftChange={(text) => {
          // An emptied field drops its entry, so the map holds only topics with text.
          if (text) drafts.set(draftKey, text);
          else drafts.delete(draftKey);
        }}
        onAccessRevoked={onLost}
        parentCanInteract={access.canCompose}
        parentIsChecking={restriction?.checkingSendPermission === true}
        parentReadOnlyReason={restriction?.sendRestriction}
        readVisible={isFocused}
      />
    </View>
  );
}
