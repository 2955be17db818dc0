/*
 * Drives a batch of cancellations through preview, confirmation and execution page by page. The
 * stored intent holds the batch id, the cursor and whether the user has confirmed, which is enough
 * to go on after a restart. Operations run in the turn that single cancellations share, except for
 * pausing. Server answers go through one step that decides whether the batch is finished, and a
 * failed call is followed by a lookup of the same batch.
 */
import { createRequestId } from '../../shared/createIntentStore';
import { createTicketRunner, type TicketSteps } from '../../shared/createTicketRunner';
import type {
  TicketCancelBatchIntent,
  TicketCancelBatchPage,
  TicketCancelBatchState,
} from '../../shared/marketState';
import type { TicketMachine, TicketMachineContext } from '../../shared/useTicketMachine';
import {
  cancelBatchIntent,
  cancellationIntent,
  serializeTicketCancellation,
} from './cancelIntents';
import type { TicketCancelBatchClient } from './ticketCancelBatchClient';

type Steps = TicketSteps<TicketCancelBatchState>;

interface CancelBatchPorts
  extends Pick<TicketMachineContext, 'owner' | 'scopeForCurrent' | 'onError'> {
  client: TicketCancelBatchClient;
  /** The app is in front, and no single cancellation is under way. */
  canSubmit: () => boolean;
  /** Gives the server a rest between two pages. */
  wait: () => Promise<void>;
  /** Orders may have changed. */
  onChanged: () => void;
}

export interface TicketCancelBatchMachine extends TicketMachine<TicketCancelBatchState> {
  prepare: (side: TicketCancelBatchIntent['side']) => Promise<void>;
  confirm: (batchId: string) => Promise<void>;
  dismiss: () => Promise<void>;
  pause: () => void;
}

export const NO_BATCH: TicketCancelBatchState = { phase: 'loading', intent: null, page: null };

/**
 * Cancels many orders: the server makes a batch of them, the user confirms what he sees, and one page
 * after the other is carried out. How far that got stays on the device until the batch is done.
 */
