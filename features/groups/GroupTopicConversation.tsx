/*
 * Shows one topic of a group: notices about access and errors, a card to join, and the messages
 * once the topic may be read. The state comes from useTopicConversation, while the group's own
 * permissions come from the caller, and writing needs both to agree. Until there is a topic or its
 * loss is known, a composer that can't send holds the place of the field. Draft and mention pass
 * through to the message panel.
 */
import '@/ui/i18n/messages/communityErrors';
import '@/ui/i18n/messages/topicChat';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { ChatKeyboardLift } from '../chat-kit/ChatKeyboardLift';
import { CommunityError } from './CommunityError';
import { CommunityMessagePanel } from './CommunityMessagePanel';
import { CommunityNotice } from './CommunityNotice';
import { CommunityChatComposer } from './topic-chat/CommunityChatComposer';
import { topicReadOnlyKey } from './topic-chat/readOnlyReason';
import { TopicJoinCard } from './topic-chat/TopicJoinCard';
import { useTopicConversation } from './topic-chat/useTopicConversation';
import { GroupTopicDetailsButton } from './topics/GroupTopicDetailsButton';

interface GroupTopicConversationProps {
  groupId: string;
  /**
   * Names the topic within its group. The messages are addressed by the topic's transportTargetId
   * instead.
   */
  topicId: string;
  /** What the user had begun to write. */
  initialDraft: string;
  /**
   * The draft is kept by the caller, who gives it back as initialDraft when the message panel
   * takes the place of the waiting field.
   */
  onDraftChange: (draft: string) => void;
  /** Somebody to be mentioned, once. */
  mentionUserId?: string;
  mentionName?: string;
  onMentionConsumed?: () => void;
  /** The topic is gone, or the whole group. */
  onAccessRevoked: (lost: 'channel' | 'group') => void;
  /** The group lets the user write; else it may say why not. */
  parentCanInteract: boolean;
  /** Whether it does is being found out: the user writes on, and sends then. */
  parentIsChecking: boolean;
  /**
   * Shown only if the group forbids writing, no check is running and the topic isn't archived.
   * Otherwise the reason comes from the topic itself.
   */
  parentReadOnlyReason?: string;
  /** What is in sight counts as read. */
  readVisible: boolean;
}

/** A topic of a group, in the place of the group's own conversation. */
export function GroupTopicConversation(props: GroupTopicConversationProps) {
  const { groupId, topicId, onAccessRevoked, parentIsChecking, parentReadOnlyReason } = props;
  // A running check counts as permission, so the field doesn't close and open again under the
  // user's hands; sending is paused meanwhile through isSendingPaused. With false from the group
  // and a check running, this is true, and only the topic's own rules can still forbid writing.
  const parentCanInteract = props.parentCanInteract || parentIsChecking;
  const t = useT();
  // Gets onAccessRevoked, so the caller hears of a lost topic or group from the hook and not from
  // the drawing below.
  const view = useTopicConversation(groupId, topicId, onAccessRevoked);
  // A loss without a blocking message falls back to the one for revoked access. The card to join
  // needs joined to be exactly false, so a topic that doesn't say shows none. Card and messages
  // don't exclude each other: a topic that may be read without joining shows both.
  const { access, topic, blocking, isLost } = view;
  return (
    <View style={{ flex: 1 }}>
      {blocking || isLost ? (
        <View className="px-[16px] py-[8px]">
          <CommunityNotice
            message={t(blocking ?? 'channelAccess.accessRevoked')}
            retry={view.checkAccess}
          />
        </View>
      ) : null}
      {view.error ? (
        <View className="px-[16px] py-[8px]">
          <CommunityError error={view.error} retry={view.reload} />
        </View>
      ) : null}
      {topic?.joined === false ? <TopicJoinCard topic={topic} access={access} /> : null}
      {topic?.canRead ? (
        <>
          <View className="flex-row items-center justify-between px-[12px]">
            <GroupTopicDetailsButton topic={topic} />
            {topic.status === 'active' ? null : (
              <CommunityNotice message={t(`imChannelGovernance.state.${topic.status}`)} />
            )}
          </View>
          <CommunityMessagePanel
            appearance="chat"
            conversationType="CHANNEL"
            targetId={topic.transportTargetId}
            parentGroupId={groupId}
            parentTopicId={topicId}
            access={access}
            isSendingPaused={parentIsChecking}
            canPost={parentCanInteract && topic.canPost && topic.status === 'active'}
            canManageContent={parentCanInteract && topic.permissions?.manageContent === true}
            readOnlyReason={
              parentCanInteract || !parentReadOnlyReason || topic.status === 'archived'
                ? t(topicReadOnlyKey(topic))
                : parentReadOnlyReason
            }
            onAccessFailure={view.onRefused}
            readVisible={props.readVisible}
            initialDraft={props.initialDraft}
            onDraftChange={props.onDraftChange}
            mentionUserId={props.mentionUserId}
            mentionName={props.mentionName}
            onMentionConsumed={props.onMentionConsumed}
          />
        </>
      ) : null}
      {topic || isLost ? null : <Verifying draft={props.initialDraft} />}
    </View>
  );
}

/** Nobody knows yet whether the user may read: the field keeps its place. */
function Verifying({ draft }: { draft: string }) {
  // The same inset and lift as in the message panel, so that the field stays put when the panel
  // replaces this. The composer shows the draft but gets no handlers, so nothing typed here could
  // be lost in the change.
  const { bottom } = useSafeAreaInsets();
  return (
    <ChatKeyboardLift bottomInset={bottom}>
      <View style={{ flex: 1 }} />
      <CommunityChatComposer
        verificationPending
        value={draft}
        canPost={false}
        canSend={false}
        busy={false}
      />
    </ChatKeyboardLift>
  );
}
