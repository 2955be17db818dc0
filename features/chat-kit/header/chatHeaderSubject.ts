import type { ImConversationKind } from '@/im/model/conversationKey';
import type { GroupTopicLook } from '../groupTopics';

/** What the header of a chat tells. */
export interface ChatHeaderSubject {
  readonly kind: ImConversationKind;
  readonly title: string;
  /** Of the other person of a private chat; left out where nobody knows. */
  readonly online?: boolean;
  readonly memberCount?: number;
  readonly official?: boolean;
  /** Of the topic that is shown, in groups that have topics. */
  readonly channelLabel?: string;
  readonly channelTopic?: GroupTopicLook;
  readonly channelsOpen?: boolean;
  readonly otherChannelsUnread?: boolean;
  readonly onToggleChannels?: () => void;
  readonly onShowMembers?: () => void;
}
