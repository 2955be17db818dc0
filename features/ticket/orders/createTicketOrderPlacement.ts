import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { createRequestId } from '../shared/createIntentStore';
import { createTicketRunner, type TicketSteps } from '../shared/createTicketRunner';
import type { TicketOrderIntent, TicketOrderParameters } from '../shared/orderDraft';
import type { TicketOrder } from '../shared/orderRecords';
import type { TicketMachine, TicketMachineContext } from '../shared/useTicketMachine';
import { isPlaceable, parseTicketOrderIntent, ticketOrderIntent } from './orderIntent';
import {
  closeTicketOrderRequest,
  lookupTicketOrderRequest,
  placeTicketOrderRequest,
} from './orderRequests';

export interface TicketOrderPlacementState {
  phase:
    | 'loading'
    /** No request is open: a new order may be sent. */
    | 'ready'
    | 'saving'
    | 'submitting'
    | 'closing'
    | 'recovering'
    /** Nobody knows yet whether the request has made an order. */
    | 'unknown'
    | 'confirmed'
    | 'storageError';
  intent: TicketOrderIntent | null;
  order: TicketOrder | null;
}

export interface TicketOrderPlacementPorts extends TicketMachineContext {
  /** Whether market, balance and agreement let the order go out now. */
  canSubmit: (order: TicketOrderParameters) => boolean;
  onConfirmed: () => void;
}

export interface TicketOrderPlacement extends TicketMachine<TicketOrderPlacementState> {
  submit: (parameters: TicketOrderParameters) => Promise<void>;
  /** Sends a request again that has made no order. */
  retry: (requestId: string) => Promise<void>;
  /** Gives a request up. */
  close: (requestId: string) => Promise<void>;
  /** The user has been told of the confirmed order: the next one may come. */
  acknowledge: (requestId: string) => Promise<void>;
}

type Steps = TicketSteps<TicketOrderPlacementState>;
type Operation = (steps: Steps) => Promise<void>;

export const initialTicketOrderPlacement: TicketOrderPlacementState = {
  phase: 'loading',
  intent: null,
  order: null,
};

const inTurn = createKeyedQueue();

/**
 * Carries an order from the user's confirmation to a known outcome. What is asked for is kept on the
 * device before it is sent, and until the user knows what became of it; meanwhile no other order goes
 * out. So neither a lost answer nor the end of the app can make two orders of one.
 */
export function createTicketOrderPlacement(ports: TicketOrderPlacementPorts): TicketOrderPlacement {
  const { owner, baseUrl, accessToken, canSubmit, onConfirmed } = ports;
  const intents = ticketOrderIntent(owner);
  const runner = createTicketRunner<TicketOrderPlacementState>({
    initial: initialTicketOrderPlacement,
    inTurn: inTurn(owner),
    scopeForCurrent: ports.scopeForCurrent,
    onError: ports.onError,
    toFailed: (state, stage) => ({
      ...state,
      phase: stage === 'storage' ? 'storageError' : 'unknown',
    }),
  });
  let running = Promise.resolve();
  const run = (operation: Operation) => {
    if (!runner.isRunning()) running = runner.run(operation);
    return running;
  };

  const read = ({ storage }: Steps) => storage(() => intents.read());

  const confirm = ({ publish }: Steps, intent: TicketOrderIntent, order: TicketOrder) => {
    publish({ phase: 'confirmed', intent, order });
    onConfirmed();
  };

  /** Whether the request has made an order. */
  const lookUp = async (steps: Steps, intent: TicketOrderIntent): Promise<boolean> => {
    const { publish, request, requireCurrent } = steps;
    publish({ phase: 'recovering', intent, order: null });
    const order = await request(() =>
      lookupTicketOrderRequest({ baseUrl, accessToken, requireCurrent }, intent),
    );
    if (order) confirm(steps, intent, order);
    else publish({ phase: 'unknown', intent, order: null });
    return order !== null;
  };

  const send = async (steps: Steps, intent: TicketOrderIntent) => {
    const { publish, request, report, requireCurrent } = steps;
    const ask = intent.closing ? closeTicketOrderRequest : placeTicketOrderRequest;
    publish({ phase: intent.closing ? 'closing' : 'submitting', intent, order: null });
    let order: TicketOrder;
    try {
      order = await request(() => ask({ baseUrl, accessToken, requireCurrent }, intent));
    } catch (error) {
      report(error);
      // The server may have made the order all the same.
      await lookUp(steps, intent);
      return;
    }
    confirm(steps, intent, order);
  };

  const save = async ({ publish, storage }: Steps, intent: TicketOrderIntent) => {
    publish({ phase: 'saving', intent, order: null });
    await storage(() => intents.save(intent));
  };

  /** Settles the request that the user means, unless it turns out to have made its order. */
  const settle = (requestId: string, work: (steps: Steps, intent: TicketOrderIntent) => unknown) =>
    run(async (steps) => {
      const intent = await read(steps);
      if (intent?.requestId !== requestId || (await lookUp(steps, intent))) return;
      await work(steps, intent);
    });

  return {
    store: runner.store,
    dispose: runner.dispose,

    restore: () =>
      run(async (steps) => {
        steps.publish({ ...runner.store.getState(), phase: 'loading' });
        const intent = await read(steps);
        if (intent) await lookUp(steps, intent);
        else steps.publish({ phase: 'ready', intent: null, order: null });
      }),

    submit: (parameters) =>
      run(async (steps) => {
        const pending = await read(steps);
        if (pending) {
          await lookUp(steps, pending);
          return;
        }
        if (!canSubmit(parameters)) return;
        const intent = parseTicketOrderIntent({
          ...parameters,
          version: 1,
          requestId: createRequestId('to-'),
          closing: false,
        });
        if (!isPlaceable(intent)) return;
        await save(steps, intent);
        // The market may have moved meanwhile.
        if (canSubmit(intent)) await send(steps, intent);
        else await lookUp(steps, intent);
      }),

    retry: (requestId) =>
      settle(requestId, async (steps, intent) => {
        if (isPlaceable(intent) && canSubmit(intent)) await send(steps, intent);
      }),

    close: (requestId) =>
      settle(requestId, async (steps, intent) => {
        const closing = { ...intent, closing: true };
        await save(steps, closing);
        await send(steps, closing);
      }),

    acknowledge: async (requestId) => {
      // It comes while the operation that has confirmed the order still ends.
      await running;
      await run(async (steps) => {
        const { phase, intent } = runner.store.getState();
        if (phase !== 'confirmed' || intent?.requestId !== requestId) return;
        const stored = await read(steps);
        if (JSON.stringify(stored) !== JSON.stringify(intent)) return;
        await steps.storage(() => intents.clear(intent));
        steps.publish({ phase: 'ready', intent: null, order: null });
      });
    },
  };
}
