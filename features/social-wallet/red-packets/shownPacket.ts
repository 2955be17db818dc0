/*
 * Loads the packet on show and claims or cancels it, writing each result into the shared view.
 * Most operations go through `core.run`, while `lookAtPacket` runs beside it and gives way to it.
 * Since answers can arrive late, they are checked against the view before they are shown. Claiming
 * and cancelling share `change`, which asks for the packet again when a request fails.
 */
import type { RedPacketDetail } from '@/im/model/money/redPacketRecords';
import type { RedPacketApi } from '@/im/requests/money/redPackets';
import type { RedPacketOperations } from './imRedPacketsController';
import {
  type EnterView,
  type RedPacketCore,
  type RedPacketOperation,
  scopeChanged,
} from './redPacketCore';

/**
 * 15 × 60,000 ms, so 900,000 ms or fifteen minutes.
 */
const PASSWORD_LOCK_MS = 15 * 60_000;

type PacketOperations = Pick<
  RedPacketOperations,
  'openPacket' | 'setPacketId' | 'refresh' | 'lookAtPacket' | 'claim' | 'cancel'
>;

/** The one packet that is looked at, and what its sender and its receivers do with it. */
export function createShownPacket(core: RedPacketCore, enter: EnterView): PacketOperations {
  const { view, show, surroundings } = core;
  // Does nothing at first, so that `lockPassword` can call it without asking whether a lock came
  // before.
  let forgetLastLock = () => {};

  const showDetail = (operation: RedPacketOperation, detail: RedPacketDetail) => {
    // Drops an answer for a packet that was left meanwhile: if '1' was asked for and '2' is on
    // show, nothing happens.
    if (view().packetId === detail.id) operation.show({ detail });
  };

  const load = async () => {
    const { packetId } = view();
    if (!packetId) return;
    await core.run(async (operation) => {
      showDetail(operation, await operation.openApi().getDetail(packetId));
    });
  };

  const enterPacket = (packetId: string) => {
    // `enter` has to come first, because `load` reads the packet's id from the view.
    enter({ packetId });
    return load();
  };

  /** The answer can get lost, or somebody was faster: then the packet itself tells what became of it. */
  async function change(
    operation: RedPacketOperation,
    send: (api: RedPacketApi) => Promise<RedPacketDetail>,
    isOver: (detail: RedPacketDetail) => boolean,
  ): Promise<void> {
    const api = operation.openApi();
    // Read before the request, so a later change of page doesn't make the check below ask for
    // another packet.
    const { packetId } = view();
    try {
      showDetail(operation, await send(api));
    } catch (failure) {
      // If this request fails too, `detail` is null and the first failure is thrown, not the
      // second.
      const detail = packetId ? await api.getDetail(packetId).catch(() => null) : null;
      if (detail) showDetail(operation, detail);
      // A lock says nothing of an answer that was lost, whatever the packet tells meanwhile.
      if (!detail || !isOver(detail) || isPasswordLock(failure)) throw failure;
    }
  }

  const lockPassword = () => {
    show({ passwordLocked: true });
    // Without this an older timer would lift the new lock too early: locked at minute 0 and again
    // at 10, it would end at 15 instead of 25.
    forgetLastLock();
    forgetLastLock = core.later(PASSWORD_LOCK_MS, () => show({ passwordLocked: false }));
  };

  return {
    refresh: load,
    lookAtPacket: async () => {
      const { detail: before } = view();
      if (!before) return;
      const operation = core.begin();
      const detail = await operation.openApi().getDetail(before.id);
      // What has been done to it meanwhile is newer.
      if (core.isRunning() || view().detail !== before) return;
      // An opening that seemed to have failed may have been done.
      const isSettled = !detail.canClaim && !view().passwordLocked;
      // The error goes only if the packet can't be claimed any more and no password lock holds;
      // otherwise the spread adds no key and the old error stays.
      operation.show({ detail, ...(isSettled && { error: null }) });
    },
    openPacket: (id) => {
      if (surroundings().hasRedPackets) void enterPacket(id);
    },
    setPacketId: (id) => {
      // Null closes the packet. An id that is already loaded is ignored, so it is neither entered
      // nor fetched again.
      if (id === null) show({ packetId: null, detail: null });
      else if (id !== view().detail?.id) void enterPacket(id);
    },

    // Scope and permission are checked before anything is sent. An empty password goes out as
    // undefined. If the answer is lost but the packet then reads `canClaim` false, the claim
    // counts as done.
    claim: (password) =>
      core.run(async (operation) => {
        const { detail } = view();
        if (!detail) return;
        if (!surroundings().mayRead || detail.scopeRestricted) throw scopeChanged();
        surroundings().requireAction('claim');
        try {
          await change(
            operation,
            (api) => api.claimPacket(detail.id, password || undefined),
            ({ canClaim }) => !canClaim,
          );
        } catch (failure) {
          // The lock is set only if the operation is still current, so a late refusal doesn't lock
          // a view that has moved on.
          if (isPasswordLock(failure) && operation.isCurrent()) lockPassword();
          throw failure;
        }
      }),

    cancel: () =>
      core.run(async (operation) => {
        const { detail } = view();
        if (!detail) return;
        await change(
          operation,
          (api) => api.cancelPacket(detail.id),
          ({ canCancel }) => !canCancel,
        );
      }),
  };
}

/**
 * Goes by the exact message, so a wrapped or reworded error would not count as a lock.
 */
function isPasswordLock(failure: unknown): boolean {
  return failure instanceof Error && failure.message === 'RED_PACKET_PASSWORD_LOCKED';
}
