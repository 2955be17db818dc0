import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { NativeImContactCard } from '../NativeImContactCard';
import { NativeImRedPacketCard } from '../NativeImRedPacketCard';
import { NativeImLiveRoomCard } from './NativeImLiveRoomCard';

/** The card that a message carries instead of a text. */
export function MessageCard({ message }: { message: NativeImMessage }) {
  const { redPacket, contactCard, liveRoomCard } = message;
  if (redPacket) {
    return <NativeImRedPacketCard blessing={redPacket.version === 1 ? redPacket.blessing : ''} />;
  }
  if (contactCard) return <NativeImContactCard card={contactCard} />;
  return liveRoomCard ? <NativeImLiveRoomCard card={liveRoomCard} /> : null;
}

export function hasCard({ redPacket, contactCard, liveRoomCard }: NativeImMessage): boolean {
  return Boolean(redPacket ?? contactCard ?? liveRoomCard);
}
