import { isServiceRefusal } from '@/api/wallet-core/errors';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { appState } from '@/platform/app-state/appState';
import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { isSameHex } from '@/wallet/evm/isSameHex';
import {
  carryOutPayment,
  type PayerScope,
  watchPayer,
} from '@/wallet/order-payments/carryOutPayment';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import { createTicketRunner } from '../shared/createTicketRunner';
import type { TicketMachine, TicketMachineContext } from '../shared/useTicketMachine';
import { forgetDepositNonce } from './deposit/depositNonces';
import {
  createPlatformUSDTFunding,
  fetchPlatformUSDTFundingRecord,
  type PlatformUSDTFundingScope,
} from './deposit/platformUSDTFundingClient';
import {
  invalidResponse,
  type PlatformUSDTFundingDirection,
  type PlatformUSDTFundingRecord,
} from './deposit/platformUSDTFundingRecords';
import { recoverBeforePlatformDeposit } from './deposit/recoverBeforePlatformDeposit';
import {
  payPlatformUSDTDeposit,
  preparePlatformUSDTDeposit,
  resendPlatformUSDTDeposit,
} from './depositSteps';
import {
  intentChanged,
  isSameRequest,
  type PlatformUSDTFundingIntent,
  platformUSDTFundingIntentStore,
} from './platformUSDTFundingIntentStore';
import {
  initialFundingState,
  isFinalFunding,
  type PlatformUSDTFundingState,
} from './platformUSDTFundingState';

export interface FundingTransferState extends PlatformUSDTFundingState {
  /** What was begun and hasn't ended on this device. */
  pendingRequests: readonly PlatformUSDTFundingIntent[];
}

export const initialFundingTransfer: FundingTransferState = {
  ...initialFundingState,
  pendingRequests: [],
};

export interface FundingOrder {
  direction: PlatformUSDTFundingDirection;
  amount: string;
  /** An unfinished transfer to go on with, in place of a new one. */
  resumed: PlatformUSDTFundingIntent | null;
  /** Where new deposits are paid. */
  depositChainId: string;
}

export interface FundingTransferContext
  extends Pick<TicketMachineContext, 'owner' | 'scopeForCurrent' | 'onError'> {
  /** Null while nobody is there who could move anything. */
  mover: Omit<PlatformUSDTFundingScope, 'requireCurrent'> | null;
  requirePlatformAccess: () => void;
  /** Clears what the wallet has stuck on a chain. */
  beforeSend: EvmSendRecovery['beforeSend'];
  /** Balances and lists are out of date. `isLeft`: no page shows the outcome any more. */
  onMoved: (record: PlatformUSDTFundingRecord, isLeft: boolean) => void;
}

export interface FundingTransfer extends TicketMachine<FundingTransferState> {
  submit: (order: FundingOrder) => Promise<void>;
  /** Signs and sends the deposit that is prepared. */
  authorize: (authentication: PaymentAuthentication) => Promise<void>;
  reset: () => void;
}

/** What work ends with whose user has left: that is no failure. */
const DEPARTURE = 'TICKET_USDT_FUNDING_DISPOSED';

const inTurn = createKeyedQueue();

/**
 * Moves USDT between a wallet and its platform account. Each transfer is kept on the device from
 * before the service hears of it until it is on its way: whatever is interrupted can be resumed, and
 * moves the money once.
 */
