import type { Hex } from 'viem';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { carryOutPayment, watchPayer } from '@/wallet/order-payments/carryOutPayment';
import { quoteReservedPayment } from '@/wallet/order-payments/quoteReservedPayment';
import type { ReservedPaymentQuote } from '@/wallet/order-payments/reservedPayment';
import { readSignedReservedPayment } from '@/wallet/order-payments/signedReservedPayments';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import type { WalletAuthorization } from '@/wallet/signing/walletAuthorization';
import type { PelvastraDepositRequest } from '../session/types';
import { countDepositAnnouncements } from './announceSentDeposit';
import {
  type DepositDraft,
  type DepositNetwork,
  type DepositPayment,
  FUND_ACCOUNT,
} from './depositRecords';
import { recordDeposit, restoreFunding } from './depositSurroundings';
import { depositUnits } from './depositUnits';
import { explainDeposit } from './explainDeposit';
import { hearOfSentDeposit } from './hearOfSentDeposit';
import { loadDepositNetworks } from './loadDepositNetworks';
import { type DepositScope, type DepositSession, prepareDeposit } from './prepareDeposit';
import { canDiscardDeposit, requireSameDeposit } from './readDepositPayment';
import { reportDeposit } from './reportDeposit';
import { reportDepositLoad } from './reportDepositLoad';
import {
  depositSigningNamespace,
  isDepositOpen,
  readDepositWalletBalances,
  relayDeposit,
} from './sendDeposit';
import { signDeposit } from './signDeposit';
import { keepUnreportedDeposit } from './unreportedDeposits';

export interface DepositPorts {
  request: PelvastraDepositRequest;
  authorization: Pick<WalletAuthorization, 'scopeForCurrent' | 'authenticate'>;
  recovery: Pick<EvmSendRecovery, 'beforeSend'>;
  enqueueTask: TaskManager['enqueueTask'];
}

export interface DepositState {
  busy: boolean;
  error: MessageKey | null;
  /** Null while they are read, and when they can't be. */
  networks: DepositNetwork[] | null;
  network: DepositNetwork | null;
  amount: string;
  draft: DepositDraft | null;
  payment: DepositPayment | null;
  quote: ReservedPaymentQuote | null;
  /** Of the transfer that this device has signed, or the service knows. */
  txHash: Hex | null;
}

export interface DepositFlow {
  store: StoreApi<DepositState>;
  connect: (ports: DepositPorts) => void;
  load: () => Promise<void>;
  /** Whatever is running changes nothing any more. */
  leave: () => void;
  chooseNetwork: (network: DepositNetwork) => void;
  changeAmount: (amount: string) => void;
  create: () => Promise<void>;
  /** Asks for the fee anew. */
  requote: () => Promise<void>;
  confirm: () => Promise<void>;
  retryBroadcast: () => Promise<void>;
  startOver: () => Promise<void>;
}

const NOTHING_UNDER_WAY = { draft: null, payment: null, quote: null, txHash: null } as const;
const CANCELLATIONS = ['SOCIAL_WALLET_AUTH_CANCELLED', 'WALLET_OWNERSHIP_AUTH_CANCELLED'];

