/*
 * Puts the topic list next to a column that shows either the group's own conversation or one
 * topic. `useChatTopics` holds the choice: the sidebar changes it through `select` and hands back
 * details through `setMeta`, from which the header and the members sheet are filled. Both kinds of
 * conversation get the same `onSurfaceReady`, so whichever is mounted can report for the chat.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NativeImSceneActivityContext, useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { GroupTopicMembersSheet } from '../../groups/GroupTopicMembersSheet';
import { GroupTopicSidebar } from '../../groups/GroupTopicSidebar';
import { Conversation, type ConversationProps } from '../screen/Conversation';
import { TopicConversation } from './TopicConversation';
import { useChatTopics } from './useChatTopics';
import { useTopicDrafts } from './useTopicDrafts';

/** A group's own conversation, or one of its topics, with the list of them. */
export function GroupChat({ chat, onSurfaceReady }: Omit<ConversationProps, 'channels'>) {
  const { targetId: groupId, topicId: openedId } = chat;
  const { top, bottom } = useSafeAreaInsets();
  const userId = useNativeImSelector(({ payload }) => payload?.userId);
  const isFocused = useNativeImSceneFocus();
  const topics = useChatTopics(chat);
  const { selectedId, isGeneral, header, meta } = topics;
  // Held here, above the topics, because `TopicConversation` is keyed by topic and loses its state
  // at each switch.
  const drafts = useTopicDrafts(userId);
  // The group's own conversation stays as it is behind a topic, once it was looked at.
  const [wasGeneral, setWasGeneral] = useState(isGeneral);
  // Set while rendering, so React renders again before it goes on to the children; the check on
  // `wasGeneral` ends the loop. A chat opened at topic "huts" mounts no group conversation.
  // Picking the general one mounts it, and going back to "huts" only hides it.
  if (isGeneral && !wasGeneral) setWasGeneral(true);
  // A conversation kept behind a topic must not pass for one the user is looking at, so its scene
  // counts as selected only while it is the one shown.
  const isSelected = isFocused && isGeneral;
  return (
    <View style={styles.chat}>
      <GroupTopicSidebar
        groupId={groupId}
        selectedId={selectedId}
        viewerId={userId}
        viewing={isFocused}
        open={topics.isOpen}
        docked={topics.isDocked}
        topInset={top}
        bottomInset={bottom}
        onOpenChange={topics.setOpen}
        onSelect={topics.select}
        onMeta={topics.setMeta}
      />
      <View style={styles.column}>
        {wasGeneral ? (
          <NativeImSceneActivityContext value={{ selected: isSelected, visible: isSelected }}>
            <View aria-hidden={!isGeneral} style={isGeneral ? styles.shown : styles.hidden}>
              <Conversation
                // What the chat was opened with concerns the topic.
                chat={openedId ? { kind: 'group', targetId: groupId } : chat}
                channels={header}
                onSurfaceReady={onSurfaceReady}
              />
            </View>
          </NativeImSceneActivityContext>
        ) : null}
        {isGeneral ? null : (
          <TopicConversation
            key={selectedId}
            chat={chat}
            topicId={selectedId}
            channels={header}
            drafts={drafts}
            onLost={topics.leave}
            onSurfaceReady={onSurfaceReady}
          />
        )}
      </View>
      {topics.areMembersShown ? (
        <GroupTopicMembersSheet
          topic={meta?.topic ?? { groupId, topicId: selectedId }}
          title={meta?.title ?? ''}
          onClose={topics.closeMembers}
        />
      ) : null}
    </View>
  );
}

/**
 * Both states fill the column absolutely, so the hidden conversation takes no room from the topic,
 * keeps its size and lets touches through.
 */
const styles = StyleSheet.create({
  chat: { flex: 1, flexDirection: 'row' },
  column: { flex: 1, minWidth: 0 },
  shown: { ...StyleSheet.absoluteFill },
  hidden: { ...StyleSheet.absoluteFill, opacity: 0, pointerEvents: 'none' },
});