export function createFundingTransfer(context: FundingTransferContext): FundingTransfer {
  const { owner, mover, scopeForCurrent, requirePlatformAccess, beforeSend, onError } = context;
  const intents = platformUSDTFundingIntentStore(owner);
  const inOwnersTurn = inTurn(owner);
  const { store, dispose, isDisposed, run, isRunning } = createTicketRunner<FundingTransferState>({
    initial: initialFundingTransfer,
    inTurn: inOwnersTurn,
    scopeForCurrent,
    onError: (error) => {
      if (!isDeparture(error)) onError(error);
    },
    toFailed: (state, _stage, error) =>
      isDeparture(error)
        ? { ...state, ...initialFundingState }
        : { ...state, phase: 'error', error },
  });

  const showRequests = () => {
    try {
      store.setState({ pendingRequests: intents.list() });
    } catch (error) {
      onError(error);
    }
  };

  const openScope = (requireSelected: () => void): PlatformUSDTFundingScope & PayerScope => {
    if (!mover) throw new Error('TICKET_USDT_FUNDING_SESSION_REQUIRED');
    const requireCurrent = () => {
      // Nobody has closed the platform: it only counts as closed while the app is away.
      if (appState.current() !== 'active') throw new Error(DEPARTURE);
      requirePlatformAccess();
      requireSelected();
    };
    requireCurrent();
    return { ...mover, requireCurrent, requirePayer: watchPayer() };
  };

  const operate = (
    begun: Partial<PlatformUSDTFundingState>,
    operation: (
      scope: PlatformUSDTFundingScope & PayerScope,
      show: (change: Partial<PlatformUSDTFundingState>) => void,
    ) => Promise<void>,
  ) =>
    run(async ({ publish, requireCurrent }) => {
      const show = (change: Partial<PlatformUSDTFundingState>) =>
        publish({ ...store.getState(), ...change });
      try {
        show(begun);
        await operation(openScope(requireCurrent), show);
      } finally {
        showRequests();
      }
    });

  /** The transfer as the service keeps it. One that was asked for before isn't asked for anew. */
  const open = async (
    scope: PlatformUSDTFundingScope,
    intent: PlatformUSDTFundingIntent,
    isNew: boolean,
  ): Promise<PlatformUSDTFundingRecord> => {
    const record = intent.transferNo
      ? await fetchPlatformUSDTFundingRecord(scope, intent.transferNo)
      : await createPlatformUSDTFunding(scope, intent).catch((error) => {
          // The first answer to an older one may have been lost: that one stays.
          if (isNew && isServiceRefusal(error)) intents.clear(intent);
          throw error;
        });
    const isOwn = isSameHex(record.walletAddress, scope.address);
    if (!isOwn || !isSameRequest(record, intent)) throw invalidResponse();
    return record;
  };

  /** The money is on its way, or will never be: no later failure changes that. */
  const conclude = async (intent: PlatformUSDTFundingIntent, record: PlatformUSDTFundingRecord) => {
    store.setState({ ...initialFundingState, phase: 'submitted', record });
    try {
      intents.clear(intent);
      if (isFinalFunding(record)) await forgetDepositNonce(record);
    } catch (error) {
      onError(error);
    }
    context.onMoved(record, isDisposed());
  };

  return {
    store,
    dispose,
    restore: async () => {
      showRequests();
      // What a page that was left still sends is finished by then.
      await inOwnersTurn(async () => showRequests());
    },

    submit: ({ direction, amount, resumed, depositChainId }) =>
      operate({ ...initialFundingState, phase: 'preparing' }, async (scope, show) => {
        const isDeposit = direction === 'deposit';
        if (isDeposit && !resumed) {
          await recoverBeforePlatformDeposit(scope, depositChainId, beforeSend);
        }
        const asked = { direction, amount };
        const known =
          resumed &&
          intents.list().find(({ idempotencyKey }) => idempotencyKey === resumed.idempotencyKey);
        if (resumed && !(known && isSameRequest(known, asked))) throw intentChanged();
        const intent = known ?? { idempotencyKey: intents.newId(), ...asked };
        if (!known) intents.save(intent);

        if (!isDeposit) {
          return carryOutPayment(intent.idempotencyKey, scope, async (payer) =>
            conclude(intent, await open(payer, intent, !known)),
          );
        }
        const record = await open(scope, intent, !known);
        if (isFinalFunding(record)) return conclude(intent, record);
        const numbered = { ...intent, transferNo: record.transferNo };
        intents.save(numbered);
        show({ record });
        if (record.status === 'submitted') {
          await resendPlatformUSDTDeposit(scope, numbered, record);
          return conclude(numbered, record);
        }
        if (known) await recoverBeforePlatformDeposit(scope, record.chainId, beforeSend);
        const terms = await preparePlatformUSDTDeposit(scope, record);
        show({ phase: 'authorize', pending: { intent: numbered, record, ...terms }, record });
      }),

    authorize: async (authentication) => {
      const { phase, pending } = store.getState();
      if (phase !== 'authorize' || !pending) return;
      await operate({ phase: 'submitting' }, async (scope) => {
        const bound = await payPlatformUSDTDeposit(scope, pending, authentication);
        await conclude(pending.intent, bound);
      });
    },

    reset: () => {
      if (!isRunning()) store.setState(initialFundingState);
    },
  };
}

function isDeparture(error: unknown): boolean {
  return error instanceof Error && error.message === DEPARTURE;
}
