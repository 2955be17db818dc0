import type { RedPacketDetail } from '@/im/model/money/redPacketRecords';
import { RedPacketApiError } from '@/im/requests/money/moneyRequest';
import { clock } from '@/platform/clock/clock';
import type { RedPacketOperations } from './imRedPacketsController';
import type { EnterView, RedPacketCore, RedPacketOperation } from './redPacketCore';

export interface PendingPacket extends Pick<RedPacketOperations, 'recover' | 'discard'> {
  /** Looks for what an earlier visit has left open. */
  load: () => Promise<void>;
  /** The pending request ended without telling what became of it. */
  noteFailure: () => void;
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
  let failed = { requestId: '', at: 0 };

  const pendingId = () => view().pending?.input.requestId ?? '';
  const noteFailure = () => {
    failed = { requestId: pendingId(), at: clock.monotonicNow() };
  };

  const settle: PendingPacket['settle'] = async (operation, packet, requestId) => {
    await drafts.remove(operation.scopeKey, requestId);
    if (operation.isCurrent()) enter({ ...NOTHING_PENDING, packetId: packet.id, detail: packet });
  };

  const offerDiscard = () => {
    if (failed.requestId !== pendingId() || !view().canRetry) return;
    const left = failed.at + LATEST_ARRIVAL_MS - clock.monotonicNow();
    if (left > 0) core.later(left, offerDiscard);
    else core.show({ canDiscard: true });
  };

  return {
    noteFailure,
    settle,

    load: async () => {
      const operation = core.begin();
      operation.show({ draftReady: false });
      try {
        const pending = await drafts.load(operation.scopeKey);
        operation.show({ pending, draftReady: true });
        // Nobody knows when a request of an earlier visit left.
        if (operation.isCurrent() && pendingId() !== failed.requestId) noteFailure();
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
        try {
          // It may have arrived since the last look.
          await settle(operation, await operation.openApi().getRequest(requestId), requestId);
        } catch (failure) {
          if (!isUnknown(failure)) throw failure;
          await drafts.remove(operation.scopeKey, requestId);
          operation.show(NOTHING_PENDING);
        }
      });
    },
  };
}

/** The service has never seen the request. */
function isUnknown(failure: unknown): boolean {
  return failure instanceof RedPacketApiError && failure.status === 404;
}
