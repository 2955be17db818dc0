import type {
  ImMessageContent,
  ImReferencedMessage,
  ImTransportMessage,
} from '@/im/model/transportMessage';

/** People answer answers for as long as they like: the innermost quotes stay away. */
const MAX_QUOTES = 3;

/** A message's content as it goes over the wire. */
export function encodeOutboundContent(
  message: ImTransportMessage | ImReferencedMessage,
  depth = 0,
): ImMessageContent {
  const { extra, remote, file, mediaId, name, duration, size, mentionedInfo, text } = message;
  const quoted = depth < MAX_QUOTES ? message.referenceMessage : undefined;
  const content = {
    extra,
    remote,
    file,
    mediaId,
    name,
    duration,
    size,
    mentionedInfo,
    content: text,
    referenceMessage: quoted && {
      ...encodeOutboundContent(quoted, depth + 1),
      senderUserId: quoted.senderUserId,
      messageUId: quoted.messageUId,
      messageType: quoted.messageType,
    },
  };
  return Object.fromEntries(Object.entries(content).filter(([, value]) => value !== undefined));
}