export function createTicketCancelBatch(ports: CancelBatchPorts): TicketCancelBatchMachine {
  const { owner, scopeForCurrent, onError, client, canSubmit, onChanged } = ports;
  const intents = cancelBatchIntent(owner);
  // The record of the single cancellation. Both machines take their turns from the same queue, so
  // this can be read and a batch saved without a single cancellation starting in between.
  const singles = cancellationIntent(owner);
  let isPauseRequested = false;
  const { store, run, dispose } = createTicketRunner<TicketCancelBatchState>({
    initial: NO_BATCH,
    inTurn: serializeTicketCancellation(owner),
    scopeForCurrent,
    onError,
    // Keeps intent and page, so the user still sees how far the batch got.
    toFailed: (state, stage) => ({
      ...state,
      phase: stage === 'storage' ? 'storageError' : 'unknown',
    }),
  });

  const enter = ({ publish }: Steps, phase: TicketCancelBatchState['phase']) =>
    publish({ ...store.getState(), phase });

  const save = async ({ storage, publish }: Steps, intent: TicketCancelBatchIntent) => {
    await storage(() => intents.save(intent));
    publish({ ...store.getState(), intent });
    return intent;
  };

  /** True once nothing of the batch is left to do or to find out. */
  const accept = async (
    { publish, storage }: Steps,
    intent: TicketCancelBatchIntent,
    page: TicketCancelBatchPage,
  ) => {
    publish({ phase: intent.confirmed ? 'paused' : 'preview', intent, page });
    // Unavailable orders count as open: 18 canceled and 2 unavailable is not done, 18 canceled and
    // 2 filled is.
    if (page.summary.active + page.summary.unavailable > 0) return false;
    await storage(() => intents.clear());
    publish({ phase: 'settled', intent: null, page });
    // A batch can be done before it is confirmed, for instance when it is empty. It has then
    // cancelled nothing, so there is no change to tell.
    if (intent.confirmed) onChanged();
    return true;
  };

  const lookUp = async (steps: Steps, intent: TicketCancelBatchIntent) => {
    steps.publish({ ...store.getState(), phase: 'recovering', intent });
    return accept(steps, intent, await steps.request(() => client.fetch(intent)));
  };

  const restore = () =>
    run(async (steps) => {
      const intent = await steps.storage(intents.read);
      if (intent) await lookUp(steps, intent);
      else steps.publish({ phase: 'ready', intent: null, page: null });
    });

  const prepare = (side: TicketCancelBatchIntent['side']) =>
    run(async (steps) => {
      const { publish, storage, request, report } = steps;
      const stored = await storage(intents.read);
      if (stored) return void (await lookUp(steps, stored));
      if (await storage(singles.read)) {
        return publish({ phase: 'blocked', intent: null, page: null });
      }
      if (!canSubmit()) return;
      const intent = { batchId: createRequestId('cb-'), side, after: '', confirmed: false };
      publish({ phase: 'saving', intent, page: null });
      await save(steps, intent);
      // Conditions may have changed during the save. The server has not been asked yet, but the
      // intent stays stored, so a later restore looks it up.
      if (!canSubmit()) return enter(steps, 'unknown');

      enter(steps, 'preparing');
      let page: TicketCancelBatchPage;
      try {
        page = await request(() => client.prepare(intent));
      } catch (error) {
        report(error);
        // The batch may exist although its answer was lost. Its id was chosen here, so it can be
        // fetched all the same.
        return void (await lookUp(steps, intent));
      }
      await accept(steps, intent, page);
    });

  /** Goes on behind the intent's cursor until the batch is done or something stops it. */
  const execute = async (steps: Steps, confirmed: TicketCancelBatchIntent) => {
    let intent = confirmed;
    // Tested before each page: a pause lets the page under way finish and holds back the next.
    while (!isPauseRequested && canSubmit()) {
      enter(steps, 'executing');
      let page: TicketCancelBatchPage;
      try {
        page = await steps.request(() => client.execute(intent));
      } catch (error) {
        steps.report(error);
        onChanged();
        return void (await lookUp(steps, intent));
      }
      onChanged();
      if (await accept(steps, intent, page)) return;
      // The cursor moves only once the page is answered, so a stop before this save repeats that
      // page. Behind the last page it becomes '' again, and a later confirmation starts from the
      // first.
      intent = await save(steps, { ...intent, after: page.nextCursor ?? '' });
      if (page.nextCursor === null) break;
      // The accepted page has just set the phase to 'paused'; without this line the wait would
      // look like a stop.
      enter(steps, 'executing');
      await ports.wait();
    }
    enter(steps, 'paused');
  };

  const confirm = (batchId: string) =>
    run(async (steps) => {
      const stored = await steps.storage(intents.read);
      if (stored?.batchId !== batchId) return;
      // The batch may have changed since the preview, so its state is fetched before anything is
      // cancelled.
      const isDone = await lookUp(steps, stored);
      if (isDone || !canSubmit()) return;
      isPauseRequested = false;
      // Confirmed is stored before the first page goes out, so that a restart knows orders may
      // have been cancelled.
      await execute(steps, await save(steps, { ...stored, confirmed: true }));
    });

  /** A batch under way stays, unless nothing of it could be cancelled any more. */
  const dismiss = () =>
    run(async ({ storage, publish }) => {
      const intent = await storage(intents.read);
      // Without a page the count is undefined, not 0, so a confirmed batch stays. With 0 active
      // and 3 unavailable it may go.
      if (intent?.confirmed && store.getState().page?.summary.active !== 0) return;
      await storage(() => intents.clear());
      publish({ phase: 'ready', intent: null, page: null });
    });

  // Sets a flag outside the queue, since a queued operation would wait for the very execution it
  // should stop.
  const pause = () => {
    isPauseRequested = true;
  };
  return { store, restore, prepare, confirm, dismiss, pause, dispose };
}
