import { isServiceRefusal } from '@/api/wallet-core/errors';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { carryOutPayment, watchPayer } from '@/wallet/order-payments/carryOutPayment';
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
  isReadFailed,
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
import { type SignedBoxPayment, sendBoxPayment } from './sendBoxPayment';

export interface BoxCheckoutContext
  extends Pick<TicketMachineContext, 'owner' | 'scopeForCurrent' | 'onError'> {
  /** Opened anew for each operation, with its check. */
  openPorts: (requireCurrent: () => void) => BoxCheckoutPorts;
}

export interface BoxCheckout extends TicketMachine<BoxCheckoutState> {
  /**
   * After a failed read: restores once the purchase can be read. Until then it rejects, and neither
   * shows anything nor keeps the buyer from anything.
   */
  restoreWhenReadable: () => Promise<void>;
  create: (saleTier: BoxSaleTierName, quantity: number) => Promise<void>;
  /** Finds out what the payment costs, and asks the service to take it. */
  prepare: () => Promise<void>;
  /** Signs and sends what the buyer has confirmed. */
  pay: (authentication: PaymentAuthentication) => Promise<void>;
  /** Sends the payment that is signed already, or forgets it where no node would take it any more. */
  resume: () => Promise<void>;
  /**
   * Gives an unsigned purchase up, or lets go of one that is over or can't be paid any more. `shown` is
   * the order in sight, which its page may know from before this checkout.
   */
  cancelUnsigned: (shown: BoxPurchase | null) => Promise<void>;
}

interface Steps extends TicketSteps<BoxCheckoutState> {
  ports: BoxCheckoutPorts;
  requirePayer: () => void;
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
      const ports = openPorts(steps.requireCurrent);
      await operation({ ...steps, requirePayer: watchPayer(), show, ports }, confirmed);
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
    const standing =
      order && awaitsPayment(order)
        ? await request(() => ports.readStanding(order, signedHash))
        : null;
    const found = show({ order, signedHash, bindRefused, standing });
    // Once the order is over, it is no matter which of them was mined.
    if (order && !isTerminalPurchase(order) && isPaymentReplaced(found)) {
      throw new Error('BOX_CHECKOUT_HASH_CONFLICT');
    }
    return found;
  };

  /** Goes on when the page is left: its buyer has agreed to the payment. */
  const send = async (steps: Steps, payment: SignedBoxPayment, turn: EvmSendTurn) => {
    const tell = (error: unknown) => {
      // On a page that is left, nobody waits for it.
      if (stillHolds(steps.requireCurrent)) onError(error);
    };
    const onBindFailure = (error: unknown) => {
      if (isServiceRefusal(error)) refusedRequest = payment.intent.requestId;
      tell(error);
    };
    let sendFailed = false;
    const onSendFailure = (error: unknown) => {
      sendFailed = true;
      tell(error);
    };
    // An earlier refusal says nothing about this attempt, whose answer may get lost.
    refusedRequest = null;
    try {
      await carryOutPayment(owner, steps, async ({ requireCurrent }, afterAbsence) => {
        const ports = openPorts(requireCurrent);
        const surroundings = { ports, turn, afterAbsence, onBindFailure, onSendFailure };
        await sendBoxPayment(payment, surroundings);
      });
    } finally {
      await load(steps);
    }
    steps.show({ sendFailed });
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

  const restore = () => run(async (steps) => void (await load(steps)));

  return {
    store,
    dispose,
    restore,

    restoreWhenReadable: async () => {
      const { intent } = store.getState();
      if (!intent) return;
      await runner.lookQuietly(async (requireCurrent) => {
        const ports = openPorts(requireCurrent);
        const order = await ports.lookup(intent);
        if (order) await ports.readSigned(order);
      });
      // The buyer may have gone on meanwhile.
      if (isReadFailed(store.getState())) await restore();
    },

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
        await ports.inSendTurn(order, async (turn) => {
          if (await request(() => ports.hasSignature(intent))) throw confirmAgain();
          // Its own checks end with the signature: a signed payment is sent, whoever has left.
          const { txHash } = await ports.sign({ ...confirmed, order }, authentication, turn);
          await send(steps, { intent, order, txHash }, turn);
        });
      }),

    resume: () =>
      run(async (steps) => {
        const { ports, request } = steps;
        const { intent, order, signedHash: txHash } = await load(steps);
        if (!intent || !order || !txHash) throw new Error('BOX_CHECKOUT_NO_LOCAL_SIGNATURE');
        await ports.inSendTurn(order, async (turn) => {
          const mayBeOvertaken = isUnsignedPurchase(order);
          if (mayBeOvertaken && (await request(() => ports.dropOvertaken(order)))) {
            await load(steps);
            throw confirmAgain();
          }
          await send(steps, { intent, order, txHash }, turn);
        });
      }),

    cancelUnsigned: (shown) =>
      run(async (steps) => {
        const known = await load(steps);
        const { intent, order } = known;
        if (!intent) return;
        // Whoever gives up what looked unpaid learns first that it is over: it may have been paid.
        if (order && isTerminalPurchase(order) && !isShownOver(order, shown)) return;
        const isOver =
          order !== null && (isTerminalPurchase(order) || known.standing === 'overtaken');
        if (!isOver) await release(steps, intent, known);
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

function isShownOver({ orderNo }: BoxPurchase, shown: BoxPurchase | null): boolean {
  return shown?.orderNo === orderNo && isTerminalPurchase(shown);
}
