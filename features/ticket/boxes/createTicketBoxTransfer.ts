import type { Address } from 'viem';
import { isServiceRefusal } from '@/api/wallet-core/errors';
import { createRequestId } from '../shared/createIntentStore';
import { createTicketRunner, type TicketSteps } from '../shared/createTicketRunner';
import type { TicketMachine, TicketMachineContext } from '../shared/useTicketMachine';
import { boxIntents } from './boxIntents';
import {
  lookupTicketBoxTransfer,
  previewTicketBoxTransfer,
  transferTicketBox,
} from './boxTransferClient';
import type {
  BoxTransferIntent,
  BoxTransferPreview,
  BoxTransferReceipt,
} from './boxTransferRecords';

export interface TicketBoxTransferState {
  phase:
    | 'loading'
    /** Nothing is under way: the owner may name a recipient. */
    | 'editing'
    | 'recovering'
    | 'checking'
    /** The service has said whether the box can go there. */
    | 'preview'
    | 'submitting'
    | 'completed'
    /** Nobody knows whether the box got there, or a request has failed. */
    | 'unknown'
    /** The box was to be opened, and nobody knows yet whether it is. */
    | 'openingPending'
    | 'storageError';
  /** Until its outcome is known, the box can go to nobody else. */
  intent: BoxTransferIntent | null;
  preview: BoxTransferPreview | null;
  receipt: BoxTransferReceipt | null;
  /** Why a transfer that was under way has come to nothing. */
  ended: 'refused' | 'opened' | null;
}

export interface TicketBoxTransfer extends TicketMachine<TicketBoxTransferState> {
  /** Asks whether the box can go to an address, or to the recipient of the transfer under way. */
  prepare: (recipient: Address) => Promise<void>;
  /** Gives the box away, exactly as the owner has confirmed. */
  submit: (confirmed: BoxTransferPreview) => Promise<void>;
}

type Steps = TicketSteps<TicketBoxTransferState>;

export const initialTicketBoxTransfer: TicketBoxTransferState = {
  phase: 'loading',
  intent: null,
  preview: null,
  receipt: null,
  ended: null,
};

/**
 * Gives a box away once. What was asked for is kept on the device before it is sent and until the
 * service knows of the transfer; whoever tries again sends the very same.
 */
export function createTicketBoxTransfer(
  context: TicketMachineContext,
  boxNo: string,
): TicketBoxTransfer {
  const { owner, baseUrl, accessToken, scopeForCurrent, onError } = context;
  const { opening, transfer, inTurn } = boxIntents(owner, boxNo);
  const { store, run, dispose } = createTicketRunner<TicketBoxTransferState>({
    initial: initialTicketBoxTransfer,
    inTurn,
    scopeForCurrent,
    onError,
    toFailed: ({ intent }, stage) => ({
      ...initialTicketBoxTransfer,
      phase: stage === 'storage' ? 'storageError' : 'unknown',
      intent,
    }),
  });
  /** The request that the service has refused outright, so that no transfer can follow from it. */
  let refusedRequest: string | null = null;

  const show = ({ publish }: Steps, state: Partial<TicketBoxTransferState>) =>
    publish({ ...initialTicketBoxTransfer, ...state });

  /** Lets go of a transfer that can't take place any more: else the box could never be used. */
  const end = async (steps: Steps, intent: BoxTransferIntent, ended: 'refused' | 'opened') => {
    await steps.storage(() => transfer.clear(intent));
    show(steps, { phase: 'editing', ended });
  };

  /** Whether the transfer is over, one way or the other. */
  const isOver = async (steps: Steps, intent: BoxTransferIntent): Promise<boolean> => {
    const { storage, request, requireCurrent } = steps;
    show(steps, { phase: 'recovering', intent });
    const access = { baseUrl, accessToken, requireCurrent };
    const receipt = await request(() => lookupTicketBoxTransfer(access, intent));
    if (receipt) {
      await storage(() => transfer.clear(intent));
      show(steps, { phase: 'completed', receipt });
    } else if (intent.requestId === refusedRequest) await end(steps, intent, 'refused');
    else {
      show(steps, { phase: 'unknown', intent });
      return false;
    }
    return true;
  };

  /** Null unless the box can go there now. */
  const check = async (steps: Steps, intent: BoxTransferIntent | null, recipient: Address) => {
    const { storage, request, requireCurrent } = steps;
    if (await storage(() => opening.read())) {
      show(steps, { phase: 'openingPending', intent });
      return null;
    }
    show(steps, { phase: 'checking', intent });
    const access = { baseUrl, accessToken, requireCurrent };
    const preview = await request(() => previewTicketBoxTransfer(access, boxNo, recipient));
    if (intent && preview.obstacle === 'opened') {
      await end(steps, intent, 'opened');
      return null;
    }
    show(steps, { phase: 'preview', intent, preview });
    return preview.obstacle ? null : preview;
  };

  const send = async (steps: Steps, intent: BoxTransferIntent, isFirst: boolean) => {
    const { request, report, requireCurrent } = steps;
    show(steps, { phase: 'submitting', intent });
    try {
      const access = { baseUrl, accessToken, requireCurrent };
      await request(() => transferTicketBox(access, intent));
    } catch (error) {
      // Of a repeated request, an earlier one may have got through.
      if (isFirst && isServiceRefusal(error)) refusedRequest = intent.requestId;
      report(error);
    }
    await isOver(steps, intent);
  };

  return {
    store,
    dispose,

    restore: () =>
      run(async (steps) => {
        const intent = await steps.storage(() => transfer.read());
        if (intent) await isOver(steps, intent);
        else show(steps, { phase: 'editing' });
      }),

    prepare: (recipient) =>
      run(async (steps) => {
        const intent = await steps.storage(() => transfer.read());
        if (intent && (await isOver(steps, intent))) return;
        await check(steps, intent, intent?.recipientAddress ?? recipient);
      }),

    submit: ({ recipientAddress, ticketCount }) =>
      run(async (steps) => {
        const { storage } = steps;
        const stored = await storage(() => transfer.read());
        if (stored && (await isOver(steps, stored))) return;
        if (stored && stored.recipientAddress !== recipientAddress) return;
        const preview = await check(steps, stored, recipientAddress);
        if (preview?.ticketCount !== ticketCount) return;
        const requestId = stored?.requestId ?? createRequestId('bt-');
        const intent = { boxNo, requestId, recipientAddress, ticketCount };
        await storage(() => transfer.save(intent));
        await send(steps, intent, stored === null);
      }),
  };
}
