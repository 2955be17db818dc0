import type { Hex } from 'viem';
import { isServiceRefusal } from '@/api/wallet-core/errors';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import { serializeBoxOperation } from '../shared/boxValues';
import { createRequestId } from '../shared/createIntentStore';
import { createTicketRunner, type TicketSteps } from '../shared/createTicketRunner';
import type { TicketMachine, TicketMachineContext } from '../shared/useTicketMachine';
import { boxCheckoutIntent } from './boxCheckoutIntent';
import type { BoxCheckoutConfirmation, BoxCheckoutPorts } from './boxCheckoutPorts';
import {
  type BoxCheckoutState,
  initialBoxCheckout,
  isPaymentReplaced,
  restingPhase,
} from './boxCheckoutState';
import { boxPaymentIntent } from './boxPaymentIntent';
import {
  awaitsPayment,
  type BoxPurchase,
  isTerminalPurchase,
  isUnsignedPurchase,
} from './boxPurchase';
import { type BoxCheckoutIntent, type BoxSaleTierName, parseBoxCheckoutIntent } from './boxSale';

export interface BoxCheckoutContext
  extends Pick<TicketMachineContext, 'owner' | 'scopeForCurrent' | 'onError'> {
  /** Opened anew for each operation, with its check. */
  openPorts: (requireCurrent: () => void) => BoxCheckoutPorts;
}

export interface BoxCheckout extends TicketMachine<BoxCheckoutState> {
  create: (saleTier: BoxSaleTierName, quantity: number) => Promise<void>;
  /** Finds out what the payment costs, and asks the service to take it. */
  prepare: () => Promise<void>;
  /** Signs and sends what the buyer has confirmed. */
  pay: (authentication: PaymentAuthentication) => Promise<void>;
  /** Sends the payment that is signed already, or forgets it where no node would take it any more. */
  resume: () => Promise<void>;
  /** Gives an unsigned purchase up, or lets go of one that is over. */
  cancelUnsigned: () => Promise<void>;
}

interface Steps extends TicketSteps<BoxCheckoutState> {
  ports: BoxCheckoutPorts;
  /** Changes the state and gives it. */
  show: (change: Partial<BoxCheckoutState>) => BoxCheckoutState;
}

/**
 * Carries a purchase from the buyer's choice to the payment on chain. What is asked for is kept on
 * the device before the order is made, and the signed payment before the service hears of it; the
 * service knows its hash before it is sent. So whatever is interrupted goes on where it stood, and
 * nothing is paid twice.
 */
