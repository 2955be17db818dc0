import { router } from 'expo-router';
import type { NativeImMessage } from '@/im/model/nativeImMessage';

/** Goes to whom or what a message's card shows; false for a message without such a card. */
export function openCard({ contactCard, liveRoomCard }: NativeImMessage): boolean {
  if (liveRoomCard) {
    const { roomId } = liveRoomCard;
    router.push({ pathname: '/im/live/[roomId]', params: { roomId } });
  } else if (contactCard) {
    router.push({ pathname: '/im/social/qr-user', params: { uid: contactCard.uid } });
  }
  return Boolean(liveRoomCard ?? contactCard);
}
