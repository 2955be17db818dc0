import type { RedPacketDetail, RedPacketStatus } from '@/im/model/money/redPacketRecords';
import type { MessageKey } from '@/ui/i18n/messageKeys';

const STATUS: Readonly<Record<RedPacketStatus, MessageKey>> = {
  active: 'social.redPacketStatusActive',
  claimed: 'social.redPacketStatusClaimed',
  cancelled: 'social.redPacketStatusCancelled',
  expired: 'social.redPacketStatusExpired',
};

/** What becomes of the rest is no matter of those who have their share. */
export function packetStatusKey({ status, myClaim, isSender }: RedPacketDetail): MessageKey {
  return myClaim && !isSender ? 'social.redPacketStatusOpened' : STATUS[status];
}

/** Who got something of a packet sees that; everybody else the whole. */
export function mainAmount(packet: RedPacketDetail): { isOwnShare: boolean; amount: string } {
  const { myClaim } = packet;
  return myClaim
    ? { isOwnShare: true, amount: myClaim.amount }
    : { isOwnShare: false, amount: wholeAmount(packet) };
}

/** A service that may not tell it gives none. */
export function wholeAmount({ amount }: RedPacketDetail): string {
  return amount || '——';
}
