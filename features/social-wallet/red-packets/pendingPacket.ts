import type { RedPacketDetail } from '@/im/model/money/redPacketRecords';
import { RedPacketApiError } from '@/im/requests/money/moneyRequest';
import type { RedPacketApi } from '@/im/requests/money/redPackets';
import { clock } from '@/platform/clock/clock';
import type { RedPacketOperations } from './imRedPacketsController';
import type { EnterView, RedPacketCore, RedPacketOperation } from './redPacketCore';

export interface PendingPacket extends Pick<RedPacketOperations, 'recover' | 'discard'> {
  /** Looks for what an earlier visit has left open. */
  load: () => Promise<void>;
  /** The request leaves now, or has just ended without telling what became of it. */
  noteRequest: (requestId: string) => void;
  /** The packet is there, so nothing is pending any more. */
  settle: (
    operation: RedPacketOperation,
    packet: RedPacketDetail,
    requestId: string,
  ) => Promise<void>;
}

/** A request that didn't arrive by then won't. */
const LATEST_ARRIVAL_MS = 60_000;
const NOTHING_PENDING = { pending: null, canRetry: false, canDiscard: false };

/** Settles packets of which nobody knows whether they were made. */
export function createPendingPacket(core: RedPacketCore, enter: EnterView): PendingPacket {
  const { view, ports } = core;
  const { drafts } = ports;
  /** When each request was last under way. */
  const lastRequests = new Map<string, number>();

  const pendingId = () => view().pending?.input.requestId ?? '';
  const noteRequest = (requestId: string) => {
    lastRequests.set(requestId, clock.monotonicNow());
  };

  const settle: PendingPacket['settle'] = async (operation, packet, requestId) => {
    await drafts.remove(operation.scopeKey, requestId);
    if (operation.isCurrent()) enter({ ...NOTHING_PENDING, packetId: packet.id, detail: packet });
  };

  const offerDiscard = () => {
    const last = lastRequests.get(pendingId());
    if (last === undefined || !view().canRetry) return;
    const left = last + LATEST_ARRIVAL_MS - clock.monotonicNow();
    if (left > 0) core.later(left, offerDiscard);
    else core.show({ canDiscard: true });
  };

  return {
    noteRequest,
    settle,

    load: async () => {
      const operation = core.begin();
      operation.show({ draftReady: false });
      try {
        const pending = await drafts.load(operation.scopeKey);
        operation.show({ pending, draftReady: true });
        // Nobody knows when a request of an earlier visit left.
        if (operation.isCurrent() && !lastRequests.has(pendingId())) noteRequest(pendingId());
      } catch (failure) {
        ports.onError(failure, 'redPacketDraft');
        operation.show({ error: 'social.redPacketError' });
      }
    },

    recover: async () => {
      const requestId = pendingId();
      if (!requestId) return;
      await core.run(async (operation) => {
        operation.show({ canRetry: false, canDiscard: false });
        try {
          await settle(operation, await operation.openApi().getRequest(requestId), requestId);
        } catch (failure) {
          if (isUnknown(failure) && operation.isCurrent()) {
            core.show({ canRetry: true });
            offerDiscard();
          }
          throw failure;
        }
      });
    },

    discard: async () => {
      const requestId = pendingId();
      if (!requestId || !view().canDiscard) return;
      await core.run(async (operation) => {
        // It may have arrived since the last look.
        const packet = await findPacket(operation.openApi(), requestId);
        if (packet) return settle(operation, packet, requestId);
        await drafts.remove(operation.scopeKey, requestId);
        operation.show(NOTHING_PENDING);
      });
    },
  };
}

/**
 * Undefined only when the service itself knows no such packet. A gateway in front of it answers "not
 * found" as well, so the list of what was sent has to bear it out.
 */
async function findPacket(
  api: RedPacketApi,
  requestId: string,
): Promise<RedPacketDetail | undefined> {
  try {
    return await api.getRequest(requestId);
  } catch (failure) {
    if (!isUnknown(failure)) throw failure;
  }
  const { packets } = await api.listPackets('sent');
  return packets.find((packet) => !packet.scopeRestricted && packet.requestId === requestId);
}

/** The service has never seen the request. */
function isUnknown(failure: unknown): boolean {
  return failure instanceof RedPacketApiError && failure.status === 404;
}
