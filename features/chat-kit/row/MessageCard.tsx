import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { NativeImContactCard } from '../NativeImContactCard';
import { NativeImRedPacketCard } from '../NativeImRedPacketCard';
import { NativeImLiveRoomCard } from './NativeImLiveRoomCard';

interface MessageCardProps {
  message: NativeImMessage;
  /** The cover of the shop that the sender uses. */
  coverKey?: string;
}

/** The card that a message carries instead of a text; nothing for one without. */
export function MessageCard({ message, coverKey }: MessageCardProps) {
  const { redPacket, contactCard, liveRoomCard } = message;
  if (redPacket) {
    const blessing = redPacket.version === 1 ? redPacket.blessing : undefined;
    return <NativeImRedPacketCard blessing={blessing} coverKey={coverKey} />;
  }
  if (contactCard) return <NativeImContactCard card={contactCard} />;
  return liveRoomCard ? <NativeImLiveRoomCard card={liveRoomCard} /> : null;
}

export function hasCard({ redPacket, contactCard, liveRoomCard }: NativeImMessage): boolean {
  return Boolean(redPacket ?? contactCard ?? liveRoomCard);
}
