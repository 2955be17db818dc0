import { parseRedPacketDraft } from '@/im/model/money/redPacketRules';
import { createPendingRecordStore } from './pendingRecord';

/** Packets that were asked for, until it is known whether they were made. */
export const redPacketDrafts = createPendingRecordStore({
  prefix: 'zant.im.red-packet.pending.v1:',
  parse: parseRedPacketDraft,
  requestIdOf: ({ input }) => input.requestId,
  occupied: 'RED_PACKET_PENDING_REQUEST_EXISTS',
});
