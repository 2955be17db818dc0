import { memo } from 'react';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import type { NativeImChatMessageActions } from '../../chat-kit/chatMessageActions';
import { NativeImChatMessageRow } from '../../chat-kit/NativeImChatMessageRow';
import { NativeImJoinNoticeRow } from '../../chat-kit/NativeImJoinNoticeRow';
import type { GroupRoleBadge } from '../../chat-kit/useNativeImGroupChatInfo';
import type { ImMessageReaction } from '../../chat-kit/useNativeImMessageReactions';
import type { TranslationState } from '../../chat-kit/useTextTranslation';
import { NativeImBlockedGroupMessage } from '../group/NativeImBlockedGroupMessage';
import { NativeImChatSearchMessageRow } from '../search/NativeImChatSearchMessageRow';

interface ChatRowProps {
  message: NativeImMessage;
  /** Of members who joined soon after each other; this row stands for them. */
  joinNotices?: readonly NativeImMessage[];
  /** The time above the row; empty for none. */
  separator: string;
  /** At which the chat was opened. */
  highlighted: boolean;
  last: boolean;
  /** The user has blocked who wrote it. */
  blocked: boolean;
  groupId?: string;
  member?: ImGroupMember;
  groupRole?: GroupRoleBadge;
  canReact: boolean;
  linksEnabled: boolean;
  attachmentsEnabled: boolean;
  translationState?: TranslationState;
  reactions: readonly ImMessageReaction[];
  currentUserId: string;
  formatExactTime: (time: number) => string;
  actions: NativeImChatMessageActions;
}

/** Drawn anew only when something of its own message changes. */
export const ChatRow = memo(function ChatRow(props: ChatRowProps) {
  const { message, joinNotices, separator, highlighted, last, blocked, ...row } = props;
  return (
    <NativeImChatSearchMessageRow highlighted={highlighted} separator={separator} last={last}>
      {joinNotices ? (
        <NativeImJoinNoticeRow messages={joinNotices} timeLabel={row.formatExactTime} />
      ) : (
        <NativeImBlockedGroupMessage
          blocked={blocked}
          system={message.system === true}
          messageId={message.id}
        >
          <NativeImChatMessageRow item={message} {...row} />
        </NativeImBlockedGroupMessage>
      )}
    </NativeImChatSearchMessageRow>
  );
});
