/*
 * Cancels one order and follows it until its status is no longer live. The order's number is
 * stored before the request goes out and cleared only when an answer shows a final status. Answers
 * to a cancellation and to a lookup end in the same step, which either settles the order or leaves
 * it 'unknown'. The queue is shared with batch cancellation, and a stored batch keeps a single one
 * from starting.
 */
import { isLiveStatus } from '../../market/parseTicketOrder';
import { createTicketRunner, type TicketSteps } from '../../shared/createTicketRunner';
import type { TicketCancellationState } from '../../shared/marketState';
import type { TicketOrder } from '../../shared/orderRecords';
import type { TicketMachine, TicketMachineContext } from '../../shared/useTicketMachine';
import {
  cancelBatchIntent,
  cancellationIntent,
  serializeTicketCancellation,
} from './cancelIntents';

type Steps = TicketSteps<TicketCancellationState>;

interface CancellationPorts
  extends Pick<TicketMachineContext, 'owner' | 'scopeForCurrent' | 'onError'> {
  fetch: (orderNo: string) => Promise<TicketOrder>;
  cancel: (orderNo: string) => Promise<TicketOrder>;
  /** The app is in front. */
  canSubmit: () => boolean;
  onSettled: (order: TicketOrder) => void;
}

export interface TicketCancellationMachine extends TicketMachine<TicketCancellationState> {
  submit: (order: TicketOrder) => Promise<void>;
}

export const NO_CANCELLATION: TicketCancellationState = {
  phase: 'loading',
  pendingId: null,
  order: null,
};

/**
 * Cancels one order. Which one stays on the device until the market shows that order in a final
 * state, so neither a lost answer nor a restart leaves its outcome open.
 */
export function createTicketCancellation(ports: CancellationPorts): TicketCancellationMachine {
  const { owner, scopeForCurrent, onError, canSubmit } = ports;
  const intents = cancellationIntent(owner);
  const batches = cancelBatchIntent(owner);
  const { store, run, dispose } = createTicketRunner<TicketCancellationState>({
    initial: NO_CANCELLATION,
    inTurn: serializeTicketCancellation(owner),
    scopeForCurrent,
    onError,
    toFailed: (state, stage) => ({
      ...state,
      phase: stage === 'storage' ? 'storageError' : 'unknown',
    }),
  });

  const accept = async ({ publish, storage }: Steps, order: TicketOrder) => {
    // An answer to the cancel request is no proof that the order is gone. While it is live, its
    // number stays stored and can be looked up again.
    if (isLiveStatus(order.status)) {
      return publish({ phase: 'unknown', pendingId: order.id, order });
    }
    await storage(() => intents.clear());
    publish({ phase: 'settled', pendingId: null, order });
    ports.onSettled(order);
  };

  const lookUp = async (steps: Steps, orderNo: string) => {
    steps.publish({ phase: 'recovering', pendingId: orderNo, order: null });
    await accept(steps, await steps.request(() => ports.fetch(orderNo)));
  };

  const restore = () =>
    run(async (steps) => {
      const state = store.getState();
      // Shows a busy phase at once. The id in memory only picks which one; the stored id decides
      // what follows.
      steps.publish({ ...state, phase: state.pendingId ? 'recovering' : 'loading' });
      const orderNo = await steps.storage(intents.read);
      if (orderNo) await lookUp(steps, orderNo);
      else steps.publish({ phase: 'ready', pendingId: null, order: null });
    });

  const submit = async (order: TicketOrder) => {
    if (!order.canCancel || !canSubmit()) return;
    await run(async (steps) => {
      const { publish, storage, request, report } = steps;
      // Any stored batch bars the single cancellation, even one that is only previewed.
      if (await storage(batches.read)) {
        return publish({ ...store.getState(), phase: 'batchPending' });
      }
      const stored = await storage(intents.read);
      // There is room for one number: with A stored, submitting B looks up A and leaves B alone,
      // as saving B would lose track of A.
      if (stored && stored !== order.id) return lookUp(steps, stored);
      if (stored) {
        const latest = await request(() => ports.fetch(stored));
        // The earlier try may have got through, so the request is repeated only while the order
        // can still be cancelled.
        if (!latest.canCancel) return accept(steps, latest);
      }
      publish({ phase: 'saving', pendingId: order.id, order });
      await storage(() => intents.save(order.id));
      // The app may have left the front during the save; then the order is only looked up, not
      // cancelled.
      if (!canSubmit()) return lookUp(steps, order.id);

      publish({ phase: 'submitting', pendingId: order.id, order });
      let answer: TicketOrder;
      try {
        answer = await request(() => ports.cancel(order.id));
      } catch (error) {
        report(error);
        // The server may have cancelled the order although the call failed.
        return lookUp(steps, order.id);
      }
      await accept(steps, answer);
    });
  };
  return { store, restore, submit, dispose };
}
