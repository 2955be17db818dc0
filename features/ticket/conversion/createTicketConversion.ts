import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { createRequestId } from '../shared/createIntentStore';
import { createTicketRunner, type TicketSteps } from '../shared/createTicketRunner';
import type { TicketMachine, TicketMachineContext } from '../shared/useTicketMachine';
import {
  requireTicketConversionIntent,
  type TicketConversionInput,
  type TicketConversionIntent,
  type TicketConversionKind,
  ticketConversionIntents,
} from './conversionIntent';
import {
  decideTicketConversion,
  recoverTicketConversion,
  type TicketConversionReceipt,
} from './conversionRequest';

export interface TicketConversionState {
  phase: /** Nobody has looked yet whether something is open. */
    | 'loading'
    | 'ready'
    /** It is kept, and nobody knows whether it has been executed. */
    | 'pending'
    | 'submitting'
    | 'checking'
    | 'done'
    /** Something failed before anything was sent. */
    | 'error';
  intent: TicketConversionIntent | null;
  receipt: TicketConversionReceipt | null;
  /** Why the last request has failed. */
  error?: unknown;
}

export interface TicketConversionPorts extends TicketMachineContext {
  kind: TicketConversionKind;
  isInFront: () => boolean;
  /** Balance and price may have changed. */
  onChanged: () => void;
  /** The same, for whoever has left before the outcome was known. */
  onChangedUnseen: () => void;
}

export interface TicketConversion extends TicketMachine<TicketConversionState> {
  start: (input: TicketConversionInput) => Promise<void>;
  /** Like `restore`, but publishes nothing until an outcome is known. Rejects if one can't be had. */
  look: () => Promise<void>;
}

type Steps = TicketSteps<TicketConversionState>;

export const initialTicketConversion: TicketConversionState = {
  phase: 'loading',
  intent: null,
  receipt: null,
};

const READY: TicketConversionState = { phase: 'ready', intent: null, receipt: null };

/** Only the look that finds nothing open ends the looking. */
export const mayBeOpen = (state: TicketConversionState): boolean => state !== READY;

/** With these the service says that it has executed nothing. */
const REJECTIONS: readonly unknown[] = [40005, 50003];

const inTurn = createKeyedQueue();

/**
 * Carries conversions from the user's confirmation to a receipt. Each is kept on the device before it
 * is sent and until its outcome is known, so neither a lost answer nor the end of the app can make two
 * of one; and whoever presses again after a lost answer gets that one settled first.
 */
export function createTicketConversion(ports: TicketConversionPorts): TicketConversion {
  const { owner, baseUrl, accessToken, kind, isInFront, onChanged } = ports;
  const intents = ticketConversionIntents(owner, kind);
  const runner = createTicketRunner<TicketConversionState>({
    initial: initialTicketConversion,
    inTurn: inTurn(JSON.stringify([owner, kind])),
    scopeForCurrent: ports.scopeForCurrent,
    onError: ports.onError,
    toFailed: (state, _stage, error) => ({
      ...state,
      phase: state.intent ? 'pending' : 'error',
      error,
    }),
  });

  const requireFront = () => {
    if (!isInFront()) throw new Error('Ticket conversion not in foreground');
  };

  const accessWhile = (requireCurrent: () => void) => ({ baseUrl, accessToken, requireCurrent });

  const publishWork = (
    { publish }: Steps,
    phase: 'submitting' | 'checking',
    intent: TicketConversionIntent,
  ) => publish({ phase, intent, receipt: null, error: runner.store.getState().error });

  const recover = (steps: Steps, intent: TicketConversionIntent) => {
    publishWork(steps, 'checking', intent);
    const access = accessWhile(steps.requireCurrent);
    return steps.request(() => recoverTicketConversion(access, intent, requireFront));
  };

  const finish = (
    { publish }: Steps,
    { requestId }: TicketConversionIntent,
    receipt: TicketConversionReceipt,
  ) => {
    // The user learns of it before it is forgotten.
    publish({ phase: 'done', intent: null, receipt, error: runner.store.getState().error });
    intents.clear(requestId);
    if (kind === 'flash' || receipt.status !== 'canceled') onChanged();
  };

  /** Whether an earlier press for the same has been executed after all. */
  const settleEarlier = async (steps: Steps, input: TicketConversionInput): Promise<boolean> => {
    // What can't be read was confirmed once, and mustn't bar all others for good.
    const open = intents.list(steps.report);
    for (const intent of open.filter((held) => isSameConversion(held, input))) {
      const receipt = await recover(steps, intent);
      if (receipt.status !== 'canceled') {
        finish(steps, intent, receipt);
        return true;
      }
      intents.clear(intent.requestId);
      steps.publish(READY);
    }
    return false;
  };

  const submit = async (steps: Steps, intent: TicketConversionIntent) => {
    const { publish, report } = steps;
    publish({ phase: 'pending', intent, receipt: null });
    let receipt: TicketConversionReceipt;
    try {
      requireFront();
      publishWork(steps, 'submitting', intent);
      const access = accessWhile(steps.requireCurrent);
      receipt = await steps.request(() => decideTicketConversion(access, intent, 'submit'));
    } catch (error) {
      report(error);
      if (isRejected(error)) {
        publish({ ...READY, error });
        intents.clear(intent.requestId);
        onChanged();
        return;
      }
      publish({ phase: 'checking', intent, receipt: null, error });
      receipt = await recover(steps, intent);
    }
    finish(steps, intent, receipt);
  };

  const listReadable = () => intents.list(() => {});

  return {
    store: runner.store,
    dispose: runner.dispose,

    restore: () =>
      runner.run(async (steps) => {
        steps.requireCurrent();
        const open = intents.list();
        if (open.length === 0) steps.publish(READY);
        for (const intent of open) {
          try {
            finish(steps, intent, await recover(steps, intent));
          } catch (error) {
            steps.report(error);
            steps.publish({ phase: 'pending', intent, receipt: null, error });
          }
        }
      }),

    look: async () => {
      if (runner.isRunning()) return;
      const open = listReadable();
      if (open.length === 0) await runner.run(async ({ publish }) => publish(READY));
      const failures: unknown[] = [];
      for (const intent of open) {
        try {
          const receipt = await runner.lookQuietly((requireCurrent) =>
            recoverTicketConversion(accessWhile(requireCurrent), intent, requireFront),
          );
          // A press may have settled it meanwhile.
          await runner.run(async (steps) => {
            const isOpen = listReadable().some(({ requestId }) => requestId === intent.requestId);
            if (isOpen) finish(steps, intent, receipt);
          });
        } catch (error) {
          failures.push(error);
        }
      }
      if (failures.length > 0) throw failures[0];
    },

    start: async (input) => {
      await runner.run(async (steps) => {
        requireFront();
        if (await settleEarlier(steps, input)) return;
        requireFront();
        const intent = requireTicketConversionIntent({
          ...input,
          requestId: createRequestId('tc-'),
        });
        intents.save(intent);
        await submit(steps, intent);
      });
      if (runner.isDisposed()) ports.onChangedUnseen();
    },
  };
}

/** The price may have moved between two presses. */
function isSameConversion(intent: TicketConversionInput, input: TicketConversionInput): boolean {
  const tierOf = (it: TicketConversionInput) => (it.kind === 'tier' ? it.fromTier : null);
  return intent.quantity === input.quantity && tierOf(intent) === tierOf(input);
}

function isRejected(error: unknown): boolean {
  return error instanceof WalletCoreApiError && REJECTIONS.includes(error.code);
}