export function createBoxCheckout(context: BoxCheckoutContext): BoxCheckout {
  const { owner, scopeForCurrent, onError, openPorts } = context;
  const intents = boxCheckoutIntent(owner);
  const { store, dispose, ...runner } = createTicketRunner<BoxCheckoutState>({
    initial: initialBoxCheckout,
    inTurn: serializeBoxOperation(`purchase:${owner}`),
    scopeForCurrent,
    onError,
    toFailed: (state, _stage, error) => ({
      ...state,
      phase: 'unknown',
      quote: null,
      error: nameFailure(error),
    }),
  });
  /** Serves once, and only for the very next operation. */
  let confirmation: BoxCheckoutConfirmation | null = null;
  /** The request whose signed payment the service has refused to take. */
  let refusedRequest: string | null = null;

  const run = (operation: (steps: Steps, confirmed: typeof confirmation) => Promise<void>) =>
    runner.run(async (steps) => {
      const confirmed = confirmation;
      confirmation = null;
      const show = (change: Partial<BoxCheckoutState>) => {
        steps.publish({ ...store.getState(), ...change });
        return store.getState();
      };
      show({ phase: 'working', quote: null, error: null });
      await operation({ ...steps, show, ports: openPorts(steps.requireCurrent) }, confirmed);
      if (!confirmation) show({ phase: restingPhase(store.getState()) });
    });

  /** Reads all there is to know of the purchase: nothing of it is taken from an earlier step. */
  const load = async ({ ports, show, storage, request }: Steps): Promise<BoxCheckoutState> => {
    const intent = await storage(() => intents.read());
    const known = show({ ...initialBoxCheckout, phase: 'working', intent });
    if (!intent) return known;
    const order = await request(() => ports.lookup(intent));
    const signed = order && (await request(() => ports.readSigned(order)));
    const signedHash = signed?.txHash ?? null;
    const isUnsigned = order !== null && isUnsignedPurchase(order);
    const bindRefused = isUnsigned && refusedRequest === intent.requestId;
    const found = show({ order, signedHash, bindRefused });
    // Once the order is over, it is no matter which of them was mined.
    if (order && !isTerminalPurchase(order) && isPaymentReplaced(found)) {
      throw new Error('BOX_CHECKOUT_HASH_CONFLICT');
    }
    return found;
  };

  /** Has the service take the signed payment. Gives the order as it stands then. */
  const bind = async (
    steps: Steps,
    { requestId }: BoxCheckoutIntent,
    order: BoxPurchase,
    txHash: Hex,
  ) => {
    // An earlier refusal says nothing about this attempt, whose answer may get lost.
    refusedRequest = null;
    try {
      await steps.request(() => steps.ports.bind(order, txHash));
    } catch (error) {
      if (isServiceRefusal(error)) refusedRequest = requestId;
      steps.report(error);
    }
    return (await load(steps)).order;
  };

  /** Sends the signed payment, once it is certain that the service knows it. */
  const send = async (steps: Steps) => {
    const { ports, request, report } = steps;
    const { intent, order, signedHash } = await load(steps);
    if (!intent || !order || !signedHash) throw new Error('BOX_CHECKOUT_NO_LOCAL_SIGNATURE');
    if (!awaitsPayment(order)) return;
    const bound = order.txHash ? order : await bind(steps, intent, order, signedHash);
    if (bound?.txHash !== signedHash) throw new Error('BOX_CHECKOUT_HASH_CONFLICT');
    if (!awaitsPayment(bound)) return;
    await request(() => ports.broadcast(bound)).catch(report);
    await load(steps);
  };

  /** Makes sure that no payment can follow, and that the service keeps nothing for the order. */
  const release = async (steps: Steps, intent: BoxCheckoutIntent, known: BoxCheckoutState) => {
    const { ports, request } = steps;
    const { order, bindRefused } = known;
    const requireUnsigned = async (isUnsigned: boolean) => {
      // Without the service's word the signed payment is never sent: after a refusal it may stay.
      const isSigned = !bindRefused && (await request(() => ports.hasSignature(intent)));
      if (isSigned || !isUnsigned) throw new Error('BOX_CHECKOUT_NOT_UNSIGNED');
    };
    await requireUnsigned(!order || isUnsignedPurchase(order));
    if (order?.reservationExpiresAt) await request(() => ports.release(order));
    const left = await request(() => ports.lookup(intent));
    await requireUnsigned(!left || (isUnsignedPurchase(left) && !left.reservationExpiresAt));
  };

  return {
    store,
    dispose,

    restore: () => run(async (steps) => void (await load(steps))),

    create: (saleTier, quantity) =>
      run(async (steps) => {
        const { ports, show, storage, request, report } = steps;
        const known = await load(steps);
        const isOther = known.intent?.saleTier !== saleTier || known.intent.quantity !== quantity;
        if (known.intent && isOther) throw new Error('BOX_CHECKOUT_CHOICE_LOCKED');
        if (known.order) return;
        const requestId = known.intent?.requestId ?? createRequestId('bp-');
        const intent = parseBoxCheckoutIntent({ requestId, saleTier, quantity });
        if (!known.intent) await storage(() => intents.save(intent));
        show({ intent });
        // Whatever the answer: the service may have made the order all the same.
        await request(() => ports.create(intent)).catch(report);
        await load(steps);
      }),

    prepare: () =>
      run(async (steps) => {
        const { ports, show, request } = steps;
        const { order, signedHash } = await load(steps);
        if (!order || !isUnsignedPurchase(order) || signedHash) {
          throw new Error('BOX_CHECKOUT_NOT_PAYABLE');
        }
        // The permit's time runs from the preflight on, so that comes last.
        const quote = await request(() => ports.quote(order));
        const permit = await request(() => ports.preflight(order));
        confirmation = { order, quote, permit };
        show({ phase: 'confirm', quote });
      }),

    pay: (authentication) =>
      run(async (steps, confirmed) => {
        const { ports, storage, request } = steps;
        const intent = await storage(() => intents.read());
        if (!confirmed || !intent || intent.requestId !== confirmed.order.requestId) {
          throw confirmAgain();
        }
        const order = await request(() => ports.lookup(intent));
        if (!order || !isAsConfirmed(order, confirmed)) throw confirmAgain();
        if (await request(() => ports.hasSignature(intent))) throw confirmAgain();
        await request(() => ports.sign({ ...confirmed, order }, authentication));
        await send(steps);
      }),

    resume: () =>
      run(async (steps) => {
        const { ports, request } = steps;
        const { order, signedHash } = await load(steps);
        const mayBeOvertaken = order !== null && isUnsignedPurchase(order) && signedHash !== null;
        if (mayBeOvertaken && (await request(() => ports.dropOvertaken(order)))) {
          await load(steps);
          throw confirmAgain();
        }
        await send(steps);
      }),

    cancelUnsigned: () =>
      run(async (steps) => {
        const known = await load(steps);
        const { intent, order } = known;
        if (!intent) return;
        if (!order || !isTerminalPurchase(order)) await release(steps, intent, known);
        await steps.storage(() => intents.clear(intent));
        await load(steps);
      }),
  };
}

function nameFailure(error: unknown): string {
  if (isServiceRefusal(error)) return 'BOX_CHECKOUT_REFUSED';
  return error instanceof Error ? error.message : 'BOX_CHECKOUT_UNKNOWN';
}

function isAsConfirmed(order: BoxPurchase, { permit }: BoxCheckoutConfirmation): boolean {
  const payer = order.paymentSnapshot?.payerAddress ?? '';
  return (
    isUnsignedPurchase(order) &&
    order.reservationExpiresAt === permit.reservationExpiresAt &&
    boxPaymentIntent(order, payer).fingerprint === permit.fingerprint
  );
}

function confirmAgain(): Error {
  return new Error('BOX_CHECKOUT_CONFIRM_AGAIN');
}
