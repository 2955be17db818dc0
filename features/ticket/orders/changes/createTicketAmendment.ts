/*
 * Changes the price of one limit order through a request that carries its own key. A submission
 * writes the intent to the device, sends it, and clears it once an order comes back or the service
 * has refused. When the answer fails, the key is looked up instead of sent again, and restoring
 * takes the same path. The sequence of save, send and clear must hold, because the stored intent
 * is what leads back to a request whose outcome is open.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { isServiceRefusal } from '@/api/wallet-core/errors';
import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { isOrderNo } from '../../market/parseTicketOrder';
import { createIntentStore, createRequestId } from '../../shared/createIntentStore';
import { createTicketRunner, type TicketSteps } from '../../shared/createTicketRunner';
import type { TicketAmendmentIntent, TicketAmendmentState } from '../../shared/marketState';
import type { TicketOrder } from '../../shared/orderRecords';
import type { TicketMachine, TicketMachineContext } from '../../shared/useTicketMachine';

type Steps = TicketSteps<TicketAmendmentState>;

interface AmendmentPorts
  extends Pick<TicketMachineContext, 'owner' | 'scopeForCurrent' | 'onError'> {
  /** Sends the new price; the server takes it once for each key. */
  amend: (intent: TicketAmendmentIntent) => Promise<TicketOrder>;
  /** What became of the request with that key; null when there was none. */
  lookUp: (idempotencyKey: string) => Promise<TicketOrder | null>;
  isMarketOpen: () => boolean;
  onSettled: () => void;
  /** The service said no, and why. */
  onRefused: (message: string) => void;
}

export interface TicketAmendmentMachine extends TicketMachine<TicketAmendmentState> {
  submit: (order: TicketOrder, price: string) => Promise<void>;
  retry: () => Promise<void>;
}

/**
 * Digits with at most two decimals: "12" and "12.5" pass, while "12.", ".5" and "1.234" do not.
 */
const PRICE = /^\d+(?:\.\d{1,2})?$/;
const MAX_KEY_LENGTH = 96;
const KEY_BYTES = 12;

export const NO_AMENDMENT: TicketAmendmentState = { phase: 'loading', intent: null, order: null };

export const amendmentIntent = createIntentStore<TicketAmendmentIntent>({
  name: 'amendment',
  prefix: 'zant.ticket.amend.v1:',
  parse: (text) => parseAmendmentIntent(parseJson(text)),
  // Writing runs the same check as reading, so an intent with the price "1.234" throws here
  // instead of becoming stored text.
  toText: (intent) => JSON.stringify(parseAmendmentIntent(intent)),
});

/**
 * One queue for the whole module, keyed by owner, so machines made for the same owner share it.
 */
const inAmendmentTurn = createKeyedQueue();

/** Gives an order a new price. The request stays on the device until its outcome is known. */
export function createTicketAmendment(ports: AmendmentPorts): TicketAmendmentMachine {
  const { owner, scopeForCurrent, onError, isMarketOpen } = ports;
  const intents = amendmentIntent(owner);
  const { store, run, dispose } = createTicketRunner<TicketAmendmentState>({
    initial: NO_AMENDMENT,
    inTurn: inAmendmentTurn(owner),
    scopeForCurrent,
    onError,
    // Keeps the intent, since the server may have taken the price. The stage is not looked at, so
    // a storage failure shows as 'unknown' too.
    toFailed: ({ intent }) => ({ phase: 'unknown', intent, order: null }),
  });

  const settle = async ({ storage, publish }: Steps, order: TicketOrder) => {
    // Cleared first: if this throws, 'settled' is not published and the intent can still be looked
    // up.
    await storage(() => intents.clear());
    publish({ phase: 'settled', intent: null, order });
    ports.onSettled();
  };

  // Resolves to true when the key has led to an order, which is then settled. Without one the
  // intent stays stored, so that a retry can use the same key.
  const lookUp = async (steps: Steps, intent: TicketAmendmentIntent) => {
    steps.publish({ phase: 'recovering', intent, order: null });
    const order = await steps.request(() => ports.lookUp(intent.idempotencyKey));
    if (order) await settle(steps, order);
    else steps.publish({ phase: 'unknown', intent, order: null });
    return order !== null;
  };

  const send = async (steps: Steps, intent: TicketAmendmentIntent) => {
    steps.publish({ phase: 'submitting', intent, order: null });
    let order: TicketOrder;
    try {
      order = await steps.request(() => ports.amend(intent));
    } catch (error) {
      steps.report(error);
      // An earlier send with the same key may have succeeded, so even a refusal is followed by a
      // lookup. If that finds no order, a refusal ends the request; any other error leaves it
      // 'unknown' with the intent kept.
      const isSettled = await lookUp(steps, intent);
      if (isSettled || !isServiceRefusal(error)) return;
      // To keep it would bar every other new price.
      await steps.storage(() => intents.clear());
      steps.publish({ phase: 'ready', intent: null, order: null });
      return ports.onRefused(error.message);
    }
    await settle(steps, order);
  };

  const restore = () =>
    run(async (steps) => {
      const intent = await steps.storage(intents.read);
      if (intent) await lookUp(steps, intent);
      else steps.publish({ phase: 'ready', intent: null, order: null });
    });

  const submit = async ({ id, canCancel, type }: TicketOrder, price: string) => {
    if (!isMarketOpen() || !canCancel || type !== 'limit') return;
    await run(async (steps) => {
      const stored = await steps.storage(intents.read);
      // An open request goes before the new one: with 10.50 stored, submitting 11 finds out about
      // 10.50 and does not send 11.
      if (stored) return void (await lookUp(steps, stored));
      // The parser demands this very prefix, so a key can't stand beside the number of another
      // order.
      const idempotencyKey = createRequestId(`amend:${id}:`, KEY_BYTES);
      const intent = { orderNo: id, price, idempotencyKey };
      await steps.storage(() => intents.save(intent));
      await send(steps, intent);
    });
  };

  // Sends the stored intent under its old key, without a lookup before it. The price can't be
  // taken twice, as the server accepts each key once.
  const retry = async () => {
    if (!isMarketOpen()) return;
    await run(async (steps) => {
      const intent = await steps.storage(intents.read);
      if (intent) await send(steps, intent);
    });
  };
  return { store, restore, submit, retry, dispose };
}

function parseAmendmentIntent(value: unknown): TicketAmendmentIntent {
  if (isRecord(value)) {
    const { orderNo, price, idempotencyKey } = value;
    if (
      isOrderNo(orderNo) &&
      typeof price === 'string' &&
      PRICE.test(price) &&
      typeof idempotencyKey === 'string' &&
      idempotencyKey.length <= MAX_KEY_LENGTH &&
      idempotencyKey.startsWith(`amend:${orderNo}:`)
    ) {
      return { orderNo, price, idempotencyKey };
    }
  }
  throw new Error('Invalid Ticket amendment intent');
}
