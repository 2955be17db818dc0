/*
 * Decides from a message's fields whether it can be translated: it must be sent, bear no card,
 * media or purchase, and have text beyond white space.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';

/** Only what somebody wrote themselves, once it is delivered. */
export function canTranslateMessage(message: NativeImMessage): boolean {
  const { system, recalled, mediaKind, contactCard, liveRoomCard, redPacket } = message;
  const isText = !(system || recalled || mediaKind || contactCard || liveRoomCard || redPacket);
  const isDelivered = message.delivery === 'sent' && !message.marudoPurchase;
  return isText && isDelivered && message.text.trim() !== '';
}
