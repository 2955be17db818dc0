import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { createRequestId } from '../shared/createIntentStore';
import { createTicketRunner, type TicketSteps } from '../shared/createTicketRunner';
import type { TicketMachine, TicketMachineContext } from '../shared/useTicketMachine';
import { boxIntents } from './boxIntents';
import type { TicketBoxLookup } from './boxRecords';
import { fetchTicketBox, openTicketBox } from './ticketBoxClient';

export interface TicketBoxOpeningState {
  phase:
    | 'loading'
    | 'recovering'
    /** The box was given away, and nobody knows yet whether it got there. */
    | 'transferPending'
    /** The box is sealed, and nothing is under way. */
    | 'ready'
    | 'submitting'
    | 'opened'
    /** The box was to be opened and is still sealed, or it couldn't be read. */
    | 'unknown'
    /** The service knows no such box of this owner. */
    | 'missing'
    | 'storageError';
  /** Of the request that shall open the box. */
  pendingId: string | null;
  result: TicketBoxLookup | null;
}

export interface TicketBoxOpening extends TicketMachine<TicketBoxOpeningState> {
  submit: () => Promise<void>;
}

type Steps = TicketSteps<TicketBoxOpeningState>;

export const initialTicketBoxOpening: TicketBoxOpeningState = {
  phase: 'loading',
  pendingId: null,
  result: null,
};

/**
 * Opens a box once. The request's id is kept on the device before it is sent and until the box is seen
 * opened; whoever tries again sends the same one.
 */
export function createTicketBoxOpening(
  context: TicketMachineContext,
  boxNo: string,
): TicketBoxOpening {
  const { owner, baseUrl, accessToken, scopeForCurrent, onError } = context;
  const { opening, transfer, inTurn } = boxIntents(owner, boxNo);
  const { store, run, dispose } = createTicketRunner<TicketBoxOpeningState>({
    initial: initialTicketBoxOpening,
    inTurn,
    scopeForCurrent,
    onError,
    toFailed: (state, stage, error) => ({
      ...state,
      phase: stage === 'storage' ? 'storageError' : isMissing(error) ? 'missing' : 'unknown',
      result: null,
    }),
  });

  const lookUp = async (steps: Steps, pendingId: string | null): Promise<TicketBoxLookup> => {
    const { publish, storage, request, requireCurrent } = steps;
    publish({ phase: 'recovering', pendingId, result: null });
    const access = { baseUrl, accessToken, requireCurrent };
    const result = await request(() => fetchTicketBox(access, boxNo));
    if (result.box.status === 'opened') {
      if (pendingId) await storage(() => opening.clear());
      publish({ phase: 'opened', pendingId: null, result });
    } else publish({ phase: pendingId ? 'unknown' : 'ready', pendingId, result });
    return result;
  };

  /** Null when the box must be left alone. */
  const recover = async (steps: Steps) => {
    const { publish, storage } = steps;
    const pendingId = await storage(() => opening.read());
    publish({ phase: 'recovering', pendingId, result: null });
    if (await storage(() => transfer.read())) {
      publish({ phase: 'transferPending', pendingId, result: null });
      return null;
    }
    return { pendingId, result: await lookUp(steps, pendingId) };
  };

  return {
    store,
    dispose,

    restore: () => run(async (steps) => void (await recover(steps))),

    submit: () =>
      run(async (steps) => {
        const { publish, storage, request, report, requireCurrent } = steps;
        const known = await recover(steps);
        if (!known?.result.canOpen) return;
        const { result } = known;
        const pendingId = known.pendingId ?? createRequestId('bo-');
        await storage(() => opening.save(pendingId));
        publish({ phase: 'submitting', pendingId, result });
        const access = { baseUrl, accessToken, requireCurrent };
        // Whatever the answer: only the box itself tells whether it is open.
        await request(() => openTicketBox(access, boxNo, pendingId)).catch(report);
        await lookUp(steps, pendingId);
      }),
  };
}

function isMissing(error: unknown): boolean {
  return error instanceof WalletCoreApiError && error.code === WalletCoreErrorCode.DataUndefined;
}