/** One deposit into the stock funding account: asked for, quoted, signed once and sent. */
export function createDepositFlow(initial: DepositPorts): DepositFlow {
  const store = createStore<DepositState>(() => ({
    busy: true,
    error: null,
    networks: null,
    network: null,
    amount: '',
    ...NOTHING_UNDER_WAY,
  }));
  const { getState, setState } = store;
  let ports = initial;
  let isShown = true;
  let isRunning = false;
  let loading: symbol | null = null;
  /** The news of earlier deposits that the sheet has taken note of. */
  let knownNews = countDepositAnnouncements();

  const run = async (step: () => Promise<void>) => {
    if (isRunning || getState().busy) return;
    isRunning = true;
    setState({ busy: true, error: null });
    try {
      await step();
    } catch (failure) {
      const isCancelled = failure instanceof Error && CANCELLATIONS.includes(failure.message);
      if (!isShown || isCancelled) return;
      // A transfer that may be on its way stays in sight.
      if (!stillHolds(ports.request.requireCurrent) && !getState().txHash) ports.request.close();
      else setState({ error: explainDeposit(failure) });
    } finally {
      isRunning = false;
      if (isShown) setState({ busy: false });
    }
  };

  /** The payment leaves from the network that the wallet shows. */
  const openNetworkScope = ({ network }: DepositNetwork): DepositScope => {
    if (getWalletSessionSnapshot().selectedNetwork !== network) {
      ports.request.switchNetwork(network);
    }
    return ports.authorization.scopeForCurrent();
  };

  /** Whoever believed that an earlier one had failed may be making it again: told once, in the sheet. */
  const requireNoNews = async (scope: DepositScope) => {
    const isHeardNow = await hearOfSentDeposit(scope);
    const news = countDepositAnnouncements();
    const hasNews = isHeardNow || news !== knownNews;
    knownNews = news;
    if (hasNews) throw new Error('PELVASTRA_DEPOSIT_EARLIER_SENT');
  };

  const quote = async (payment: DepositPayment) => {
    const { order } = payment;
    const opened = openNetworkScope(payment.network);
    const requireCurrent = () => {
      opened.requireCurrent();
      if (!isDepositOpen(payment)) throw new Error('PELVASTRA_DEPOSIT_EXPIRED');
    };
    const scope = { ...opened, requireCurrent };
    const { network } = payment.network;
    await withEvmSendLock({ address: scope.address, network }, async (turn) => {
      const signed = await readSignedReservedPayment(scope, order.intent, depositSigningNamespace);
      if (signed) {
        setState({ txHash: signed.txHash });
        return;
      }
      const funding = await restoreFunding(scope);
      await ports.recovery.beforeSend({ ...scope, network, ...(funding && { funding }) }, turn);
      const held = await quoteReservedPayment(scope, order);
      requireCurrent();
      setState({ quote: held });
    });
  };

  /** The money is on its way: from here on nothing stops what has to be told of it. */
  const finish = (
    scope: DepositScope,
    session: DepositSession,
    sent: { draft: DepositDraft; payment: DepositPayment; txHash: Hex; nonce?: number },
  ) => {
    void reportDeposit(scope, session, sent);
    void recordDeposit(scope, sent, ports.enqueueTask);
    ports.request.close();
  };

  const load = async () => {
    isShown = true;
    const own = Symbol('load');
    loading = own;
    setState({ busy: true, error: null, networks: null });
    try {
      const current = ports.authorization.scopeForCurrent();
      const requireCurrent = () => {
        if (loading !== own) throw new Error('PELVASTRA_DEPOSIT_SCOPE_CHANGED');
        current.requireCurrent();
      };
      setState(await loadDepositNetworks({ ...current, requireCurrent }, ports.request.hint));
    } catch (failure) {
      if (loading === own) setState({ error: reportDepositLoad(failure) });
    } finally {
      if (loading === own) setState({ busy: false });
    }
  };

  return {
    store,
    connect: (next) => {
      ports = next;
    },
    leave: () => {
      isShown = false;
      loading = null;
    },

    load,

    chooseNetwork: (network) => {
      const { busy, draft } = getState();
      if (!busy && !draft) setState({ network, error: null });
    },
    changeAmount: (amount) => {
      if (!getState().draft) setState({ amount });
    },

    create: () =>
      run(async () => {
        const { network, amount, draft: held } = getState();
        if (!network || held) return;
        const units = depositUnits(amount, network.decimals);
        const draft = {
          partnerRequestNo: crypto.randomUUID(),
          blockchain: network.blockchain,
          amount,
          target: FUND_ACCOUNT,
        };
        const scope = openNetworkScope(network);
        await requireNoNews(scope);
        const balances = await readDepositWalletBalances(scope, network);
        if (balances.nativeBalance === 0n) throw new Error('BOX_PAYMENT_GAS_INSUFFICIENT');
        if (balances.tokenBalance < units) throw new Error('BOX_PAYMENT_USDT_INSUFFICIENT');
        const session = await prepareDeposit(scope);
        // Without a payment there is nothing to come back to: the next press asks anew.
        const payment = await session.create(draft);
        const isChosen =
          payment.network.chainId === network.chainId &&
          payment.network.tokenContract === network.tokenContract &&
          payment.network.decimals === network.decimals;
        if (!isChosen) throw new Error('PELVASTRA_DEPOSIT_NETWORK_CHANGED');
        setState({ draft, payment, txHash: payment.txHash });
        if (!payment.txHash && payment.status === 'CREATED') await quote(payment);
      }),

    requote: () =>
      run(async () => {
        const { payment, txHash } = getState();
        if (payment && !txHash) await quote(payment);
      }),

    confirm: () =>
      run(async () => {
        const { draft, payment, quote: agreed, txHash: sentHash } = getState();
        if (!draft || !payment || !agreed || sentHash) return;
        const scope = openNetworkScope(payment.network);
        const payer = { ...scope, requirePayer: watchPayer() };
        const session = await prepareDeposit(scope);
        const { network } = payment.network;
        const txHash = await withEvmSendLock({ address: scope.address, network }, async (turn) => {
          const quoted = { draft, payment, quote: agreed };
          const signed = await signDeposit(
            scope,
            session,
            quoted,
            ports.authorization.authenticate,
            turn,
            () => requireNoNews(scope),
          );
          setState({ txHash: signed });
          keepUnreportedDeposit(scope, { draft, txHash: signed });
          await carryOutPayment(draft.partnerRequestNo, payer, (lasting, afterAbsence) => {
            const requireOrdered = async () => {
              const latest = await (await prepareDeposit(lasting)).query(draft);
              requireSameDeposit(latest, payment);
              if (latest.status !== 'CREATED') throw new Error('PELVASTRA_DEPOSIT_EXPIRED');
            };
            const confirmOrder = () => afterAbsence(requireOrdered);
            return relayDeposit(lasting, payment, signed, turn, confirmOrder);
          });
          return signed;
        });
        finish(scope, session, { draft, payment, txHash, nonce: agreed.terms.nonce });
      }),

    retryBroadcast: () =>
      run(async () => {
        const { draft, payment, txHash } = getState();
        if (!draft || !payment || !txHash || payment.status === 'TX_REVERTED') return;
        const scope = ports.authorization.scopeForCurrent();
        const session = await prepareDeposit(scope);
        const { network } = payment.network;
        await withEvmSendLock({ address: scope.address, network }, async (turn) => {
          const latest = await session.query(draft);
          requireSameDeposit(latest, payment);
          if (latest.txHash && latest.txHash !== txHash) {
            throw new Error('PELVASTRA_DEPOSIT_TX_MISMATCH');
          }
          if (latest.status === 'TX_REVERTED') {
            setState({ payment: latest });
            throw new Error('PELVASTRA_DEPOSIT_TX_REVERTED');
          }
          if (!latest.txHash) await relayDeposit(scope, latest, txHash, turn);
        });
        finish(scope, session, { draft, payment, txHash });
      }),

    startOver: async () => {
      await run(async () => {
        const { draft, payment } = getState();
        if (!draft || !payment) return;
        const scope = ports.authorization.scopeForCurrent();
        const session = await prepareDeposit(scope);
        const latest = await session.query(draft);
        requireSameDeposit(latest, payment);
        const { intent } = payment.order;
        const signed = await readSignedReservedPayment(scope, intent, depositSigningNamespace);
        if (!canDiscardDeposit(latest, signed !== null)) {
          throw new Error('PELVASTRA_DEPOSIT_ORIGINAL_REQUIRED');
        }
        await session.clearDraft(draft);
        setState(NOTHING_UNDER_WAY);
      });
      if (isShown && !getState().draft) await load();
    },
  };
}
