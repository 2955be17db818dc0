import type { RedPacketDraft, RedPacketDraftInput } from '@/im/model/money/redPacketRecords';
import { restoreDraftInput, toRedPacketDraft } from '@/im/model/money/redPacketRules';
import { RedPacketApiError } from '@/im/requests/money/moneyRequest';
import type { RedPacketOperations } from './imRedPacketsController';
import type { PendingPacket } from './pendingPacket';
import type { RedPacketCore, RedPacketOperation } from './redPacketCore';
import { reviewPacket } from './reviewPacket';

/** Makes packets: the user checks one, signs for it, and it is sent once. */
export function createPacketSending(
  core: RedPacketCore,
  pendingPacket: PendingPacket,
  reloadWallet: () => Promise<void>,
): Pick<RedPacketOperations, 'setReview' | 'prepare' | 'submit' | 'retry'> {
  const { view, show, surroundings, ports } = core;
  const { drafts } = ports;

  /** Written down right before it leaves: whoever closes the PIN's sheet can still correct the amount. */
  async function keep(operation: RedPacketOperation, input: RedPacketDraftInput): Promise<void> {
    const pending = await drafts.save(operation.scopeKey, toRedPacketDraft(input));
    if (operation.isCurrent()) show({ pending });
    else await drafts.remove(operation.scopeKey, input.requestId);
  }

  async function send(input: RedPacketDraftInput): Promise<void> {
    if (!surroundings().address || !view().config?.enabled) return;
    await core.run(async (operation) => {
      const requireMaySend = () => {
        operation.requireSendAccess();
        surroundings().requireAction('send');
      };
      requireMaySend();
      const api = operation.openApi();
      const proof = await ports.authorize(input);
      requireMaySend();
      // An earlier request may have been found while the owner was asked: then this one is refused.
      if (view().pending?.input.requestId !== input.requestId) await keep(operation, input);
      operation.requireSendAccess();
      show({ canRetry: false, canDiscard: false });
      pendingPacket.noteRequest(input.requestId);
      try {
        await pendingPacket.settle(operation, await api.createPacket(proof), input.requestId);
      } catch (failure) {
        pendingPacket.noteRequest(input.requestId);
        operation.show({ review: null });
        // Too little of it may be the reason, and a lost answer may hide that it is spent.
        void reloadWallet();
        if (failure instanceof RedPacketApiError && failure.status < 500) throw failure;
        // Nobody knows that it has failed, and the pending packet says so.
        ports.onError(failure, 'redPacket');
      }
    });
  }

  return {
    setReview: (review) => show({ review }),

    prepare: (form) => {
      try {
        core.begin().requireSendAccess();
        surroundings().requireAction('send');
        show(reviewPacket(view(), surroundings(), form, ports.newRequestId()));
      } catch {
        show({ error: 'accountSecurity.permissionUnknown' });
      }
    },

    submit: async () => {
      const { review, pending } = view();
      if (review && !pending) await send(review);
    },

    retry: async (password) => {
      const { pending, canRetry } = view();
      const input = pending && canRetry ? restore(pending, password) : undefined;
      if (input) await send(input);
      else if (input === null) show({ error: 'social.redPacketInvalid' });
    },
  };
}

/** Null without the password that it needs. */
function restore(draft: RedPacketDraft, password?: string): RedPacketDraftInput | null {
  try {
    return restoreDraftInput(draft, password);
  } catch {
    return null;
  }
}
