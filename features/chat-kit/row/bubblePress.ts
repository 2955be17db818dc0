/*
 * Turns a message's card into the label that is read out and the action for a press. The bubble
 * uses both, and falls back to toggling the time when it gets undefined.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { Translate } from '@/ui/i18n/t';
import type { ImMessageRowProps } from './types';

interface BubblePress {
  readonly label: string;
  readonly open: () => void;
}

/** What a press on a card opens; undefined for a message without one. */
export function bubblePress(
  { redPacket, liveRoomCard, contactCard }: NativeImMessage,
  handlers: ImMessageRowProps,
  t: Translate,
): BubblePress | undefined {
  // The handler is optional here: without it the label remains, but a press does nothing.
  if (redPacket) {
    const open = () => handlers.onOpenRedPacket?.(redPacket.packetId);
    return { label: t('social.redPacketOpen'), open };
  }
  if (liveRoomCard) {
    const { name, roomId } = liveRoomCard;
    const open = () => handlers.onOpenLiveRoom(roomId);
    return { label: t('social.liveRoomCardOpen', { name }), open };
  }
  if (!contactCard) return undefined;
  const { name, uid } = contactCard;
  return { label: t('social.contactCardOpen', { name }), open: () => handlers.onOpenContact(uid) };
}
