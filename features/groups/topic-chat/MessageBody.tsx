/*
 * Picks what stands inside a message by its kind: a removal notice, a red packet card, text, or a
 * file view for the remaining kinds. The long press handler is only passed through to the file
 * view.
 */
import '@/ui/i18n/messages/communityChat';
import type { CommunityMessage } from '@/im/model/topics/communityMessages';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { imMessageLayoutStyles } from '../../chat-kit/imMessageGeometry';
import { NativeImRedPacketCard } from '../../chat-kit/NativeImRedPacketCard';
import { MessageFile } from './MessageFile';
import { communityMessageKind } from './messageKind';

interface MessageBodyProps {
  message: CommunityMessage;
  selectable?: boolean;
  onLongPress: () => void;
}

/** What the message says, shows or was. */
export function MessageBody({ message, selectable, onLongPress }: MessageBodyProps) {
  const t = useT();
  const kind = communityMessageKind(message);
  switch (kind) {
    // Deleted takes precedence: a message both deleted and recalled reads as deleted, and a
    // removed one without the deleted flag reads as recalled.
    case 'removed':
      return (
        <Text size="sm" className="text-fg-muted">
          {t(`community.messages.${message.deleted === true ? 'deleted' : 'recalled'}`)}
        </Text>
      );
    case 'redPacket':
      return <NativeImRedPacketCard />;
    case 'text': {
      // The payload isn't relied on to hold a string. A missing, empty or non-string content shows
      // the unsupported notice instead of an empty bubble.
      const { content } = message.content;
      return (
        <Text selectable={selectable} style={imMessageLayoutStyles.messageText}>
          {typeof content === 'string' && content !== ''
            ? content
            : t('community.messages.unsupported')}
        </Text>
      );
    }
    default:
      return <MessageFile message={message} kind={kind} onLongPress={onLongPress} />;
  }
}
