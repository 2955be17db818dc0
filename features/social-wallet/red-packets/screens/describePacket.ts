import type { RedPacketDetail, RedPacketStatus } from '@/im/model/money/redPacketRecords';
import type { MessageKey } from '@/ui/i18n/messageKeys';

export const PACKET_STATUS: Readonly<Record<RedPacketStatus, MessageKey>> = {
  active: 'social.redPacketStatusActive',
  claimed: 'social.redPacketStatusClaimed',
  cancelled: 'social.redPacketStatusCancelled',
  expired: 'social.redPacketStatusExpired',
};

/** Who got something of a packet sees that; everybody else the whole. */
export function mainAmount(packet: RedPacketDetail): { isOwnShare: boolean; amount: string } {
  const { myClaim, amount } = packet;
  return myClaim
    ? { isOwnShare: true, amount: myClaim.amount }
    : { isOwnShare: false, amount: amount || '——' };
}
