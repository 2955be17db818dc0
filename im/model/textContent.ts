/*
 * Decides what a transport message shows as text by trying the readers in a fixed order: purchase
 * announcement, notice, plain text. The first that fits settles the content, and later ones aren't
 * asked. A message that none of them fits gives undefined, which leaves it to the caller.
 */
import { readContactCard } from './cards/contactCard';
import { readLiveRoomCard } from './cards/liveRoomCard';
import { parseNativeImMarudoPurchaseAnnouncement } from './cards/purchaseAnnouncement';
import { isOneOf } from './fieldChecks';
import { isGroupLiveEvent } from './groupLiveEvent';
import { governanceMessageOperation } from './groups/governanceMessageOperation';
import { ImMessageType } from './imEnums';
import { GROUP_NOTICE, INFORMATION_NOTICE, noticeBody, noticeType } from './messageBody';
import type { NativeImMessageContent } from './nativeImMessage';
import { readNativeImSystemEvent } from './systemEvents';
import type { ImTransportMessage } from './transportMessage';

/** What texts, notices and announcements show; undefined for all other messages. */
export function nativeImTextContent(
  message: ImTransportMessage,
): NativeImMessageContent | undefined {
  const marudoPurchase = parseNativeImMarudoPurchaseAnnouncement(message);
  // The text is empty because the announcement travels in its own field.
  if (marudoPurchase) return { text: '', system: true, marudoPurchase };
  const notice = noticeText(message);
  // A notice with a blank text counts as none and falls through to the type check below.
  if (notice) {
    return {
      text: notice,
      system: true,
      systemEvent: readNativeImSystemEvent(message),
      governanceOperationId: governanceMessageOperation(message),
    };
  }
  if (message.messageType !== ImMessageType.TEXT) return undefined;
  // Unlike a notice, a text message without any text still has content, with an empty text; it may
  // carry a card in its extra data.
  return {
    text: message.text?.trim() ?? '',
    system: isGroupLiveEvent(message) || undefined,
    contactCard: readContactCard(message.extra),
    liveRoomCard: readLiveRoomCard(message.extra),
  };
}

/**
 * Empty both for messages that are no notice and for notices whose text is missing, blank or not a
 * string.
 */
function noticeText(message: ImTransportMessage): string {
  if (!isOneOf(noticeType(message), [INFORMATION_NOTICE, GROUP_NOTICE])) return '';
  const text = noticeBody(message)?.message;
  return typeof text === 'string' ? text.trim() : '';
}
